/*
 * Takes exceptions one at a time through the registered processors, in the order of registration.
 * Process queues the exception and starts a loop; each pass takes the next exception and announces
 * its start, hands it to the next processor, or announces its finish. The loop stops while a
 * processor has yet to call back, and the callback starts it again. The queue and the flags have
 * no lock, so calls and callbacks must not overlap on different threads.
 */
namespace Core.ErrorHandling;

public interface IErrorHandler
{
    void Process(Exception exception);
}

public interface IExceptionProcessor
{
    /// <summary>Calls back exactly once, at once or later; until then the handler takes no other exception.</summary>
    void ProcessException(Exception exception, EventHandler onProcessingFinished);
}

public class ExceptionEventArgs(Exception exception) : EventArgs
{
    public Exception Exception { get; } = exception;
}

/// <summary>The sink for unhandled exceptions. It passes them through its processors in order, one exception at a time.</summary>
public class ErrorHandler : IErrorHandler
{
    readonly List<IExceptionProcessor> _processors = [];
    readonly Queue<Exception> _processingQueue = new();
    Exception? _exceptionInProcess;
    int _nextProcessor;
    /// <summary>
    /// Set before a processor is called and cleared by its callback. If the callback comes within
    /// the call, the loop goes straight on; if not, the loop ends and waits.
    /// </summary>
    bool _processorAtWork;
    bool _running;

    public event EventHandler<ExceptionEventArgs>? OnErrorProcessStarted;
    public event EventHandler<ExceptionEventArgs>? OnErrorProcessFinished;

    public void RegisterProcessor(IExceptionProcessor processor)
    {
        ArgumentNullException.ThrowIfNull(processor);
        if (_processors.Contains(processor))
            throw new ArgumentException($"{processor} already registered", nameof(processor));
        _processors.Add(processor);
    }

    public void Process(Exception exception)
    {
        ArgumentNullException.ThrowIfNull(exception);
        _processingQueue.Enqueue(exception);
        StartProcessing();
    }

    void StartProcessing()
    {
        // A callback or a nested Process call made inside the loop returns here. The loop then
        // picks up the change through its own condition, so processors do not pile up on the
        // stack.
        if (_running)
            return;
        _running = true;
        List<Exception> failures = [];
        while (!_processorAtWork && (_exceptionInProcess is not null || _processingQueue.Count > 0))
        {
            try
            {
                Advance();
            }
            catch (Exception failure)
            {
                // A throwing processor or listener ends the work on this exception only: its later
                // processors and finish event are skipped. The flag must be cleared too, or the
                // loop would wait for a callback and leave the queue standing.
                failures.Add(failure);
                _exceptionInProcess = null;
                _processorAtWork = false;
            }
        }
        // Cleared before the throw below, so later exceptions are still processed.
        _running = false;
        if (failures.Count > 0)
            throw new ErrorHandlerProcessorException(
                failures.Count == 1 ? failures[0] : new AggregateException(failures),
                "Error in processing"
            );
    }

    void Advance()
    {
        // With two processors an exception takes four passes: start, first processor, second
        // processor, finish.
        if (_exceptionInProcess is null)
        {
            _exceptionInProcess = _processingQueue.Dequeue();
            _nextProcessor = 0;
            OnErrorProcessStarted?.Invoke(this, new ExceptionEventArgs(_exceptionInProcess));
        }
        else if (_nextProcessor < _processors.Count)
        {
            _processorAtWork = true;
            _processors[_nextProcessor++].ProcessException(_exceptionInProcess, HandleProcessingFinished);
        }
        else
        {
            OnErrorProcessFinished?.Invoke(this, new ExceptionEventArgs(_exceptionInProcess));
            _exceptionInProcess = null;
        }
    }

    void HandleProcessingFinished(object? sender, EventArgs args)
    {
        _processorAtWork = false;
        StartProcessing();
    }
}
