namespace EngineCore.GuiSystem;

/// <summary>Passes a click to one of two mediators, depending on how the model's count compares with a limit.</summary>
public class GuiViewComponentCountEventResolver : GuiViewComponentBase<ModelComponentInt>
{
    public IReadOnlyList<Button> Buttons { get; set; } = [];
    public CompareOperand Comparison { get; set; }
    public int Value { get; set; }
    public ComponentEventMediator? EventMediatorTrueAction { get; set; }
    public ComponentEventMediator? EventMediatorFalseAction { get; set; }

    protected override void CustomInit()
    {
        foreach (var button in Buttons)
            Subscriber.ListenEvent(button, HandleClick);
    }

    void HandleClick()
    {
        var mediator = Comparison.Compare(Model.Value.Value, Value) ? EventMediatorTrueAction : EventMediatorFalseAction;
        mediator?.OnEvent.Dispatch(this, GameEventArgs.Empty);
    }
}
