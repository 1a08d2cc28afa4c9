namespace EngineCore.GuiSystem;

/// <summary>Keeps an element over something in the world, as a camera sees it. Hidden while that is behind the camera.</summary>
public class GuiViewComponentViewportMover : GuiViewComponentBase<ModelComponentViewportMover>
{
    public Vector3 Offset { get; set; }

    public SceneObject MoveTarget { get; set; } = null!;

    protected override void CustomInit() => Run(Following());

    protected override void CustomUninit()
    {
        if (MoveTarget.Exists())
            MoveTarget.Active = true;
    }

    IEnumerator Following()
    {
        while (true)
        {
            if (Model.Camera.Exists() && Model.Target.Value.Exists())
            {
                var place = Model.Camera.ToScreen(Model.Target.Value.Position + Offset);
                MoveTarget.Active = place.Z > 0;
                MoveTarget.Transform.Position = place;
            }
            yield return null;
        }
    }
}
