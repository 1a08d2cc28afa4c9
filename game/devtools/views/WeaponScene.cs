/*
 * Shows one weapon from the player's eyes while a second soldier with the same weapon mirrors it.
 * Build places player, twin and target, enters the first-person view and registers steps that
 * drive _hand as input would. What the hand sends arrives in Answer through the silent client,
 * which spawns thrown grenades, makes the twin fire and reports damage to the target. The
 * definition decides between gun steps and throw steps; the subclasses only name it.
 */
using App.Network;
using Client.Views;
using Core.EventSystem;
using Game.Views;
using NotEngineApplication.Network.UDP;

namespace Game.DevTools;

/// <summary>One weapon in the player's hands, and in those of a soldier beside him who does the same.</summary>
abstract class WeaponScene(string definition) : RangeScene
{
    ViewMyHand _hand = null!;
    /// <summary>
    /// The weapon now in the player's hands; TakeOut replaces it, so the steps must read the field
    /// when they run.
    /// </summary>
    ModelWeapon _weapon = null!;
    /// <summary>
    /// The soldier's weapon, not the soldier himself.
    /// </summary>
    ModelWeapon _twin = null!;
    ClientLogicControllerCharacterBattle _target = null!;
    /// <summary>
    /// Null until Answer has received a request to throw.
    /// </summary>
    ModelGrenadeProjectile? _grenade;

    protected override void Build()
    {
        base.Build();
        var player = Stage.AddCharacter(definition, default);
        _weapon = Stage.WeaponOf(player);
        _twin = Stage.WeaponOf(
            Stage.AddCharacter(definition, new(-2.2f, 0, 4), setUp: twin => twin.LookDirection.Value = new(0.6f, 0, 0.8f))
        );
        _target = Stage.AddCharacter(
            "Def_Weapon_Separator",
            new(0, 0, 14),
            TeamNumber.Second,
            enemy => enemy.LookDirection.Value = -Vector3.UnitZ
        );
        _hand = Stage.LookOutOf(player);
        Stage.Client.Sent += Answer;
        var weapon = Stage.DefinitionOf(_weapon);

        // The extra 0.2 leaves the hand time to reach its idle state before the check.
        Step("Take out", TakeOut, weapon.PrepareTime + 0.2f);
        Check("It is ready", () => _hand.CurrentStateName == ViewMyHand.IDLE_STATE);
        if (weapon is DefinitionWeaponGrenadeHandThrower)
            AddThrowSteps();
        else
            AddGunSteps(weapon);
        Step("Run", () => _hand.SetMoveForce(1), 0.7f);
        Step("Stand", () => _hand.SetMoveForce(0));
    }

    void AddGunSteps(DefinitionWeapon weapon)
    {
        Step("Fire", () => _hand.ChangeShooting(true), 0.4f);
        Check("Tracers fly", () => Stage.Get<ManagerViewProjectiles>().Projectiles.Count > 0);
        Step("Cease fire", () => _hand.ChangeShooting(false), 0.3f);
        Step("Aim", () => _hand.ChangeAim(true), 1);
        // Zoom and factor are reciprocal: a zoom of 4 should give a factor of 0.25, whose product
        // is 1. The tolerance allows for a factor that is still closing in.
        Check("The view is zoomed", () => Math.Abs(Stage.Camera.ZoomFactor * weapon.Zoom - 1) < 0.01f);
        Step("Fire aimed", () => _hand.ChangeShooting(true), 0.15f);
        // The trigger and the aim are still held from the steps before; Reload lets go of both.
        Step("Kill", () => Stage.Kill(_target, _weapon, CharacterHitType.Head), 0.25f);
        Step("Reload", () => Reload(true), weapon.ReloadTime);
        Step("Reloaded", () => Reload(false));
        // Compared exactly, so the zoom has to have returned to 1 itself and not just near it.
        Check("The view is wide again", () => Stage.Camera.ZoomFactor == 1);
    }

    void AddThrowSteps()
    {
        Step("Aim", () => _hand.ChangeAim(true), 0.6f);
        Step("Throw", () => _hand.ChangeShooting(true), 0.1f);
        Check("A grenade flies", () => _grenade is not null);
        Step("Let go", Release, 2);
        // Does nothing if no grenade was thrown.
        Step("Explode", () => _grenade?.State.Value.Value = DestroyableState.Destroyed, 1.2f);
    }

    /// <summary>Takes another weapon of the same kind in hand.</summary>
    void TakeOut()
    {
        // The hand's view model knows who holds it, so the new weapon gets the same owner.
        var owner = _hand.ViewModel.CurrentCharacter.Value;
        _weapon = Stage.AddWeapon(definition, owner.ID);
        owner.CurrentWeaponID.Value = _weapon.ID;
        _hand.ChangeWeapon(_weapon, Stage.DefinitionOf(_weapon));
        // The Kill step leaves the target dead, so a further pass through the steps would
        // otherwise start with a corpse.
        _target.Model.State.Value = StateCharacter.Live;
    }

    void Release()
    {
        _hand.ChangeShooting(false);
        _hand.ChangeAim(false);
    }

    void Reload(bool isReloading)
    {
        Release();
        // The twin reloads through its model alone, while the player's hand must also be told
        // below.
        _weapon.State.Value = _twin.State.Value = isReloading ? WeaponState.Reload : WeaponState.Ready;
        _hand.ChangeReload(isReloading);
    }

    /// <summary>Answers the player's messages as a server would.</summary>
    void Answer(SMessageBase message, Channels channel)
    {
        // The sender reuses the message, so position and direction are taken from it here and now.
        if (message is MessageClientRequestThrowGrenade thrown)
        {
            var power = ((DefinitionWeaponGrenadeHandThrower)Stage.DefinitionOf(_weapon)).ThrowPower;
            // The start velocity: direction (0, 0, 1) with power 10 and an additional force of (0,
            // 2, 0) gives (0, 2, 10).
            _grenade = Stage.AddGrenade(thrown.Position, thrown.Direction * power + thrown.AdditionalForce);
        }
        // The channel decides, not the type: whatever comes over FastReliable is one shot of the
        // twin. On other channels the shooting flag is copied, so the twin starts and stops with
        // the player.
        if (channel == Channels.FastReliable)
            _twin.OnShoot.Dispatch(this, GameEventArgs.Empty);
        else if (message is MessageInputShooting fire)
            _twin.IsShooting.Value = fire.IsShooting;
        // A message that starts shooting counts as a hit on the target, wherever the player aims.
        // Only the event is raised; the target's state stays as it is.
        if (message is MessageInputShooting { IsShooting: true })
            Stage.Events.OnCharacterTakeDamage.Dispatch(this, new() { DealerID = _weapon.CharacterOwnerId.Value, TargetID = _target.ID });
    }
}

/// <summary>
/// The name is all that a scene supplies; Build looks up the definition and picks the matching
/// steps.
/// </summary>
sealed class WeaponRifleScene() : WeaponScene("Def_Weapon_Separator");

sealed class WeaponCompactScene() : WeaponScene("Def_Weapon_Thompson");

sealed class WeaponHeavyScene() : WeaponScene("Def_Weapon_AK47");

sealed class WeaponReaperScene() : WeaponScene("Def_Weapon_Nightmare");

sealed class WeaponCarbineScene() : WeaponScene("Def_Weapon_GrandpaCarabine");

sealed class WeaponSniperScene() : WeaponScene("Def_Weapon_Hawk");

sealed class WeaponSplitterScene() : WeaponScene("Def_Weapon_Splitter");

sealed class WeaponGrenadeScene() : WeaponScene("Def_Weapon_Grenade_Common");

sealed class WeaponCanisterScene() : WeaponScene("Def_Weapon_Grenade_Rare");
