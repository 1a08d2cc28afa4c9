using Core.EventSystem;

namespace Game.DevTools;

/// <summary>A placeholder service for showing models outside the game. It has no drawers.</summary>
public sealed class ManagerViewModelInEditor : EventBased, IDisposable
{
    readonly List<ModelDrawerInEditor> _drawers = [];

    public IReadOnlyList<ModelDrawerInEditor> Drawers => _drawers;

    public void Initialize() { }

    public void Dispose() { }
}
