namespace Client;

/// <summary>The phone platform's sign-in. This build has no such service, so it always fails and the device id is used.</summary>
public class DoLoginToAndroidTask : DoPlatformLoginTask
{
    public override bool IsAvailable => false;

    public override DoPlatformLoginTask SetSilentlyMode(bool value) => this;

    protected override IEnumerator Execute()
    {
        Error = "No sign-in service is available.";
        Result = LoginResult.Fail;
        yield break;
    }
}
