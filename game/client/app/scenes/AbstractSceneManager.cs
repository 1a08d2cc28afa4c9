namespace Client;

/// <summary>Builds what one engine scene needs and tears it down again.</summary>
public abstract class AbstractSceneManager
{
    bool _isInited;

    public abstract string SceneName { get; }
    public SubscribeAggregator SubscribeAggregator { get; private set; } = null!;
    public ProcessAggregator ProcessAggregator { get; private set; } = null!;
    public ControllerAggregator ControllerAggregator { get; private set; } = null!;

    /// <summary>The application's container.</summary>
    public Container Container { get; private set; } = null!;

    /// <summary>The scene switcher calls this when the manager becomes current.</summary>
    public void SetContainer(Container container)
    {
        Container = container;
        SubscribeAggregator = new();
        ProcessAggregator = container.Make<ProcessAggregator>();
        ControllerAggregator = new();
    }

    public void Init()
    {
        _isInited = true;
        CustomInit();
    }

    /// <summary>
    /// Also cleans up after an <see cref="Init"/> that failed half-way. Errors are reported and don't stop the clean-up. A second call does
    /// nothing.
    /// </summary>
    public void Uninit()
    {
        if (!_isInited)
            return;
        _isInited = false;

        ReportFailureOf(CustomUninit);
        ReportFailureOf(ProcessAggregator.Uninit);
        ReportFailureOf(SubscribeAggregator.Unsubscribe);
        ReportFailureOf(ControllerAggregator.Dispose);
    }

    protected virtual void CustomInit() { }

    /// <summary>Ends the scene. An override passes each step to <see cref="ReportFailureOf"/>.</summary>
    protected virtual void CustomUninit() { }

    /// <summary>Runs one step of the clean-up. An exception is reported, so that the next step still runs.</summary>
    protected void ReportFailureOf(Action step) => Container.Resolve<IErrorHandler>().ReportFailureOf(step);
}
