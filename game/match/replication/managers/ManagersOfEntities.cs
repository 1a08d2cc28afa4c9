/*
 * Keeps the networked models of a battle apart by kind: each class here closes
 * AbstractManagerNetworkModels over one model type and answers with its own ManagerID byte. The
 * weapon and role managers also search Models by owner, walking through the whole collection on
 * each call. The bot manager has no number, and reading its ManagerID throws.
 */
using ApplicationSystems;
using Game.Definitions;

namespace Game.Match;

public class ManagerNetworkModelsCharacters(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelCharacter>(defHolder, definitionIdPacker)
{
    /// <summary>
    /// The cast keeps the low eight bits only, so the enumeration's values have to stay at 255 or
    /// below to remain distinct.
    /// </summary>
    public override byte ManagerID => (byte)NetworkManagersID.ManagerCharacters;
}

public class ManagerNetworkModelsWeapons(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelWeapon>(defHolder, definitionIdPacker)
{
    /// <summary>
    /// Handed out by GetWeaponsForOwner itself, not as a copy. After a call for one owner and then
    /// another, both callers hold the second owner's weapons, and a call made while the result is
    /// being enumerated breaks that enumeration.
    /// </summary>
    readonly List<ModelWeapon> _cachedWeaponsList = [];

    public override byte ManagerID => (byte)NetworkManagersID.ManagerWeapons;

    /// <summary>One list, refilled by each call: copy it before keeping or sorting it.</summary>
    public List<ModelWeapon> GetWeaponsForOwner(ID ownerID)
    {
        _cachedWeaponsList.Clear();
        foreach (var (_, weapon) in Models)
            if (weapon.CharacterOwnerId.Value == ownerID)
                _cachedWeaponsList.Add(weapon);
        // An owner without weapons gets an empty list, not null.
        return _cachedWeaponsList;
    }

    /// <summary>Nobody fires any more.</summary>
    public void MatchCompleted()
    {
        foreach (var (_, weapon) in Models)
            weapon.IsShooting.Value = false;
    }
}

public class ManagerNetworkModelsRoles(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelRole>(defHolder, definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerRole;

    /// <summary>
    /// Returns the first match in the order of Models, or null when no role belongs to the player.
    /// </summary>
    public ModelRole? GetRoleModelByPlayerID(int playerID)
    {
        foreach (var (_, role) in Models)
            if (role.OwnerPlayerID == playerID)
                return role;
        return null;
    }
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

/// <summary>Has no place in snapshots.</summary>
public class ManagerModelsBots(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelBot>(defHolder, definitionIdPacker)
{
    public override byte ManagerID => throw new NotImplementedException($"{nameof(ManagerModelsBots)} has no place in snapshots.");
}
