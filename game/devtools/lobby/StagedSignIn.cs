using System.Collections;

namespace Game.DevTools;

/// <summary>A platform sign-in that gives the answer which a step has set.</summary>
public sealed class StagedSignIn : DoPlatformLoginTask
{
    public const string Login = "Pc=1234";
    public const string UserName = "Anka";

    /// <summary>The sign-in waits while this is <see cref="LoginResult.None"/>.</summary>
    public LoginResult Answer { get; set; } = LoginResult.Success;

    public override DoPlatformLoginTask SetSilentlyMode(bool value) => this;

    protected override IEnumerator Execute()
    {
        while (Answer == LoginResult.None)
            yield return null;
        Result = Answer;
        UserId = Answer == LoginResult.Success ? Login : "";
        DisplayName = Answer == LoginResult.Success ? UserName : "";
    }
}
