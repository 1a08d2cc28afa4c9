namespace Client.Views;

/// <summary>The crosshair of a weapon: a dot, four arms that show its spread, and the marks of a hit and a kill.</summary>
static class CrosshairTemplate
{
    static readonly Outline _edge = new(Color.Hex("#101418E6"), 1.5f);

    public static void Add(SceneObject weapon, WeaponLook look)
    {
        var root = weapon.AddChild("Crosshair");
        root.Rectangle.SizeDelta = default;
        root.Active = false;
        var lines = AddPart(root, "Lines", default);
        AddBar(lines, new(7));
        var crosshair = weapon.Add<ComponentViewMyWeaponCrosshair>();
        crosshair.DistanceAtZeroDispersionAngle = 12;
        // About the size of one degree on a screen 720 pixels high.
        crosshair.DistanceAtOneDispersionAngle = 10;
        crosshair.Crosshair = root.Add<ViewCrosshairContainer>(widget =>
        {
            widget.CrosshairViewRoot = lines;
            widget.Arms =
                look.Action == WeaponAction.Thrown ? [] : [AddArm(lines, 180), AddArm(lines, 0), AddArm(lines, 90), AddArm(lines, 270)];
            widget.HitMark = new(AddMark(root, "hitMark", 46, Color.White))
            {
                Speed = 4,
                ScaleBehaviour = Curve.Straight((0, 1.3f), (0.3f, 1)),
            };
            widget.KillMark = new(AddMark(root, "killMark", 66, Color.Hex("#FF3B30")))
            {
                Speed = 1.7f,
                ScaleBehaviour = Curve.Straight((0, 1.7f), (0.18f, 1), (1, 1.1f)),
            };
        });
        if (look.Action != WeaponAction.Thrown)
            weapon.Add<ComponentViewMyWeaponChangeActiveCrosshair>();
    }

    /// <summary>The circle that fills before a sniper rifle fires by itself.</summary>
    public static Image AddCircle(SceneObject weapon)
    {
        var circle = AddPicture(weapon, "ring", 84, Color.Hex("#FFC83CE0"));
        circle.FillFrom = FillFrom.Clockwise;
        circle.IsEnabled = false;
        return circle;
    }

    /// <summary>A part in the middle of its parent.</summary>
    static SceneObject AddPart(SceneObject parent, string name, Vector2 size)
    {
        var part = parent.AddChild(name);
        part.Rectangle.Pin(Alignment.MiddleCenter, 0, 0, size.X, size.Y);
        return part;
    }

    static Image AddPicture(SceneObject parent, string picture, float size, Color color) =>
        AddPart(parent, picture, new(size))
            .Add<Image>(image =>
            {
                image.Sprite = parent.World.Resources.Require<Sprite>("pictures/hud/" + picture);
                image.Color = color;
                image.CatchesPointer = false;
            });

    static Transform AddArm(SceneObject lines, float degrees)
    {
        var frame = AddPart(lines, "Arm", default);
        frame.Transform.LocalEuler = new(0, 0, degrees);
        return AddBar(frame, new(15, 6));
    }

    /// <summary>White with a dark edge, so that it is seen against the sky and against shade.</summary>
    static Transform AddBar(SceneObject parent, Vector2 size) =>
        AddPart(parent, "Bar", size)
            .Add<Image>(image =>
            {
                image.Outline = _edge;
                image.CatchesPointer = false;
            })
            .Transform;

    static Group AddMark(SceneObject root, string picture, float size, Color color) =>
        AddPicture(root, picture, size, color).Object.Add<Group>(group => group.Alpha = 0);
}
