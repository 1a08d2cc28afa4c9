using System.Collections;
using System.Numerics;
using Core.EventSystem;
using Engine;
using EngineCore.NotifierTypes;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Asks the controller for a fresh place right before each picture is drawn.</summary>
public class GuiViewComponentPosition3 : GuiViewComponentBase<ModelComponentVector3>
{
    public Rectangle Target { get; set; } = null!;

    public bool IsAnchoredPosition { get; set; }

    public bool LocalPosition { get; set; }

    // After the cameras.
    protected override int Order => 20;

    protected override void CustomInit() => Apply();

    protected override void Late()
    {
        if (!IsBound)
            return;
        Model.OnRequestUpdate.Dispatch(this, GameEventArgs.Empty);
        Apply();
    }

    void Apply()
    {
        var position = Model.Value.Value;
        if (IsAnchoredPosition)
            Target.AnchoredPosition3 = position;
        else if (LocalPosition)
            Target.LocalPosition = position;
        else
            Target.Position = position;
    }
}

/// <summary>Keeps an element over something in the world, as a camera sees it. Hidden while that is behind the camera.</summary>
public class GuiViewComponentViewportMover : GuiViewComponentBase<ModelComponentViewportMover>
{
    public Vector3 Offset { get; set; }

    public SceneObject MoveTarget { get; set; } = null!;

    protected override void CustomInit() => Run(Following());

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

/// <summary>Where a layout keeps its children.</summary>
public class GuiModelComponentAnchor : ModelComponentBase
{
    public NotifierProperty<Alignment> Anchor { get; } = new();
}

public class GuiControllerComponentAnchor : GuiControllerComponentBase<GuiModelComponentAnchor>
{
    public Alignment Anchor
    {
        get => Model.Anchor.Value;
        set => Model.Anchor.Value = value;
    }
}

/// <summary>The layout keeps its own alignment until the model names another.</summary>
public class GuiViewLayoutGroupAnchor : GuiViewComponentBase<GuiModelComponentAnchor>
{
    Alignment? _templateAlignment;

    public Layout LayoutGroup { get; set; } = null!;

    protected override void CustomInit()
    {
        LayoutGroup.ChildAlignment = _templateAlignment ??= LayoutGroup.ChildAlignment;
        Listen(Model.Anchor.OnValueChanged, (_, args) => LayoutGroup.ChildAlignment = args.Value);
    }
}
