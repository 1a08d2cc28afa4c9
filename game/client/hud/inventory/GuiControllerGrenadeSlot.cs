/*
 * Adds to the weapon slot what grenades need: a throw signal derived from the falling count, a
 * cooldown with ring and seconds, and a refusal when none are left. SetWeapon wires all of this to
 * the weapon model, and Tap guards the choice.
 */
namespace EngineCore.GuiSystem;

/// <summary>A slot that also shows the throw cooldown. It can't be chosen while it is empty.</summary>
public class GuiControllerGrenadeSlot : GuiControllerWeaponSlot
{
    [Inject]
    readonly ManagerGuiToast _managerGuiToast = null!;

    /// <summary>The count of grenades has dropped.</summary>
    public GameEvent<GameEventSimpleArg<ID>> OnShoot { get; } = new();

    protected override string AmmoText => $"{Weapon.Bullets.Value}";

    public override void SetWeapon(ModelWeapon weapon, DefinitionWeapon definition, DefinitionGuiViewSettings viewSettings)
    {
        // Goes first, because it sets Weapon, which AmmoText reads.
        base.SetWeapon(weapon, definition, viewSettings);
        ComponentContainer.AddClick(Keys.NotAmmoClick, ShowNoAmmo);
        var ammoCount = ComponentContainer.RegisterComponent(Keys.AmmoCount, new GuiControllerIntComponent());
        SubscribeAggregator.Follow(
            weapon.Bullets,
            count =>
            {
                // Compared before the shown count is overwritten. Going from 3 to 2 reports a
                // throw, while a refill from 2 to 5 just updates the count.
                var isThrown = count < ammoCount.Value;
                ammoCount.Value = count;
                if (isThrown)
                    OnShoot.Dispatch(this, new GameEventSimpleArg<ID>(weapon.ID));
            }
        );

        var cooldownActive = ComponentContainer.AddFlag(Keys.CooldownActive);
        var text = ComponentContainer.AddText(Keys.CooldownText);
        var fill = ComponentContainer.AddNumber(Keys.CooldownFill);
        if (weapon is not ModelWeaponGrenadeHandThrower thrower || definition is not DefinitionWeaponGrenadeHandThrower throwerDefinition)
            return;
        SubscribeAggregator.Follow(
            thrower.Cooldown,
            left =>
            {
                cooldownActive.Value = left != 0;
                // The remaining cooldown is a byte, where 255 means the full time. With 100 left
                // of a 5 second cooldown, the ring is filled to 0.39 and the text is 1.96 rounded
                // up, so 2.
                fill.Value = left / (float)byte.MaxValue;
                if (left != 0)
                    text.Text = $"{MathF.Ceiling(fill.Value * throwerDefinition.Cooldown)}";
            }
        );
    }

    /// <summary>
    /// Repeats the check for taps made in code, such as by slot number, which don't pass through
    /// the button that covers an empty slot.
    /// </summary>
    public override void Tap()
    {
        if (Weapon.Bullets.Value == 0)
            ShowNoAmmo();
        else
            base.Tap();
    }

    void ShowNoAmmo() => _managerGuiToast.ShowToastLocalizedMessage("key_not_ammo");
}
