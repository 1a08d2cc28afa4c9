using Game.Core.Shared;

namespace Client;

/// <summary>The player's state of the current master session. It is null until the start has loaded it.</summary>
public class HolderPlayerStateAdapter(ISharedLogicsHolder holder) : IModelPlayerState
{
    /// <summary>Writing does nothing: the state arrives as a shared context.</summary>
    public ModelPlayerState PlayerState
    {
        get => holder.GetContext<IModelPlayerState>(ContextType.PlayerState, out var context) ? context.PlayerState : null!;
        set { }
    }
}
