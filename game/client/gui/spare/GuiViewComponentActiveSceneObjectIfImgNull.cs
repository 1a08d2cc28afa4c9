/*
 * Activates Target while the model has no image, or while it has one if ActiveIfNull is false.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentActiveSceneObjectIfImgNull : GuiViewComponentBase<ModelComponentImage>
{
    public SceneObject Target { get; set; } = null!;

    public bool ActiveIfNull { get; set; } = true;

    protected override void CustomInit() => Subscriber.Follow(Model.Img, sprite => Target.Active = sprite is null == ActiveIfNull);
}
