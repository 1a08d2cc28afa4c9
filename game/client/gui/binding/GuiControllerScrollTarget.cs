namespace EngineCore.GuiSystem;

/// <summary>Scrolls a row of elements to centre one of them.</summary>
public class GuiControllerScrollTarget : GuiControllerComponentBase<ModelComponentScrollTarget>
{
    /// <summary>The user dragged the row to this element.</summary>
    public GameEvent<GameEventSimpleArg<int>> IntentSetTarget { get; } = new();

    public int Target => Model.SetTarget.Value.Index;

    /// <summary>Scrolls to the element even if it is already the target.</summary>
    public void SetTarget(int index, bool instantly) => Model.SetTarget.Value = (index, instantly);

    protected override void CustomInit() => Model.OnDragToTarget.AddSubscription(IntentSetTarget.Dispatch);

    protected override void CustomUninit() => Model.OnDragToTarget.RemoveSubscription(IntentSetTarget.Dispatch);
}
