namespace Client.Views;

/// <summary>One thing that the weapon of a character does.</summary>
public abstract class ComponentViewWeaponBase : WeaponComponentBase
{
    public ViewWeapon Weapon { get; private set; } = null!;

    public ClientLogicControllerCharacterBattle Character => Weapon.Character;

    public void Init(ViewWeapon weapon)
    {
        Weapon = weapon;
        CustomInit();
    }
}
