namespace EngineCore.GuiSystem;

/// <summary>The window that holds the reward tiles of an event.</summary>
public class GuiControllerEventRewardTile : GuiControllerElem
{
    public const string ContentKey = "tilesContent";

    public GuiControllerComponentDictionaryElems Content { get; private set; } = null!;

    protected override void CustomInit() => Content = ComponentContainer.AddList(ContentKey, this);
}
