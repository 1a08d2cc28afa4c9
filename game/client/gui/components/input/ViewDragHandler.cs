namespace EngineCore.GuiSystem;

/// <summary>Reports how far a pointer was dragged over its object since the last report, in pixels.</summary>
public class ViewDragHandler : Component
{
    readonly GameEventSimpleArg<Vector2> _args = new(Vector2.Zero);

    public GameEvent<GameEventSimpleArg<Vector2>> OnScreenDrag { get; } = new();

    protected override void Woken() => (Object.Get<PointerEvents>() ?? Object.Add<PointerEvents>()).Dragged += HandleDragged;

    void HandleDragged(Pointer pointer)
    {
        _args.value = pointer.Delta;
        OnScreenDrag.Dispatch(this, _args);
    }
}
