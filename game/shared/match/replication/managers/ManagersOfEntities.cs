/*
 * Closes the generic entity manager over one model type per class, so that each kind of entity has
 * its own models and section id; everything else is inherited. The replicated classes take their
 * ids from NetworkManagersID, for example 2 for characters and 10 for projectiles, while
 * ManagerModelsBots has none.
 */
namespace Game.Match;

public class ManagerNetworkModelsCharacters(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelCharacter>(defHolder, definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerCharacters;
}

public class ManagerNetworkModelsCapturePoints(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelCapturePoint>(defHolder, definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerCapturePoints;
}

public class ManagerNetworkModelsProjectiles(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelProjectile>(defHolder, definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerProjectiles;
}

public class ManagerNetworkModelsMapObject(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelMapObject>(defHolder, definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerMapObjects;
}

/// <summary>Holds the bot models, which are not replicated.</summary>
public class ManagerModelsBots(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelBot>(defHolder, definitionIdPacker)
{
    /// <summary>
    /// Throws because bots have no section id, so this manager must not be placed among those that
    /// are asked for one.
    /// </summary>
    public override byte ManagerID => throw new NotImplementedException($"{nameof(ManagerModelsBots)} is not serialised in snapshots.");
}
