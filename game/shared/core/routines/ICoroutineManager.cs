using System.Collections;

namespace EngineCore.CoroutineSystem;

public interface ICoroutineManager
{
    ITimeProvider? TimeProvider { get; set; }

    /// <summary>Takes its first step in the next pass, or in the one under way.</summary>
    ICoroutineProcessorPausable StartCoroutine(IEnumerator routine, Action<object, Exception>? handlerError = null);

    ICoroutineProcessorPausable StartCoroutineBefore(
        IEnumerator routine,
        ICoroutineProcessor before,
        Action<object, Exception>? handlerError = null
    );

    /// <summary>For a caller that steps the routine itself.</summary>
    ICoroutineProcessorPausable CreateProcessor(IEnumerator routine);

    /// <summary>Steps the processor until it has completed. What waits for something outside this call never does.</summary>
    void StartProcessorImmediate(ICoroutineProcessor processor, Action<object, Exception>? handlerError = null);

    void StopAllCoroutines();
}
