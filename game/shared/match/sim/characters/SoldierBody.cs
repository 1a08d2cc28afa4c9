namespace Game.Match;

/// <summary>Builds the colliders and pivots that all soldiers share.</summary>
public static class SoldierBody
{
    public const string ServerTemplate = "Characters/ServerSoldier";

    const string Model = "models/soldier";

    public static void Register(Library library) => library.AddTemplate(ServerTemplate, Furnish);

    /// <summary>Adds a soldier's body to an object, on the server's layers. A client moves its copy to other layers.</summary>
    public static void Furnish(SceneObject target)
    {
        var model = target.World.Resources.Load<Model>(Model) ?? throw new FileNotFoundException($"There is no model \"{Model}\".");
        model.Furnish(target, "Soldier");
        target.Layer = PhysicsLayers.ServerMovement;
        var markers = new List<Marker>();
        target.GetAllBelow(markers, alsoInactive: true);
        var settings = target.Add<CharacterSettings>();
        settings.CharacterCollider = target.Add<Mover>(mover =>
        {
            mover.Radius = markers[0].GetNumber("radius");
            mover.Height = markers[0].GetNumber("height");
        });
        foreach (var marker in markers)
            Take(settings, marker);

        // A jump is 1 m high and lasts 0.9 s, 27 steps.
        settings.Gravity = -0.33f;
        settings.JumpForce = 0.1429f;
        // The sphere reaches slightly below the feet and touches ledges under the body, but not walls.
        settings.OffsetCheckIsGroundSphere = new(0, 0.29f, 0);
        settings.RadiusCheckIsGroundSphere = 0.33f;
    }

    static void Take(CharacterSettings settings, Marker marker)
    {
        switch (marker.Kind)
        {
            case "Head":
                settings.HitBoxes.Add(settings.Head = marker.Object.Get<Collider>()!);
                settings.HeadAtRest = marker.Transform.LocalPosition;
                // Others look at the centre of the head, wherever it moves.
                settings.VisibleCheckers.Add(marker.Transform);
                break;
            case "Body":
                settings.HitBoxes.Add(settings.Body = marker.Object.Get<Collider>()!);
                break;
            case "Arms":
                var arms = marker.Object.Get<CapsuleCollider>()!;
                arms.Axis = Axis.Z;
                arms.Center = new(0, 0, arms.Height / 2 - arms.Radius);
                settings.HitBoxes.Add(settings.Arms = arms);
                settings.ShouldersAtRest = marker.Transform.LocalPosition;
                break;
            case "UnstuckCollider":
                settings.UnstuckCollider = marker.Object.Get<CapsuleCollider>()!;
                break;
            case "PivotShoot":
                settings.PivotShoot = marker.Transform;
                break;
            case "VisibleCheckers":
                settings.VisibleCheckers.Add(marker.Transform);
                break;
            case "HitboxModelRoot":
                settings.HitboxModelRoot = marker.Transform;
                break;
            case "VisibleCheckerRoot":
                settings.VisibleCheckerRoot = marker.Transform;
                break;
        }
    }
}
