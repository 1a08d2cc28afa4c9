namespace EngineCore.GuiSystem;

/// <summary>Activates the first N of its objects, where N is the model's value.</summary>
public class GuiViewComponentObjectsEnable : GuiViewComponentBase<ModelComponentInt>
{
    public IReadOnlyList<SceneObject> TargetObjects { get; set; } = [];

    protected override void CustomInit() =>
        Subscriber.Follow(
            Model.Value,
            count =>
            {
                for (var i = 0; i < TargetObjects.Count; i++)
                    TargetObjects[i].Active = i < count;
            }
        );
}
