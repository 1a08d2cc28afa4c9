using Engine;

namespace Game.Match;

/// <summary>What stands on which layer. A server and a client can share one scene without meeting each other's bodies.</summary>
public static class PhysicsLayers
{
    /// <summary>What lies about: grenades, and the dead.</summary>
    public const int Loose = 0;

    public const int Level = 9;
    public const int ClientMovement = 10;
    public const int ServerHitBoxes = 12;
    public const int ClientHitBoxes = 15;

    /// <summary>Things that tell which of the server's bodies stands in them.</summary>
    public const int ServerTriggers = 16;

    public const int ServerMovement = 17;
    public const int ServerLevel = 20;

    /// <summary>Bodies bump into the level and into nobody.</summary>
    public static void Arrange(PhysicsSpace physics)
    {
        physics.Meet(ClientMovement, Level);
        physics.Meet(ServerMovement, ServerLevel);
        physics.Meet(ServerMovement, ServerTriggers);
        physics.Meet(Loose, Level);
        physics.Meet(Loose, ServerLevel);
    }
}
