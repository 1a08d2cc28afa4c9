namespace EngineCore.Pool;

/// <summary>An object that goes back to its pool by its own <see cref="IDisposable.Dispose"/>.</summary>
public interface IPoolable : IDisposable
{
    /// <summary>The pooled object itself.</summary>
    object Target { get; set; }

    event Action<IPoolable>? OnDispose;

    /// <summary>Called each time it is handed out.</summary>
    void Use();
}
