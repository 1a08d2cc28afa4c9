/*
 * Plays out shots on the server and checks bullets, weapon state and health. Most tests add
 * characters to a `Skirmish`, call `Prepare` so that the weapon may fire, then call `Shoot` and
 * let time pass. `_skirmish.Run` counts steps, while `Battle.Run` counts seconds. A sniper's hit
 * is settled inside the call of `Shoot`, but a rifle goes on firing while the battle runs. The
 * test framework makes a new instance of the class for each case, so no battle is shared and
 * changed definitions stay within one test.
 */
using static Tests.Simulation.Skirmish;

namespace Tests.Simulation;

public class WeaponTests : IDisposable
{
    /// <summary>More than any shot of these tests takes.</summary>
    const ushort ToughHealth = 10_000;

    readonly Skirmish _skirmish = new();

    public void Dispose() => _skirmish.Dispose();

    [Fact]
    public void ARifleFiresAtItsRateUntilItIsEmptyAndReloads()
    {
        var shooter = _skirmish.Add(TeamNumber.First, 0);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        target.Model.Health = ToughHealth;
        var gun = shooter.CurrentActiveWeapon!;
        var weapon = gun.Model;
        var magazine = gun.Definition.BulletsInHolder;
        // This order comes while the weapon is still being prepared, so it must hurt nobody. It is
        // given again after `Prepare`.
        Shoot(shooter, target);
        _skirmish.Run(5);
        Assert.Equal(WeaponState.Prepare, weapon.State.Value);
        Assert.Equal(ToughHealth, target.Health());

        _skirmish.Prepare(shooter);
        Shoot(shooter, target);
        _skirmish.Battle.Run(1);
        var spent = magazine - weapon.Bullets.Value;
        // One second of fire should spend about `AttackPerSeconds` bullets. The tolerance of 1.5
        // allows for where the first and last shots fall within that second.
        Assert.Equal(gun.Definition.AttackPerSeconds, spent, 1.5f);
        // The damage is multiplied first and cut to a whole number afterwards, because fractions
        // of a point carry over from shot to shot.
        Assert.Equal(ToughHealth - (int)(spent * gun.LevelWeaponInfo.Damage), target.Health());

        // Runs for as long as the remaining bullets last, plus 0.2 s. The reload has then been
        // going for about 0.2 s, so the next two checks look at it roughly 0.2 s before its end
        // and 0.3 s after it.
        _skirmish.Battle.Run(weapon.Bullets.Value / gun.Definition.AttackPerSeconds + 0.2);
        Assert.Equal(WeaponState.Reload, weapon.State.Value);
        Assert.Equal(ToughHealth - (int)(magazine * gun.LevelWeaponInfo.Damage), target.Health());
        _skirmish.Battle.Run(gun.Definition.ReloadTime - 0.4);
        Assert.Equal(WeaponState.Reload, weapon.State.Value);
        _skirmish.Battle.Run(0.5);
        // The reserve still holds `HoldersCount` full magazines although one has just been loaded,
        // and the weapon waits for a new order instead of firing on.
        Assert.Equal(
            (WeaponState.Ready, magazine, gun.Definition.HoldersCount * magazine, false),
            (weapon.State.Value, weapon.Bullets.Value, weapon.BulletsInHolder.Value, weapon.IsShooting.Value)
        );
    }

    [Fact]
    public void AnAutomaticWeaponDoesNotKeepFiringFromWhereItsOwnerWas()
    {
        var shooter = _skirmish.Add(TeamNumber.First, 0);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        var health = target.Health();
        _skirmish.Prepare(shooter);
        Shoot(shooter, target);
        // The aim stays as it was ordered, but the owner now stands 14 units to the side. Bullets
        // that start from his present place miss the target, while bullets from the old place
        // would hit it.
        shooter.Move(shooter.Model.Position.Value + new Vector3(0, 0, 14));
        _skirmish.Run(20);
        // Shows that the weapon did fire. Without this check, a weapon that stayed silent would
        // also leave the target unhurt.
        Assert.True(shooter.CurrentActiveWeapon!.Model.Bullets.Value < shooter.CurrentActiveWeapon.Definition.BulletsInHolder);
        Assert.Equal(health, target.Health());
    }

    [Fact]
    public void AWeaponThatIsPutAwayStopsFiring()
    {
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, Rifle, Sniper);
        var rifle = shooter.CurrentActiveWeapon!.Model;
        var full = rifle.Bullets.Value;
        _skirmish.Prepare(shooter);
        Shoot(shooter, _skirmish.Add(TeamNumber.Second, 10));
        _skirmish.Run(10);
        shooter.ChangeWeapon(_skirmish.Battle.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(shooter.ID)[1].ID);
        var bullets = rifle.Bullets.Value;
        _skirmish.Run(20);
        // The rifle must have fired, yet must not be empty. Otherwise it could have stopped for
        // lack of bullets and not because it was put away.
        Assert.InRange(bullets, 1, full - 1);
        Assert.Equal((bullets, false), (rifle.Bullets.Value, rifle.IsShooting.Value));
    }

    [Fact]
    public void AShotCostsItsBulletEvenIfADamageListenerThrows()
    {
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, Sniper);
        var target = _skirmish.Add(TeamNumber.Second, 5);
        _skirmish.Prepare(shooter);
        var weapon = shooter.CurrentActiveWeapon!.Model;
        var bullets = weapon.Bullets.Value;
        // The listener runs when the hit lowers the health, so its exception breaks off the shot
        // in the middle of dealing damage.
        target.Model.Attributes.HealthCurrentAttribute.Value.OnValueChanged.AddSubscription(
            (_, _) => throw new InvalidOperationException()
        );
        Assert.ThrowsAny<Exception>(() => Shoot(shooter, target));
        // The bullet is gone even though the call ended in an exception, so a shot that fails this
        // way can't be repeated for free.
        Assert.Equal(bullets - 1, weapon.Bullets.Value);
    }

    [Fact]
    public void AShotEndsAtTheFirstEnemyOrWall()
    {
        // All stand in one line: a friend at 2, a dead enemy at 3, a living enemy at 5 and another
        // at 7. The shot has to pass the first two and stop at the third.
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, Sniper);
        var friend = _skirmish.Add(TeamNumber.First, 2);
        var dead = _skirmish.Add(TeamNumber.Second, 3);
        var enemy = _skirmish.Add(TeamNumber.Second, 5);
        var behind = _skirmish.Add(TeamNumber.Second, 7);
        dead.Kill();
        foreach (var character in (ControllerCharacter[])[friend, enemy, behind])
            character.Model.Health = ToughHealth;
        _skirmish.Prepare(shooter);
        var gun = shooter.CurrentActiveWeapon!;

        Shoot(shooter, enemy);
        var left = ToughHealth - (int)gun.LevelWeaponInfo.Damage;
        Assert.Equal((ToughHealth, left, ToughHealth), (friend.Health(), enemy.Health(), behind.Health()));

        _skirmish.AddWall(4);
        // Waits one shot interval, as the weapon would refuse the second shot if it came sooner.
        _skirmish.Battle.Run(1 / gun.Definition.AttackPerSeconds);
        Shoot(shooter, enemy);
        // Two bullets are gone, so the second shot was really fired and the wall at 4 stopped it.
        // The health alone couldn't tell this from a refused shot.
        Assert.Equal(gun.Definition.BulletsInHolder - 2, gun.Model.Bullets.Value);
        Assert.Equal(left, enemy.Health());
    }

    [Fact]
    public void NobodyFiresFasterThanHisWeapon()
    {
        // The definition is changed before the shooter is added, so that his weapon starts with
        // the magazine of five.
        var definition = _skirmish.GetWeapon(Sniper);
        definition.AttackPerSeconds = 0.9f;
        definition.BulletsInHolder = 5;
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, Sniper);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        var weapon = shooter.CurrentActiveWeapon!.Model;
        _skirmish.Prepare(shooter);
        // No time passes between these five calls, so one shot is fired and the other four are
        // refused without costing a bullet.
        for (var i = 0; i < 5; i++)
            Shoot(shooter, target);
        Assert.Equal(4, weapon.Bullets.Value);
        // A shot is allowed every 1.11 s. The first message may have arrived late, so the second shot may come 0.3 s early, but not the
        // third.
        foreach (var (steps, bullets) in new[] { (23, 4), (2, 3), (32, 3), (2, 2) })
        {
            // With steps of 1/30 s, 23 steps are 0.77 s and 25 are 0.83 s, on either side of 1.11
            // - 0.3 = 0.81 s. The third shot is refused 32 steps after the second and allowed
            // after 34, which is 1.07 s and 1.13 s. The refused shots in between don't put off the
            // next one.
            _skirmish.Run(steps);
            Shoot(shooter, target);
            Assert.Equal(bullets, weapon.Bullets.Value);
        }
    }

    /// <summary>
    /// The target was in the open for a moment only, that many seconds ago. With a delay of 0.3 s each way, the newest snapshot that the
    /// shooter has acknowledged is 0.6 s old. A shooter who is silent for the last second acknowledges nothing in it.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0.25f, true)]
    [InlineData(0, false, 0.8f, false)]
    [InlineData(0.3, false, 0.8f, true)]
    [InlineData(0.3, false, 0.2f, false)]
    [InlineData(0, true, 0.5f, true)]
    [InlineData(0, true, 1, false)]
    public void AShotCountsOnlyAtATimeThatItsPlayerCanHaveSeen(double delay, bool isSilent, float age, bool hits)
    {
        // The players have to join through the battle's network here, because its delay and loss
        // decide which snapshots the shooter has acknowledged.
        using var battle = new ServerBattle();
        var shooter = battle.Find(battle.Join(1, TeamNumber.First));
        var target = battle.Find(battle.Join(2, TeamNumber.Second));
        var health = target.Model.Health;
        battle.Network.Delay = delay;
        shooter.Move(new(-1, 0, -26));
        shooter.ChangeWeapon(battle.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(shooter.ID)[1].ID);
        Vector3 cover = new(4, 0, -30);
        Vector3 open = new(4, 0, -26);
        // `left` is the time that remains until the shot. The target stands in the open while
        // `left` is within 0.08 s of `age`, for about 0.16 s in all, and in cover before and after
        // that.
        for (var left = 2f; left > 0; left -= World.FixedDeltaTime)
        {
            target.Move(MathF.Abs(left - age) < 0.08f ? open : cover);
            // For a silent shooter everything is lost during the last second, so his latest
            // acknowledgement stays about a second old.
            battle.Network.Loss = isSilent && left < 1 ? 1 : 0;
            battle.Step();
        }
        var eye = shooter.CharacterSceneObjectsSettings.PivotShoot.Position;
        var now = battle.Get<ManagerWorldHistoryStates>().CurrentWorldTime;
        // The shot is handed straight to the server's weapon with the time the shooter claims to
        // have seen. It aims one unit above the open place, so it can hit only if the target is
        // judged at the time when it stood there. With the delay, a claim of 0.2 s is newer than
        // anything he can have seen and misses, while 0.8 s hits. Silence doesn't stretch the
        // limit without end: 0.5 s still hits, but 1 s misses.
        shooter.CurrentActiveWeapon!.Shooting(eye, Vector3.Normalize(open + Vector3.UnitY - eye), 0, now - age, TeamNumber.First);
        Assert.Equal(hits, target.Model.Health < health);
    }

    [Fact]
    public void AShotThatFailsLeavesNobodyInThePast()
    {
        // The faulty selector has to be in the definition before the shooter is added with this
        // weapon.
        _skirmish.Battle.Definitions.AddOrReplaceDefinition(
            new DefinitionWeaponSlowShooting { definitionId = Sniper, Selector = { processors = [new Fault()] } }
        );
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, Sniper);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        _skirmish.Prepare(shooter);
        // Gives the target a present place that differs from its past. If it had stood still, the
        // last check would hold even for a world left in the past.
        target.Move(new(5, 0, -27));
        var now = target.MovableComponent.Position;
        // The time 0 asks for the distant past, so the selector throws while the characters are
        // rolled back.
        Assert.Throws<NotSupportedException>(() => shooter.Shooting(default, Vector3.UnitX, 0));
        Assert.Equal(now, target.MovableComponent.Position);
    }

    /// <summary>A listener that fails after a hit must not stop the weapon or the grenade.</summary>
    [Fact]
    public void WhatFailsAfterAHitEndsNeitherWeaponNorGrenade()
    {
        var shooter = _skirmish.Add(TeamNumber.First, 0);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        target.Model.Health = ToughHealth;
        _skirmish.Prepare(shooter);
        var hits = 0;
        _skirmish
            .Battle.Get<ManagerNetworkModelGlobalGameData>()
            .BattleEvents.OnCharacterTakeDamage.AddSubscription(
                (_, _) =>
                {
                    // Only the first two hits fail: the grenade's hit and the first one of the
                    // rifle. Later hits pass, so they add no errors.
                    if (++hits <= 2)
                        throw new NotSupportedException();
                }
            );
        _skirmish.Battle.Get<ManagerControllerProjectiles>().CreateGrenade(shooter.ID, default, new(10, 0.1f, -27), TeamNumber.First, 10);
        _skirmish.Run(400);
        // The grenade has to be gone although the listener threw at its hit. A projectile left in
        // the list would show that the failure cut its removal short.
        Assert.Empty(_skirmish.Battle.Get<ManagerNetworkModelsProjectiles>().Models);

        Shoot(shooter, target);
        _skirmish.Run(15);
        // At least two bullets means that the rifle fired again after the hit whose listener
        // threw.
        Assert.InRange(shooter.CurrentActiveWeapon!.Definition.BulletsInHolder - shooter.CurrentActiveWeapon.Model.Bullets.Value, 2, 10);
        Assert.Equal(2, _skirmish.Battle.Errors.Count);
        _skirmish.Battle.Errors.Clear();
    }

    [Theory]
    [InlineData(Rifle, CharacterHitType.Body)]
    [InlineData(Rifle, CharacterHitType.Head)]
    [InlineData(Sniper, CharacterHitType.Body)]
    [InlineData(Sniper, CharacterHitType.Head)]
    public void TheHeadCountsMore(string weapon, CharacterHitType part)
    {
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, weapon);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        target.Model.Health = ToughHealth;
        var gun = shooter.CurrentActiveWeapon!;
        _skirmish.Prepare(shooter);
        // An automatic weapon can't fire until one shot interval has passed since it was taken in hand.
        _skirmish.Battle.Run(1 / gun.Definition.AttackPerSeconds);
        Shoot(shooter, target, part);
        // One step is enough for one bullet of the rifle and too short for a second, so the loss
        // of health is that of a single shot.
        _skirmish.Run(1);
        var damage = gun.LevelWeaponInfo.Damage * (part == CharacterHitType.Head ? gun.Definition.HeadDamageModifier : 1);
        Assert.Equal(ToughHealth - (int)damage, target.Health());
    }

    [Fact]
    public void PartsOfAPointAddUp()
    {
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, Sniper);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        target.Model.Health = ToughHealth;
        var gun = shooter.CurrentActiveWeapon!;
        // Three hits add up to 10.5, 21 and 31.5, and the health falls by the whole part of each
        // sum: 10, 21 and 31. Cutting each hit on its own would give 10, 20 and 30.
        gun.LevelWeaponInfo.Damage = 10.5f;
        _skirmish.Prepare(shooter);
        foreach (var damage in new[] { 10, 21, 31 })
        {
            Shoot(shooter, target);
            Assert.Equal(ToughHealth - damage, target.Health());
            _skirmish.Battle.Run(1 / gun.Definition.AttackPerSeconds);
        }
    }

    [Fact]
    public void ASplitterGathersPowerWhileAiming()
    {
        var definition = (DefinitionWeaponSplitter)_skirmish.GetWeapon(Splitter);
        // Charging for 0.8 s is half of 1.6 s, which completes one of the three steps and so adds
        // a third of the range between `least` and `most`.
        definition.TimeReachMaxPower = 1.6f;
        definition.PowerSteps = 3;
        var shooter = _skirmish.Add(TeamNumber.First, 0, 0, Splitter);
        var target = _skirmish.Add(TeamNumber.Second, 10);
        target.Model.Health = ToughHealth;
        var most = shooter.CurrentActiveWeapon!.LevelWeaponInfo.Damage;
        var least = most * definition.LowPowerModifier;
        _skirmish.Prepare(shooter);

        shooter.SetIsAim(true);
        _skirmish.Battle.Run(2);
        // Two seconds are more than the full 1.6 s, and the power stays at its most. The tolerance
        // of one point is needed because health is counted in whole points.
        Assert.Equal(most, Shoot(), 1f);
        _skirmish.Battle.Run(0.8);
        // The shot before this one used up the charge, and it grows again from nothing although
        // the shooter has kept aiming.
        Assert.Equal(least + (most - least) / 3, Shoot(), 1f);

        _skirmish.Battle.Run(2);
        // Even one step without aiming drops a full charge, so the next shot has only the least
        // power.
        shooter.SetIsAim(false);
        _skirmish.Run(1);
        shooter.SetIsAim(true);
        Assert.Equal(least, Shoot(), 1f);

        int Shoot()
        {
            var before = target.Health();
            // The class name is needed, since the local function hides the imported `Shoot` and
            // would otherwise be meant here.
            Skirmish.Shoot(shooter, target);
            return before - target.Health();
        }
    }

    /// <summary>The charge grows in at least one step and at most a hundred, whatever the definition says.</summary>
    [Theory]
    [InlineData(0, 0.99f, 0.2f)]
    [InlineData(0, 1, 1)]
    [InlineData(3, 0.98f, 0.7333f)]
    [InlineData(3, 0.99f, 1)]
    [InlineData(500, 0.5f, 0.6f)]
    public void PowerComesInSteps(int steps, float charge, float modifier)
    {
        SplitterWeaponAccumulatedDamageLogic power = new();
        // With a `TimeReachMaxPower` of 1, the seconds given to `Tick` equal the share of the
        // charge. The modifier starts at 0.2 and the steps divide the remaining 0.8. Two of three
        // steps give 0.2 + 0.8 × 2 / 3 = 0.7333, and 500 steps count as 100, so half the charge
        // gives 0.6. Three steps are complete at 0.99 already, as if each took 0.33.
        power.SetDef(new() { PowerSteps = steps, TimeReachMaxPower = 1 });
        power.Tick(charge);
        Assert.Equal(modifier, power.DamageModifier.Value, 1e-4f);
    }

    /// <summary>
    /// Makes a shot fail at the point where its targets are chosen.
    /// </summary>
    sealed class Fault : ICharacterSelectorProcessor
    {
        public void Process(Span<RayObstacle> obstacles, in RaySelection selection) => throw new NotSupportedException();
    }
}
