/*
 * Ties an image to a model's texture: each new texture is shown, and none disables the image,
 * while drags from the handler are redispatched to the model's drag event.
 */
namespace EngineCore.GuiSystem;

/// <summary>Shows a 3D preview and reports drags over it.</summary>
public class GuiViewComponentRenderTexture : GuiViewComponentBase<ModelComponentRenderTexture>
{
    public TextureImage ViewImage { get; set; } = null!;
    public ViewDragHandler CharacterDragHandler { get; set; } = null!;

    protected override void CustomInit()
    {
        Subscriber.Follow(Model.RenderTexture, Show);
        Subscriber.Redispatch(CharacterDragHandler.OnScreenDrag, Model.OnRenderTextureDrag);
    }

    /// <summary>
    /// Lets go of the texture when the view ends.
    /// </summary>
    protected override void CustomUninit() => ViewImage.Texture = null;

    void Show(RenderTexture? texture)
    {
        ViewImage.Texture = texture;
        ViewImage.IsEnabled = texture is not null;
    }
}
