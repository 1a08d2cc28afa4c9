using Core.EventSystem;
using Engine;

namespace Game.DevTools;

/// <summary>The place for a service that shows models outside of the game. It has no drawers yet.</summary>
public sealed class ManagerViewModelInEditor : EventBased, IDisposable
{
    readonly List<ModelDrawerInEditor> _drawers = [];

    public IReadOnlyList<ModelDrawerInEditor> Drawers => _drawers;

    public void Initialize()
    {
    }

    public void Dispose()
    {
    }
}

/// <summary>The place for what shows one model outside of the game.</summary>
public sealed class ModelDrawerInEditor : Component
{
    public object? Model { get; private set; }

    public void Init()
    {
    }

    public void Uninit()
    {
    }

    public void Set(object model) => Model = model;
}
