/*
 * Requests a context from the master and waits as a coroutine until the answer is stored or the
 * wait fails. Enter subscribes and sends, HandleResponse builds the context and marks the task
 * done, and Execute then ends or throws. SetContent must be called before the task starts, as it
 * picks the context to ask for.
 */
namespace Game.Core.Shared;

/// <summary>Loads one context from the master into the holder.</summary>
public class DoLoadSharedContext : BaseTimeoutTask
{
    readonly IContextHolder _contextHolder;
    readonly IContextTransport _transport;
    readonly SubscribeAggregator _subscriptions = new();
    ContextType _contextType;
    bool _loadForce;
    Exception? _parseError;

    public DoLoadSharedContext(World world, IContextHolder contextHolder, IContextTransport transport)
        : base(world)
    {
        _contextHolder = contextHolder;
        _transport = transport;
        // A failed task does not run its exit, but it must ignore late answers too.
        OnComplete += (_, _) => _subscriptions.Unsubscribe();
    }

    /// <param name="loadForce">Whether to replace a context that the holder has already.</param>
    public DoLoadSharedContext SetContent(ContextType contextType, bool loadForce)
    {
        _contextType = contextType;
        _loadForce = loadForce;
        return this;
    }

    protected override void Enter()
    {
        base.Enter();
        // An error left from an earlier run would otherwise fail this one.
        _parseError = null;
        // Subscribing comes before sending, so that an answer raised during the send is not
        // missed.
        _subscriptions.ListenEvent(_transport.ContextResponse, HandleResponse);
        _transport.SendGetContext(new(_contextType));
    }

    protected override IEnumerator Execute()
    {
        // The base steps are driven by hand so that the parse error can be checked once they have
        // ended.
        for (var waiting = base.Execute(); waiting.MoveNext(); )
            yield return null;
        if (_parseError is not null)
            throw _parseError;
    }

    void HandleResponse(object sender, MessageContext message)
    {
        // Answers for other contexts come through the same event.
        if (message.ContextType != _contextType)
            return;
        if (message.Status != ResponseStatus.Success)
            throw new ArgumentException($"Get context{_contextType} responce:{message.Status}");
        // Ends the wait even if parsing fails below; the error is kept for Execute to throw.
        IsDone = true;
        try
        {
            var context = WireNames.Create<ISharedContext>(message.ModelType);
            SharedJson.Populate(message.ModelValue, context);
            _contextHolder.SetContext(_contextType, context, _loadForce);
            LoggerBatchManager.LogDebug($"Get context:{_contextType} success: {context.GetType()}");
        }
        catch (Exception exception)
        {
            _parseError = new ArgumentException($"Context parse type:{message.ModelType} value{message.ModelValue}", exception);
        }
    }
}
