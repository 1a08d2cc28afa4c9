/*
 * Connects a battle character to its weapon component: CustomInit binds it through
 * InitLogicWeaponController, and SetIsMyCharacter passes ownership on to it.
 */
using Game.Components;

namespace Client.Views;

/// <summary>A character of a battle, with the weapon it holds.</summary>
public class ClientLogicControllerCharacterBattle : TransientClientControllerCharacter
{
    ClientComponentLogicControlWeaponCharacter? _logicControlWeaponComponent;

    public override void SetIsMyCharacter(bool isMyCharacter) => _logicControlWeaponComponent?.SetIsMyCharacter(isMyCharacter);

    protected override void CustomInit()
    {
        InitLogicWeaponController();
        base.CustomInit();
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _logicControlWeaponComponent = null;
    }

    /// <summary>
    /// The getter reads Model when it is called, not here. An override that leaves the field null,
    /// as the zombie's does, makes SetIsMyCharacter do nothing.
    /// </summary>
    protected virtual void InitLogicWeaponController()
    {
        _logicControlWeaponComponent = ComponentContainer.GetCustomComponent<ClientComponentLogicControlWeaponCharacter>()!;
        _logicControlWeaponComponent.BindEnvironmentGetter(() => new(this, Model));
    }
}
