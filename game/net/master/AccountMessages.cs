/*
 * Carries logins and registrations over the wire, each class serving as both the question and its
 * answer. Fields travel without names or tags, so Deserialize has to read them in the order and
 * widths in which Serialize writes them. A change to one method therefore needs the same change in
 * the other, and on both ends of the connection.
 */
using App.Network;

namespace ApplicationSystems;

/// <summary>
/// The numbers travel as 16-bit values, so renumbering a member changes what the other end
/// understands.
/// </summary>
public enum AuthResult
{
    None = 0,
    Fail = 1,
    Success = 2,
    NotExist = 3,
    LoginWrongPwd = 4,
    DbException = 5,
}

/// <summary>A login and its answer.</summary>
public class MessageAuthentication : SMessageBase, ISessionMessage
{
    public int accId;
    public string login = "";
    public string md5Pwd = "";
    public AuthResult result;

    public string SessionKey { get; set; } = "";

    public override void Deserialize(SNetworkReader reader)
    {
        accId = reader.ReadInt32();
        login = reader.ReadString();
        md5Pwd = reader.ReadString();
        SessionKey = reader.ReadString();
        result = (AuthResult)reader.ReadInt16();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(accId);
        writer.Write(login);
        writer.Write(md5Pwd);
        writer.Write(SessionKey);
        writer.Write((short)result);
    }
}

/// <summary>A registration and its answer; only the answer has a result and an account.</summary>
public class MessageRegisterAccount : SMessageBase
{
    public string login = "";
    public string password = "";
    public string primaryId = "";
    public string primaryPass = "";
    public AuthResult result;
    public int accId;

    public override void Deserialize(SNetworkReader reader)
    {
        login = reader.ReadString();
        password = reader.ReadString();
        primaryId = reader.ReadString();
        primaryPass = reader.ReadString();
        // A question ends after the four strings. In a fresh message result then stays None and
        // accId 0.
        if (reader.Remaining == 0)
            return;
        result = (AuthResult)reader.ReadInt16();
        accId = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(login);
        writer.Write(password);
        writer.Write(primaryId);
        writer.Write(primaryPass);
        // None marks a question and ends the message here, so an accId set without a result is not
        // sent.
        if (result == AuthResult.None)
            return;
        writer.Write((short)result);
        writer.Write(accId);
    }
}
