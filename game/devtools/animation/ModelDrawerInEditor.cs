namespace Game.DevTools;

/// <summary>A placeholder component for showing one model outside the game.</summary>
public sealed class ModelDrawerInEditor : Component
{
    public object? Model { get; private set; }

    public void Init() { }

    public void Uninit() { }

    public void Set(object model) => Model = model;
}
