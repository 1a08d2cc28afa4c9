namespace Client;

/// <summary>Signs in with the current profile of the player's profile file.</summary>
public class DoLoginStandaloneTask(World world) : DoPlatformLoginTask
{
    public override DoPlatformLoginTask SetSilentlyMode(bool value) => this;

    protected override IEnumerator Execute()
    {
        yield return null;
        var profile = EditorConfigList.LoadOfPlayer(world.Host.Folders).GetCurrentConfig();
        UserId = $"{TypeLogin.Pc}={profile.primaryLogin}";
        DisplayName = profile.userDisplay;
        Result = LoginResult.Success;
    }
}
