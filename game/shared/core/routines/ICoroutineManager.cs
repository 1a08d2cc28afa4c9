namespace EngineCore.CoroutineSystem;

public interface ICoroutineManager
{
    ITimeProvider? TimeProvider { get; set; }

    /// <summary>Starts a routine. Its first step runs in the current pass if there is one, else in the next.</summary>
    ICoroutineProcessorPausable StartCoroutine(IEnumerator routine, Action<object, Exception>? handlerError = null);

    ICoroutineProcessorPausable StartCoroutineBefore(
        IEnumerator routine,
        ICoroutineProcessor before,
        Action<object, Exception>? handlerError = null
    );

    /// <summary>For a caller that steps the routine itself.</summary>
    ICoroutineProcessorPausable CreateProcessor(IEnumerator routine);

    /// <summary>Steps the processor to completion. A routine that waits for anything outside this call never completes.</summary>
    void StartProcessorImmediate(ICoroutineProcessor processor, Action<object, Exception>? handlerError = null);

    void StopAllCoroutines();
}
