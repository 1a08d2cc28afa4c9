using App;
using Engine;
using EngineCore.Aggregators;
using EngineCore.TaskSystem;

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

    /// <summary>Also cleans up after an <see cref="Init"/> that failed half-way. A second call does nothing.</summary>
    public void Uninit()
    {
        if (!_isInited)
            return;
        _isInited = false;

        var release = new Release();
        release.Try(static scene => scene.CustomUninit(), this);
        release.Try(static scene => scene.ProcessAggregator.Uninit(), this);
        release.Try(static scene => scene.SubscribeAggregator.Unsubscribe(), this);
        release.Try(static scene => scene.ControllerAggregator.Dispose(), this);
        release.RaiseFirstError();
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }
}
