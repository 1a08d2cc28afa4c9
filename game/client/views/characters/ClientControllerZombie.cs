using Game.Components;

namespace Client.Views;

/// <summary>A character whose weapon is its hands.</summary>
public class ClientControllerZombie : ClientLogicControllerCharacterBattle
{
    protected override void InitLogicWeaponController() =>
        ComponentContainer.GetCustomComponent<ClientComponentLogicControlZombieWeapon>()!.BindEnvironmentGetter(() => new(Model));
}
