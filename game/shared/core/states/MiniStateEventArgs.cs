namespace MiniFsm;

/// <summary>Asks a state machine for a state.</summary>
public class MiniStateEventArgs(string? requiredState = null) : GameEventArgs
{
    public static new MiniStateEventArgs Empty { get; } = new();

    public string? RequiredState { get; } = requiredState;
}
