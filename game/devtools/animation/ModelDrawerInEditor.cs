using Engine;

namespace Game.DevTools;

/// <summary>The place for what shows one model outside of the game.</summary>
public sealed class ModelDrawerInEditor : Component
{
    public object? Model { get; private set; }

    public void Init() { }

    public void Uninit() { }

    public void Set(object model) => Model = model;
}
