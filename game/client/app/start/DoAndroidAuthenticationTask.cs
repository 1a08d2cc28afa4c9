/*
 * Tries the platform's sign-in silently, fills the authentication model with a login and a
 * password hash, and then runs the base class's steps. The model has to be complete before those
 * steps, because the login and registration requests read it.
 */
using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Client;

/// <summary>Logs in as the platform's signed-in user, or else as this device.</summary>
public class DoAndroidAuthenticationTask(
    Container container,
    IAnalyticsManager analytics,
    IModelAuthentication model,
    DoPlatformLoginTask platformLogin,
    ManagerSettings settings,
    World world
) : DoAuthenticationBaseTask(container, analytics)
{
    protected override IEnumerable<BaseTask> GetSteps()
    {
        yield return platformLogin.SetSilentlyMode(true);
        var account = settings.Settings.Account;
        LoggerAuth.LogDebug($"BindingInProgress status:{account.BindingInProgress.Value}");
        // While a binding is in progress, even a successful sign-in is passed over and the device
        // id becomes the login.
        var isSignedIn = platformLogin.Result == LoginResult.Success && !account.BindingInProgress.Value;
        model.Authentication.Login = isSignedIn ? platformLogin.UserId : Device.Id(world.Host.Folders);
        // Computed from the login just assigned, so it must stay below that line.
        model.Authentication.Md5Password = UtilsApp.CreateMD5(model.Authentication.Login);
        if (isSignedIn)
        {
            account.DisplayInfo.Value = platformLogin.DisplayName;
            account.LoggedInUserId.Value = platformLogin.UserId;
        }
        foreach (var step in base.GetSteps())
            yield return step;
    }
}
