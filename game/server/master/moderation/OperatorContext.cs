namespace MasterServer;

/// <summary>
/// Names the account for which a moderator command was typed into the master's console. Every command is allowed there. The account's own
/// state is not loaded for it, because it may be unreadable.
/// </summary>
/// <param name="account">0 for a command that concerns no single account.</param>
public sealed class OperatorContext(int account = 0) : IModelPlayerState
{
    public ModelPlayerState PlayerState { get; set; } = new() { playerId = account };
}
