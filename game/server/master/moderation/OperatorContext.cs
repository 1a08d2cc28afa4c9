namespace MasterServer;

/// <summary>The state of an account for which a moderator command was typed into the master's console. Every command is allowed there.</summary>
public sealed class OperatorContext(IModelPlayerState account) : IModelPlayerState
{
    public ModelPlayerState PlayerState
    {
        get => account.PlayerState;
        set => account.PlayerState = value;
    }
}
