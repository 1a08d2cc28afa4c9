namespace EngineCore.View;

/// <summary>Points a preview's camera at its texture.</summary>
public class ViewComponentRenderTexture : GuiViewComponentBase<ModelComponentRenderTexture>
{
    public Camera Camera { get; set; } = null!;

    protected override void CustomInit() => Listen(Model.RenderTexture.OnValueChanged, (_, args) => Camera.Target = args.Value);
}
