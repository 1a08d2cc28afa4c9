/*
 * Sends the same login and password hash that the login task uses, so the account it creates fits
 * the login that comes next. DoAuthenticationBaseTask passes the result and id on to analytics and
 * does not branch on them.
 */
using App.Network;
using Game.Core.Shared;

namespace Client;

/// <summary>Registers an account. A refusal does not fail the task: the login that follows decides.</summary>
public class DoRegisterToMasterTask(INetClient client, World world, IModelAuthentication model)
    : MasterRequestTask<MessageRegisterAccount>(client, world, NetMasterNetworkMessageTypes.AuthRegisterMsg)
{
    public AuthResult Result { get; private set; }
    public int PlayerId { get; private set; }

    protected override SMessageBase CreateRequest() =>
        new MessageRegisterAccount { login = model.Authentication.Login, password = model.Authentication.Md5Password };

    /// <summary>
    /// Throws on no result; after a refusal, a second login that still finds no account raises the
    /// error.
    /// </summary>
    protected override void HandleAnswer(MessageRegisterAccount answer)
    {
        Result = answer.result;
        PlayerId = answer.accId;
        LoggerAuth.LogDebug($"HandleResponceRegister: {Result} id:{PlayerId}");
    }
}
