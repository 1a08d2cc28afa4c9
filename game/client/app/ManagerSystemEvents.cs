namespace Client;

/// <summary>Publishes platform events, such as pausing, from the client's start scene.</summary>
public class ManagerSystemEvents : Component
{
    /// <summary>True while the platform has suspended the application.</summary>
    public NotifierProperty<bool> ApplicationPaused { get; } = new();

    protected override void Woken() => World.Paused += HandlePaused;

    protected override void Destroyed() => World.Paused -= HandlePaused;

    void HandlePaused(bool paused) => ApplicationPaused.Value = paused;
}
