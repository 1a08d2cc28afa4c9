namespace Game.Match;

/// <summary>The physics layers. They let a server and a client share one scene without colliding with each other's bodies.</summary>
public static class PhysicsLayers
{
    /// <summary>Loose bodies: grenades and ragdolls.</summary>
    public const int Loose = 0;

    public const int Level = 9;
    public const int ClientMovement = 10;
    public const int ServerHitBoxes = 12;

    /// <summary>The invisible walls around a level. They stop walking characters and nothing else.</summary>
    public const int Edges = 13;

    /// <summary>The player's own body in first-person view. The battle camera does not draw it.</summary>
    public const int HiddenBody = 14;
    public const int ClientHitBoxes = 15;

    /// <summary>Triggers that detect the server's characters.</summary>
    public const int ServerTriggers = 16;

    public const int ServerMovement = 17;

    /// <summary>Colliders around a character that count as "on target" for automatic fire.</summary>
    public const int AutoShootingZones = 18;

    /// <summary>Wider colliders around a character, for aim assistance.</summary>
    public const int AimZones = 19;
    public const int ServerLevel = 20;

    /// <summary>The first-person hands and their weapon. Only the hand camera draws them.</summary>
    public const int Hands = 21;

    /// <summary>Sets up the collision matrix: characters collide with the level but not with each other.</summary>
    public static void Arrange(PhysicsSpace physics)
    {
        physics.SetLayerCollision(ClientMovement, Level);
        physics.SetLayerCollision(ClientMovement, Edges);
        physics.SetLayerCollision(ServerMovement, ServerLevel);
        physics.SetLayerCollision(ServerMovement, Edges);
        physics.SetLayerCollision(ServerMovement, ServerTriggers);
        physics.SetLayerCollision(Loose, Level);
        physics.SetLayerCollision(Loose, ServerLevel);
    }

    /// <summary>Gives the boxes that a level's file names "Edge" their own layer.</summary>
    public static void SeparateEdges(SceneObject level)
    {
        var boxes = new List<BoxCollider>();
        level.GetAllBelow(boxes, alsoInactive: true);
        foreach (var box in boxes)
            if (box.Object.Name.StartsWith("Edge", StringComparison.Ordinal))
                box.Object.Layer = Edges;
    }
}
