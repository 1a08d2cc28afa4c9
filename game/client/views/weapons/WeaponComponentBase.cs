namespace Client.Views;

/// <summary>
/// One thing that a weapon view does. Views are pooled, so <see cref="CustomUninit"/> undoes all that <see cref="CustomInit"/> began,
/// except subscriptions and routines, which end by themselves.
/// </summary>
public abstract class WeaponComponentBase : Component
{
    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    [Inject]
    protected IProcessAggregator ProcessAggregator { get; set; } = null!;

    public void Uninit()
    {
        try
        {
            CustomUninit();
        }
        finally
        {
            SubscribeAggregator.Unsubscribe();
            ProcessAggregator.Uninit();
        }
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }

    protected void EveryFrame(Action step) => ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(step));

    /// <summary>Runs an action at a steady rate while a flag is set, the first time in the frame in which it is set.</summary>
    protected void RepeatWhile(INotifierProperty<bool> flag, float interval, Action beat) =>
        SubscribeAggregator.Follow(flag, new Repeater(ProcessAggregator, interval, beat).SetRunning);

    /// <summary>Switches something on and off while a flag is set, so that it is on at each shot. Otherwise it is off.</summary>
    protected void FlickerWhile(INotifierProperty<bool> flag, float shotInterval, Action<bool> show)
    {
        var isOn = false;
        var repeater = new Repeater(ProcessAggregator, shotInterval / 2, () => Show(!isOn)) { Delay = shotInterval / 2 };
        SubscribeAggregator.Follow(
            flag,
            isSet =>
            {
                Show(isSet);
                repeater.SetRunning(isSet);
            }
        );

        void Show(bool value)
        {
            isOn = value;
            show(value);
        }
    }

    /// <summary>Warns if the template lacks the component that raises the shots.</summary>
    protected void ListenToShots(GameEvent<GameEventArgs>? onShoot, string source, Action handler)
    {
        if (onShoot is not null)
            SubscribeAggregator.ListenEvent(onShoot, (_, _) => handler());
        else
            LoggerClientCommon.LogWarning($"{GetType().Name}. Not found: {source}. Please add component to prefab name: {Object.Name}");
    }
}
