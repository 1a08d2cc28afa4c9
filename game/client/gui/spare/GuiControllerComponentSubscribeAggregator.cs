namespace EngineCore.GuiSystem;

/// <summary>Subscriptions that last as long as the component is registered.</summary>
public class GuiControllerComponentSubscribeAggregator : GuiControllerComponentBase<GuiControllerComponentSubscribeAggregator.Nothing>
{
    /// <summary>An empty model, since this component has no view.</summary>
    public class Nothing : ModelComponentBase;

    public SubscribeAggregator Subscriber { get; private set; } = null!;

    protected override void CustomInit() => Subscriber = new SubscribeAggregator();

    protected override void CustomUninit()
    {
        Subscriber.Unsubscribe();
        Subscriber = null!;
    }
}
