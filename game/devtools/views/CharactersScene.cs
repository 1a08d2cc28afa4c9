/*
 * Lines up three characters on the range and puts them through a fixed script: running, a jump,
 * shooting, a reload and two deaths. Build spawns the cast, then registers steps and checks whose
 * lambdas act on _all when they run. The helpers write only to the models or call the stage;
 * ViewStage turns move directions into positions. Steps lean on what earlier ones left behind,
 * such as a look direction or a dead state, so their order matters.
 */
using Client.Views;

namespace Game.DevTools;

/// <summary>A friend, an enemy and a zombie who run, jump, fire, reload and die.</summary>
sealed class CharactersScene : RangeScene
{
    readonly List<ClientLogicControllerCharacterBattle> _all = [];

    protected override void Build()
    {
        base.Build();
        _all.Add(Stage.AddCharacter("Def_Weapon_Separator", new(-1.8f, 0, 0)));
        _all.Add(Stage.AddCharacter("Def_Weapon_AK47", default, TeamNumber.Second, enemy => enemy.DefinitionSkinID.Value = "defSkin2"));
        _all.Add(Stage.AddCharacter("Def_Weapon_ZombieUndead", new(1.8f, 0, 0), TeamNumber.Second));
        // Kept out of _all, so the steps that move, reload or kill the three leave the killer
        // alone.
        var killer = Stage.AddCharacter("Def_Weapon_Hawk", new(6, 0, 20));
        var grenades = Stage.AddWeapon("Def_Weapon_Grenade_Common", killer.ID);
        Stage.Watch(new(-3.6f, 1.9f, 2.8f), new(0, 0.7f, -0.5f));

        (string Name, float Yaw)[] sides = [("forward", 0), ("right", 90), ("forward right", 45), ("forward left", -45)];
        foreach (var (name, yaw) in sides)
        {
            Step("Run " + name, () => Run(yaw), 0.5f);
            // The opposite direction for the same time brings them back to about where they
            // started.
            Step("and back", () => Run(yaw + 180), 0.5f);
        }
        Step("Stand", () => ForAll(model => model.MoveDirection.Value = default), 0.4f);
        Step("Jump", Jump, 1.3f);
        Step("Fire up", () => Fire(true, 0.6f), 0.5f);
        Step("Fire down", () => Fire(true, -0.5f), 0.5f);
        Step("Cease fire", () => Fire(false, 0));
        Step("Reload", () => SetWeapons(WeaponState.Reload), 2);
        Step("Reloaded", () => SetWeapons(WeaponState.Ready));
        Step("Die by bullet", () => Shoot(killer), 3);
        Check("They lie", () => _all.TrueForAll(one => one.ViewCharacter.PivotHead.Position.Y < 0.5f));
        Step("Respawn", () => ForAll(model => model.State.Value = StateCharacter.Live), 0.4f);
        Check("They stand", () => _all.TrueForAll(one => one.ViewCharacter.PivotHead.Position.Y > 1.3f));
        Step("Die by grenade", () => BlowUp(grenades), 3.5f);
        Step("Respawn", () => ForAll(model => model.State.Value = StateCharacter.Live));
    }

    void ForAll(Action<ModelCharacter> change) => _all.ForEach(one => change(one.Model));

    void Run(float yaw)
    {
        // SinCos returns the sine first, so yaw 0 gives (0, 1), straight ahead along Z, and yaw 90
        // gives (1, 0), to the right.
        var (x, z) = MathF.SinCos(float.DegreesToRadians(yaw));
        ForAll(model => model.MoveDirection.Value = new(new Vector2(x, z)));
    }

    void Jump()
    {
        ForAll(model => model.IsJumping.Value = true);
        // The height is a parabola: time -1 gives 0, -0.5 gives 0.75, 0 gives the top at 1, and 1
        // gives 0 again. The easing stays linear because the curve already shapes the jump. X and
        // Z are kept, as the stage may be moving them.
        World
            .Tween(this, -1, 1, 0.9f, time => ForAll(model => model.Position.Value = model.Position.Value with { Y = 1 - time * time }))
            .Ease(EaseType.Linear)
            .Then(() => ForAll(model => model.IsJumping.Value = false));
    }

    void Fire(bool isShooting, float height)
    {
        ForAll(model => model.LookDirection.Value = Vector3.Normalize(new(0, height, 1)));
        _all.ForEach(one => Stage.WeaponOf(one).IsShooting.Value = isShooting);
    }

    void SetWeapons(WeaponState state) => _all.ForEach(one => Stage.WeaponOf(one).State.Value = state);

    /// <summary>Kills the characters with hits to the body and to the head, by a weak weapon and a strong one.</summary>
    void Shoot(ClientLogicControllerCharacterBattle killer)
    {
        Stage.Kill(_all[0], Stage.AddWeapon("Def_Weapon_Separator", killer.ID), CharacterHitType.Body);
        Stage.Kill(_all[1], Stage.AddWeapon("Def_Weapon_Thompson", killer.ID), CharacterHitType.Head);
        Stage.Kill(_all[2], Stage.WeaponOf(killer), CharacterHitType.Body);
    }

    void BlowUp(ModelWeapon grenades)
    {
        // At 0.07 above the character's position it lies at the stage's resting height, so it does
        // not fall first. It is destroyed before the kills that name it as their projectile.
        var grenade = Stage.AddGrenade(_all[1].Transform.Position + new Vector3(0.6f, 0.07f, 1));
        grenade.State.Value.Value = DestroyableState.Destroyed;
        _all.ForEach(one => Stage.Kill(one, grenades, CharacterHitType.Body, grenade));
    }
}
