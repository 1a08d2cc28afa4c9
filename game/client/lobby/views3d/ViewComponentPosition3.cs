/*
 * Moves Target to each position that the model announces, in world space or, with IsLocalPos set,
 * relative to its parent.
 */
namespace EngineCore.View;

public class ViewComponentPosition3 : GuiViewComponentBase<ModelComponentVector3>
{
    public Transform Target { get; set; } = null!;
    public bool IsLocalPos { get; set; }

    protected override void CustomInit() => Listen(Model.Value.OnValueChanged, (_, args) => Move(args.Value));

    void Move(Vector3 position)
    {
        if (IsLocalPos)
            Target.LocalPosition = position;
        else
            Target.Position = position;
    }
}
