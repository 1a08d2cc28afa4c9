namespace EngineCore.CoroutineSystem;

public interface ITimeProvider
{
    /// <summary>Seconds of the current tick.</summary>
    float deltaTime { get; }

    /// <summary>Seconds of all ticks before this one.</summary>
    float time { get; }

    event Action? OnUpdate;
}
