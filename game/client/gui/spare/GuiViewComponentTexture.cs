/*
 * Shows the model's texture in Image, following it through the component's Subscriber.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentTexture : GuiViewComponentBase<ModelComponentTexture>
{
    public TextureImage Image { get; set; } = null!;

    protected override void CustomInit() => Subscriber.Follow(Model.Img, texture => Image.Texture = texture);
}
