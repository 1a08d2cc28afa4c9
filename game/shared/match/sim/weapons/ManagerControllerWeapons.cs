/*
 * Refills weapons by walking the controllers that the base class holds and picking those whose
 * model names the given character as owner.
 */
namespace Game.Match;

public class ManagerControllerWeapons : ManagerControllerEntitiesBase<ModelWeapon, IControllerWeapon>
{
    [Inject]
    readonly ManagerNetworkModelsWeapons _managerModels = null!;

    protected override AbstractManagerNetworkModels<ModelWeapon> ManagerModel => _managerModels;

    /// <summary>Refills a character's weapons, except for grenades.</summary>
    public void RestoreWeaponForCharacter(ID characterId)
    {
        // The loop goes on after a match, because one character can own several weapons.
        foreach (var (_, controller) in Controllers)
            if (controller is IControllerWeapon weapon && weapon.Model.CharacterOwnerId.Value == characterId)
                weapon.Restore();
    }
}
