namespace EngineCore.GuiSystem;

/// <summary>Colours an image from its upper edge to its lower one.</summary>
public class GuiViewComponentMaterialSetGradient : GuiViewComponentBase<ModelComponentGradient>
{
    public Image Image { get; set; } = null!;

    public Material GradientMaterial { get; set; } = new(Material.Gradient);

    public string From { get; set; } = "_ColorFrom";

    public string To { get; set; } = "_ColorTo";

    protected override void CustomInit()
    {
        // The material may be shared with other images.
        var own = GradientMaterial.Copy();
        Image.Material = own;
        Subscriber.Follow(Model.StartColor, color => own.Set(From, color));
        Subscriber.Follow(Model.EndColor, color => own.Set(To, color));
    }

    protected override void CustomUninit() => Image.Material = GradientMaterial;
}
