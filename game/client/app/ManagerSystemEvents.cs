using Engine;
using EngineCore.NotifierTypes;

namespace Client;

/// <summary>Stands in the client's start scene and tells what the platform does with the application.</summary>
public class ManagerSystemEvents : Component
{
    /// <summary>While the platform suspends it.</summary>
    public NotifierProperty<bool> ApplicationPaused { get; } = new();

    protected override void Woken() => World.Paused += HandlePaused;

    protected override void Destroyed() => World.Paused -= HandlePaused;

    void HandlePaused(bool paused) => ApplicationPaused.Value = paused;
}
