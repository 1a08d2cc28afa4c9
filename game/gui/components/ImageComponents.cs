/*
 * Binds pictures, textures, colours and gradients from models to the objects that draw them. Each
 * component starts to follow its model in CustomInit and writes what it receives straight to its
 * target, so the targets must be set before that. The gradient alone also has something to undo,
 * because it swaps the material of its image.
 */
using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

public class GuiViewComponentImg : GuiViewComponentBase<ModelComponentImage>
{
    public Image Image { get; set; } = null!;

    /// <summary>Shown when the model has none.</summary>
    public Sprite? SpriteNullValue { get; set; }

    public bool HideIfNull { get; set; }

    protected override void CustomInit() => Follow(Model.Img, sprite =>
    {
        Image.Sprite = sprite ?? SpriteNullValue;
        // Tests the sprite of the model, not the fallback: with HideIfNull on, a missing sprite
        // hides the object even if SpriteNullValue is set. With it off, the active state is left
        // alone.
        if (HideIfNull)
            Image.Object.Active = sprite is not null;
    });
}

public class GuiViewComponentActiveSceneObjectIfImgNull : GuiViewComponentBase<ModelComponentImage>
{
    public SceneObject Target { get; set; } = null!;

    public bool ActiveIfNull { get; set; } = true;

    /// <summary>
    /// Reads as (sprite is null) == ActiveIfNull. With ActiveIfNull false, a missing sprite gives
    /// true == false, so the target is hidden.
    /// </summary>
    protected override void CustomInit() => Follow(Model.Img, sprite => Target.Active = sprite is null == ActiveIfNull);
}

public class GuiViewComponentTexture : GuiViewComponentBase<ModelComponentTexture>
{
    public TextureImage Image { get; set; } = null!;

    protected override void CustomInit() => Follow(Model.Img, texture => Image.Texture = texture);
}

/// <summary>Colours an image or a label.</summary>
public class GuiViewComponentColor : GuiViewComponentBase<ModelComponentColor>
{
    public Drawable Target { get; set; } = null!;

    protected override void CustomInit() => Follow(Model.Value, color => Target.Color = color);
}

/// <summary>Colours an image from its upper edge to its lower one.</summary>
public class GuiViewComponentMaterialSetGradient : GuiViewComponentBase<ModelComponentGradient>
{
    public Image Image { get; set; } = null!;

    public Material GradientMaterial { get; set; } = new(Material.Gradient);

    public string From { get; set; } = "_ColorFrom";

    public string To { get; set; } = "_ColorTo";

    protected override void CustomInit()
    {
        // Others may show the same material.
        var own = GradientMaterial.Copy();
        Image.Material = own;
        // Both colours are written to the copy, so GradientMaterial keeps its own values and
        // remains a clean template for the next binding.
        Follow(Model.StartColor, color => own.Set(From, color));
        Follow(Model.EndColor, color => own.Set(To, color));
    }

    /// <summary>
    /// Takes the coloured copy off the image; the next CustomInit makes a new one.
    /// </summary>
    protected override void CustomUninit() => Image.Material = GradientMaterial;
}
