/*
 * Links game code to a picture rendered into a texture. The controller passes the texture, which
 * may be null, to the model and exposes the model's drag event, so both sides share one state.
 */
namespace EngineCore.GuiSystem;

public class ModelComponentRenderTexture : ModelComponentBase
{
    public NotifierProperty<RenderTexture?> RenderTexture { get; } = new();

    /// <summary>The player dragged over the picture, by this many pixels.</summary>
    public GameEvent<GameEventSimpleArg<Vector2>> OnRenderTextureDrag { get; } = new();
}

public class GuiControllerRenderTexture : GuiControllerComponentBase<ModelComponentRenderTexture>
{
    public RenderTexture? RenderTexture
    {
        get => Model.RenderTexture.Value;
        set => Model.RenderTexture.Value = value;
    }

    public GameEvent<GameEventSimpleArg<Vector2>> OnRenderTextureDrag => Model.OnRenderTextureDrag;
}
