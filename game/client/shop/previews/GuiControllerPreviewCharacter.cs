/*
 * Puts a render texture into a keyed component and passes on the drags made over it.
 */
namespace Game.Client;

public class GuiControllerPreviewCharacter : GuiControllerElem
{
    public const string Key = "characterView";

    GuiControllerRenderTexture _view = null!;

    /// <summary>
    /// Forwards the component's own event, so subscribe after CustomInit has created the component.
    /// </summary>
    public GameEvent<GameEventSimpleArg<Vector2>> OnRenderTextureDrag => _view.OnRenderTextureDrag;

    public void Set(RenderTexture? texture) => _view.RenderTexture = texture;

    protected override void CustomInit() => _view = ComponentContainer.RegisterComponent(Key, new GuiControllerRenderTexture());
}
