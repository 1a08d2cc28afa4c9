/*
 * Looks for the state whose wire name equals the argument and writes it to the shared context,
 * from which ModelPeerGame tells whether the game server is ready; an unknown name changes nothing
 * and returns an error.
 */
namespace MasterServer;

/// <summary>Sets the state of a game server from its name.</summary>
[CommandName(WireNames.SharedCommandPeerChangeState)]
public sealed class SharedCommandPeerChangeState : SharedCommandAbstract<ContextSharedPeer, SharedArgsSimpleString>
{
    /// <summary>
    /// ShutdownPeer travels under a different name than its own.
    /// </summary>
    public static string NameOf(TypePeerState state) => state == TypePeerState.ShutdownPeer ? "ShootDownPeer" : state.ToString();

    public override SlExecutionResult Execute(ContextSharedPeer context, SharedArgsSimpleString args)
    {
        foreach (var state in Enum.GetValues<TypePeerState>())
        {
            if (NameOf(state) != args.value)
                continue;
            context.peerState.Value = state;
            return SlExecutionResult.Done("");
        }
        return SlExecutionResult.Error($"\"{args.value}\" is not a state of a game server.");
    }
}
