/*
 * Runs a login, and on NotExist a registration followed by a second login. Results are read right
 * after each yield, which relies on a yielded task having finished by the time the steps continue.
 */
using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Client;

/// <summary>Logs in with the login that the client's model holds, and registers it first if the master does not know it.</summary>
public class DoAuthenticationBaseTask(Container container, IAnalyticsManager analytics) : StepsTask
{
    protected override IEnumerable<BaseTask> GetSteps()
    {
        var login = container.Make<DoLoginToMasterTask>();
        yield return login;
        // The login task throws on the results it treats as failures, so NotExist is the one case
        // left to handle here.
        if (login.Result != AuthResult.NotExist)
            yield break;

        LoggerAuth.LogDebug("Account is not exist - doRegister");
        var registration = container.Make<DoRegisterToMasterTask>();
        yield return registration;
        analytics.Send(
            Constants.Analytics.accountRegister,
            (Constants.Analytics.EventKeys.ID, registration.PlayerId),
            (Constants.Analytics.EventKeys.RESULT, registration.Result)
        );
        LoggerAuth.LogDebug($"Account register result: {registration.Result}");
        // The same task object runs again, and its Result is overwritten by the second answer.
        yield return login;
        if (login.Result == AuthResult.NotExist)
            throw new ArgumentException($"Authentication fail:{login.Result}");
    }
}
