/*
 * Lets an owner step a routine with Update until IsCompleted, which a stopped routine reports as
 * well as a finished one.
 */
namespace EngineCore.CoroutineSystem;

public interface ICoroutineProcessor
{
    bool IsCompleted { get; }

    event Action<ICoroutineProcessor>? OnComplete;

    void Update();
    void Stop();
}
