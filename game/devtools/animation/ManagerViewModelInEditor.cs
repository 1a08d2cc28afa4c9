using Core.EventSystem;

namespace Game.DevTools;

/// <summary>The place for a service that shows models outside of the game. It has no drawers yet.</summary>
public sealed class ManagerViewModelInEditor : EventBased, IDisposable
{
    readonly List<ModelDrawerInEditor> _drawers = [];

    public IReadOnlyList<ModelDrawerInEditor> Drawers => _drawers;

    public void Initialize() { }

    public void Dispose() { }
}
