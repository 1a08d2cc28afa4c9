namespace EngineCore.CoroutineSystem;

public interface ITimeProvider
{
    /// <summary>The length of the current tick, in seconds.</summary>
    float deltaTime { get; }

    /// <summary>The sum of all earlier ticks, in seconds.</summary>
    float time { get; }

    event Action? OnUpdate;
}
