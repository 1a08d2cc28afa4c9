/*
 * Provides small argument messages for commands that need just a value or a pair of values. Each
 * has a constructor for the sender and an empty one whose defaults Deserialize overwrites. No
 * field names are written, so sender and receiver must agree on the class and on the order of its
 * fields.
 */
namespace Game.Core.Shared;

public class SharedArgsSimpleString(string value) : SharedArgsMessage
{
    /// <summary>
    /// In this initialiser, value is the constructor's parameter; in the methods the field hides
    /// it. What Deserialize stores is therefore what Serialize writes.
    /// </summary>
    public string value = value;

    public SharedArgsSimpleString()
        : this("") { }

    public override void Deserialize(SNetworkReader reader) => value = reader.ReadString();

    public override void Serialize(SNetworkWriter writer) => writer.Write(value);

    public override string ToString() => "string:" + value;
}

/// <summary>
/// Kept apart from the signed variant because the reader must use the same type as the writer:
/// 4294967295 read as a signed integer would become -1.
/// </summary>
public class SharedArgsSimpleUint(uint value) : SharedArgsMessage
{
    public uint value = value;

    public SharedArgsSimpleUint()
        : this(0) { }

    public override void Deserialize(SNetworkReader reader) => value = reader.ReadUInt32();

    public override void Serialize(SNetworkWriter writer) => writer.Write(value);
}

public class SharedArgsSimpleInt(int value) : SharedArgsMessage
{
    public int value = value;

    public SharedArgsSimpleInt()
        : this(0) { }

    public override void Deserialize(SNetworkReader reader) => value = reader.ReadInt32();

    public override void Serialize(SNetworkWriter writer) => writer.Write(value);
}

public class SharedArgsBool(bool value) : SharedArgsMessage
{
    public bool value = value;

    public SharedArgsBool()
        : this(false) { }

    public override void Deserialize(SNetworkReader reader) => value = reader.ReadBoolean();

    public override void Serialize(SNetworkWriter writer) => writer.Write(value);
}

public class SharedArgsSimpleKeyValue(string name, int value) : SharedArgsMessage
{
    public string name = name;
    public int value = value;

    public SharedArgsSimpleKeyValue()
        : this("", 0) { }

    public override void Deserialize(SNetworkReader reader)
    {
        // The name comes first, as in Serialize; reading the number first would take the string's
        // bytes for it.
        name = reader.ReadString();
        value = reader.ReadInt32();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(name);
        writer.Write(value);
    }

    /// <summary>
    /// A name of "coins" with the value 5 gives "KeyValue:coins:5".
    /// </summary>
    public override string ToString() => $"KeyValue:{name}:{value}";
}

/// <summary>One platform login, such as "Pc=1234", and its password.</summary>
public class SharedArgsAccount(string hybridElemId, string hybridElemPwd) : SharedArgsMessage
{
    public string hybridElemId = hybridElemId;
    public string hybridElemPwd = hybridElemPwd;

    public SharedArgsAccount()
        : this("", "") { }

    public override void Deserialize(SNetworkReader reader)
    {
        // Both fields are strings, so a different order here than in Serialize wouldn't fail but
        // would exchange login and password.
        hybridElemId = reader.ReadString();
        hybridElemPwd = reader.ReadString();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(hybridElemId);
        writer.Write(hybridElemPwd);
    }

    // The password is derived from the login, so the whole login must not reach a log either.
    public override string ToString() => "P:" + Secret.Shorten(hybridElemId);
}
