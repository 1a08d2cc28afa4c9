namespace Game.Match;

public class ManagerNetworkModelsWeapons(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelWeapon>(defHolder, definitionIdPacker)
{
    readonly List<ModelWeapon> _cachedWeaponsList = [];

    public override byte ManagerID => (byte)NetworkManagersID.ManagerWeapons;

    /// <summary>One list, refilled by each call: copy it before keeping or sorting it.</summary>
    public List<ModelWeapon> GetWeaponsForOwner(ID ownerID)
    {
        _cachedWeaponsList.Clear();
        foreach (var (_, weapon) in Models)
            if (weapon.CharacterOwnerId.Value == ownerID)
                _cachedWeaponsList.Add(weapon);
        return _cachedWeaponsList;
    }

    /// <summary>Clears the shooting flag of every weapon.</summary>
    public void MatchCompleted()
    {
        foreach (var (_, weapon) in Models)
            weapon.IsShooting.Value = false;
    }
}
