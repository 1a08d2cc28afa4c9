/*
 * Builds the name of a UI element from the action's settings and broadcasts a mark request for it
 * through the GUIManager. Enter sends Value, and Exit can send the opposite. The action never
 * calls End itself.
 */
using Game.Client;

namespace Client;

/// <summary>
/// Chooses the name's parts: Simple uses UiName, ElemsId uses List and ItemId.
/// </summary>
public enum ComponentMode
{
    Simple = 0,
    ElemsId = 1,
}

/// <summary>Lifts an element of an open screen in front of the fader, or puts it back. It runs until its state is left.</summary>
public class RequestUiMark : GraphBaseTask
{
    readonly ComponentRequestMarkObject _request = new();
    GUIManager? _guiManager;

    public ComponentMode SelectionMode { get; init; }
    public string UiName { get; init; } = "";
    public string List { get; init; } = "";
    public string ItemId { get; init; } = "";
    public bool Value { get; init; }
    public bool RevertOnExit { get; init; }

    protected override void CustomInit() => ContextTryGet(out _guiManager);

    protected override void Enter() => Broadcast(Value);

    protected override void Exit()
    {
        // Sends the negated Value, not the state the element had before Enter.
        if (RevertOnExit)
            Broadcast(!Value);
    }

    void Broadcast(bool value)
    {
        // UiName "Shop" gives "Shop_ContextSelection"; List "Items" with ItemId "7" gives
        // "Items7ContextSelection", without an underscore.
        var name = SelectionMode switch
        {
            ComponentMode.Simple => $"{UiName}_ContextSelection",
            ComponentMode.ElemsId => $"{List}{ItemId}ContextSelection",
            _ => throw new ArgumentOutOfRangeException(nameof(SelectionMode), SelectionMode, null),
        };
        _guiManager?.BroadcastRequest(_request.SetContent(name, value, isHardSelectMode: true));
    }
}
