/*
 * Schedules IEnumerator routines on a linked list that is walked whenever the assigned time
 * provider raises OnUpdate. The start methods wrap a routine in an EnumeratorCoroutineProcessor
 * and list it; HandleFrameUpdate then steps the entries through UpdateEntry and unlinks those that
 * have ended. TimeProvider must be set before a routine is started. Stopping only changes the
 * state of a processor, so its entry stays listed until a pass reaches it.
 */
namespace EngineCore.CoroutineSystem;

/// <summary>Steps every routine once per tick of its time provider, in the order in which they were started.</summary>
public class CoroutineManager : ICoroutineManager
{
    readonly LinkedList<Entry> _coroutines = new();
    /// <summary>
    /// The enumerators of _coroutines, compared by identity, so that the duplicate check needs no
    /// walk of the list. The two collections must change together.
    /// </summary>
    readonly HashSet<IEnumerator> _listedRoutines = new(ReferenceEqualityComparer.Instance);
    ITimeProvider? _timeProvider;

    /// <summary>Gets the failures of routines that were started without a handler of their own.</summary>
    public event Action<object, Exception>? OnError;

    public ITimeProvider? TimeProvider
    {
        get => _timeProvider;
        set
        {
            // The old provider is left first, otherwise both would drive the list. Processors that
            // exist already keep the provider they were created with for counting seconds.
            if (_timeProvider is not null)
                _timeProvider.OnUpdate -= HandleFrameUpdate;
            _timeProvider = value;
            if (value is not null)
                value.OnUpdate += HandleFrameUpdate;
        }
    }

    public ICoroutineProcessorPausable StartCoroutine(IEnumerator routine, Action<object, Exception>? handlerError = null)
    {
        // Throws before either collection is touched if the provider is missing, the routine is
        // null or the routine is still listed.
        var entry = CreateEntry(routine, handlerError);
        _coroutines.AddLast(entry);
        _listedRoutines.Add(routine);
        return entry.CoroutineProcessor;
    }

    public ICoroutineProcessorPausable StartCoroutineBefore(
        IEnumerator routine,
        ICoroutineProcessor before,
        Action<object, Exception>? handlerError = null
    )
    {
        var entry = CreateEntry(routine, handlerError);
        for (var node = _coroutines.First; node is not null; node = node.Next)
        {
            // If the routine found here is the one being stepped, the new entry lands behind the
            // walk and gets its first step in the next tick. A processor that has ended and was
            // unlinked is no longer found.
            if (node.ValueRef.CoroutineProcessor == before)
            {
                _coroutines.AddBefore(node, entry);
                _listedRoutines.Add(routine);
                return entry.CoroutineProcessor;
            }
        }
        throw new ArgumentException("There's no such element in coroutines list", nameof(before));
    }

    /// <summary>
    /// The processor is not listed, so no tick reaches it. A provider is not required here, but
    /// without one the routine can't wait for seconds.
    /// </summary>
    public ICoroutineProcessorPausable CreateProcessor(IEnumerator routine) => CreateEnumeratorCoroutine(routine);

    public void StartProcessorImmediate(ICoroutineProcessor processor, Action<object, Exception>? handlerError = null)
    {
        try
        {
            // Steps follow each other with no tick between them. An exception ends the loop; with
            // a handler it is passed on, without one it reaches the caller.
            while (!processor.IsCompleted)
                processor.Update();
        }
        catch (Exception exception) when (handlerError is not null)
        {
            handlerError(this, exception);
        }
    }

    public void StopAllCoroutines()
    {
        // Routines started by a stop handler keep running.
        var last = _coroutines.Last;
        // Stop doesn't unlink the entry, so node.Next stays usable during this walk.
        for (var node = _coroutines.First; node is not null; node = node == last ? null : node.Next)
            node.ValueRef.CoroutineProcessor.Stop();
    }

    Entry CreateEntry(IEnumerator routine, Action<object, Exception>? handlerError)
    {
        if (_timeProvider is null)
            throw new NullReferenceException("TimeProvider");
        return new(handlerError, routine, CreateEnumeratorCoroutine(routine));
    }

    EnumeratorCoroutineProcessor CreateEnumeratorCoroutine(IEnumerator routine)
    {
        if (routine is null)
            throw new NullReferenceException("parameter 'enumerator'");
        // A stopped routine counts as listed until the next pass removes it, so the same
        // enumerator can't be started again before that.
        if (_listedRoutines.Contains(routine))
            throw new DuplicateEnumeratorException(routine);
        return new(_timeProvider, routine);
    }

    void HandleFrameUpdate()
    {
        var node = _coroutines.First;
        while (node is not null)
        {
            ref var entry = ref node.ValueRef;
            // An entry that was stopped since the last pass gets no further step and is only
            // removed below.
            if (!entry.CoroutineProcessor.IsCompleted)
                UpdateEntry(in entry);

            // Read after the step, which may have started more.
            var next = node.Next;
            if (entry.CoroutineProcessor.IsCompleted)
            {
                _listedRoutines.Remove(entry.Enumerator);
                _coroutines.Remove(node);
            }
            node = next;
        }
    }

    void UpdateEntry(in Entry entry)
    {
        try
        {
            entry.CoroutineProcessor.Update();
        }
        catch (Exception exception)
        {
            // A routine's own handler replaces the shared event. With neither, the exception
            // leaves the pass, and the entries after this one wait for the next tick.
            var handler = entry.HandlerError ?? OnError;
            try
            {
                // If a listener of the completion has thrown, it must not be called again.
                if (!entry.CoroutineProcessor.IsCompleted)
                    entry.CoroutineProcessor.Stop();
            }
            catch (Exception another) when (handler is not null)
            {
                // A stop listener has failed too: its exception is reported first, the routine's
                // own one after it.
                handler(this, another);
            }
            if (handler is null)
                throw;
            handler(this, exception);
        }
    }

    readonly record struct Entry(
        Action<object, Exception>? HandlerError,
        IEnumerator Enumerator,
        EnumeratorCoroutineProcessor CoroutineProcessor
    );
}

public class DuplicateEnumeratorException(IEnumerator enumerator, Exception? innerException = null)
    : Exception("Can't add same enumerator twice", innerException)
{
    public IEnumerator Enumerator { get; } = enumerator;
}
