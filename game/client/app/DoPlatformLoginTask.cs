using EngineCore.TaskSystem;

namespace Client;

public enum LoginResult
{
    None = 0,
    Success = 1,
    Fail = 2,
    Canceled = 3,
    Error = 4,
}

/// <summary>Signs in with the platform's account service. Authentication and account binding share one instance.</summary>
public abstract class DoPlatformLoginTask : BaseTask
{
    /// <summary>Whether there is an account service at all. Without one, nobody is asked to sign in.</summary>
    public virtual bool IsAvailable => true;

    public LoginResult Result { get; protected set; }

    /// <summary>The login kind, "=" and the platform's own id of the user.</summary>
    public string UserId { get; protected set; } = "";

    public string DisplayName { get; protected set; } = "";
    public string Error { get; protected set; } = "";

    /// <summary>A silent sign-in shows nothing, and fails if it would have to ask the player.</summary>
    public abstract DoPlatformLoginTask SetSilentlyMode(bool value);
}
