/*
 * Shows the model's sprite in an image, with an optional fallback.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentImg : GuiViewComponentBase<ModelComponentImage>
{
    public Image Image { get; set; } = null!;

    /// <summary>The sprite shown when the model has none.</summary>
    public Sprite? SpriteNullValue { get; set; }

    public bool HideIfNull { get; set; }

    protected override void CustomInit() =>
        Subscriber.Follow(
            Model.Img,
            sprite =>
            {
                Image.Sprite = sprite ?? SpriteNullValue;
                // Tests the model's sprite and not the fallback, so with this option on, a null
                // hides the image even if a fallback is set.
                if (HideIfNull)
                    Image.Object.Active = sprite is not null;
            }
        );
}
