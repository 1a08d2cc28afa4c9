using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Shows as many of its objects as the number says, the first ones.</summary>
public class GuiViewComponentObjectsEnable : GuiViewComponentBase<ModelComponentInt>
{
    public IReadOnlyList<SceneObject> TargetObjects { get; set; } = [];

    protected override void CustomInit() =>
        Follow(
            Model.Value,
            count =>
            {
                for (var i = 0; i < TargetObjects.Count; i++)
                    TargetObjects[i].Active = i < count;
            }
        );
}
