/*
 * Sends the model's login and password hash, then keeps the result, the player's id and the
 * session key from the answer. Whoever runs the task reads Result afterwards, and running it again
 * overwrites the values.
 */
using App.Network;
using Game.Core.Shared;

namespace Client;

/// <summary>Logs in. The current session key goes along, so that the master can resume that session.</summary>
public class DoLoginToMasterTask(INetClient client, World world, IModelAuthentication model, ISession session)
    : MasterRequestTask<MessageAuthentication>(client, world, NetMasterNetworkMessageTypes.AuthLoginMsg)
{
    public AuthResult Result { get; private set; }
    public int PlayerId { get; private set; }

    protected override SMessageBase CreateRequest() =>
        new MessageAuthentication
        {
            login = model.Authentication.Login,
            md5Pwd = model.Authentication.Md5Password,
            SessionKey = session.SessionKey,
        };

    protected override void HandleAnswer(MessageAuthentication answer)
    {
        Result = answer.result;
        PlayerId = answer.accId;
        // Taken over before the result is examined, so the login repeated after a registration
        // sends the key from this answer.
        session.SessionKey = answer.SessionKey;
        LoggerAuth.LogDebug($"Login result: {Result} id:{PlayerId}");
        // NotExist is left out on purpose of the caller, which answers it with a registration.
        if (Result is AuthResult.Fail or AuthResult.LoginWrongPwd or AuthResult.DbException)
            throw new ArgumentException($"Authentication fail:{Result}");
    }
}
