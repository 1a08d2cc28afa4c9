/*
 * Follows grenades from the throw to the damage of their blast. The constructor overwrites the
 * definitions before any soldier is added, so the numbers expected by the tests rest on its values
 * rather than on the game's content. Tests of throwing go through a soldier's ThrowGrenade, which
 * can refuse, while tests of walls and blasts create the projectile through its controller at a
 * chosen place. Time passes in ticks through Skirmish.Run, and each test has a skirmish of its
 * own.
 */
using static Tests.Simulation.Skirmish;

namespace Tests.Simulation;

public class GrenadeTests : IDisposable
{
    /// <summary>
    /// The lifetime of 2.5 s makes 75 ticks at 30 per second; two more make sure that the grenade
    /// has exploded.
    /// </summary>
    const int Fuse = 77;

    readonly Skirmish _skirmish = new();

    public GrenadeTests()
    {
        var grenades = (DefinitionWeaponGrenadeHandThrower)_skirmish.GetWeapon(Grenades);
        grenades.ThrowPower = 15;
        grenades.Cooldown = 6;
        var grenade = (DefinitionGrenade)_skirmish.Battle.Get<IDefinitionHolder>()["Def_Consumable_Grenade"];
        ((DefinitionComponentFloat)grenade.Components["lifeTime"]).Value = 2.5f;
        ((DefinitionComponentFloat)grenade.Components["nonVisibleDamageModifier"]).Value = 0.35f;
        ((DefinitionAOEPowerSteps)grenade.Components[Constants.Components.AOE_POWER_STEPS]).PowerSteps =
        [
            new() { Radius = 2.5f, Modifier = 1 },
            new() { Radius = 5.5f, Modifier = 0.4f },
            new() { Radius = 7, Modifier = 0 },
        ];
    }

    ManagerNetworkModelsProjectiles Projectiles => _skirmish.Battle.Get<ManagerNetworkModelsProjectiles>();

    public void Dispose() => _skirmish.Dispose();

    [Fact]
    public void AGrenadeFliesExplodesAndIsGoneAfterAWhile()
    {
        var thrower = _skirmish.Add(TeamNumber.First, 0, 0, Grenades);
        _skirmish.Prepare(thrower);
        Assert.True(thrower.ThrowGrenade(new(0, 1.6f, -27), Vector3.UnitX, Vector3.Zero));
        var grenade = (ModelGrenadeProjectile)Assert.Single(Projectiles.Models).Value;
        // At 15 m/s, 15 ticks carry it at most about 7.5 m.
        _skirmish.Run(15);
        Assert.InRange(grenade.Position.Value.Value.X, 6, 8);
        // This ends at tick 75, just before the explosion, with the grenade lying on the ground.
        // Three ticks later it must be destroyed. Its model then stays in place for at least 115
        // ticks and is gone after 125.
        _skirmish.Run(Fuse - 15 - 2);
        Assert.Equal(DestroyableState.Normal, grenade.State.Value.Value);
        Assert.InRange(grenade.Position.Value.Value.Y, 0.05f, 0.5f);
        _skirmish.Run(3);
        Assert.Equal(DestroyableState.Destroyed, grenade.State.Value.Value);
        var place = grenade.Position.Value.Value;
        _skirmish.Run(115);
        Assert.Equal(place, grenade.Position.Value.Value);
        _skirmish.Run(10);
        Assert.Empty(Projectiles.Models);
    }

    [Fact]
    public void AThrowFromFarAwayComesFromTheThrower()
    {
        var thrower = _skirmish.Add(TeamNumber.First, 0, 0, Grenades);
        _skirmish.Prepare(thrower);
        // The claimed start is 47 m away from the one in the other throws, z 20 instead of -27.
        // The throw is not refused, but the grenade starts at the thrower's own pivot.
        Assert.True(thrower.ThrowGrenade(new(0, 1.6f, 20), Vector3.UnitX, Vector3.Zero));
        var grenade = (ModelGrenadeProjectile)Assert.Single(Projectiles.Models).Value;
        Assert.Equal(thrower.CharacterSceneObjectsSettings.PivotShoot.Position, grenade.Position.Value.Value);
    }

    [Fact]
    public void NoThrowIsHardEnoughForAWall()
    {
        _skirmish.AddWall(3);
        // The speeds along x rise from 10 to 67 m/s. The fastest grenade covers more than 2 m in
        // one tick, so it could skip a thin wall if only its positions after each tick were
        // tested.
        for (var i = 0; i < 20; i++)
            _skirmish
                .Battle.Get<ManagerControllerProjectiles>()
                .CreateGrenade(default, default, new(0, 1, -27), TeamNumber.First, 0)
                .Throw(new(10 + 3 * i, i * 0.2f, i * 0.1f));
        _skirmish.Run(Fuse);
        Assert.All(
            Projectiles.Models.Values,
            grenade => Assert.InRange(((ModelGrenadeProjectile)grenade).Position.Value.Value.X, -25, 2.85f)
        );
    }

    [Fact]
    public void OneThrowAtATimeAndNoMoreThanThereAre()
    {
        var thrower = _skirmish.Add(TeamNumber.First, 0, 0, Grenades);
        var weapon = (ModelWeaponGrenadeHandThrower)thrower.CurrentActiveWeapon!.Model;
        Assert.False(Throw());
        _skirmish.Prepare(thrower);
        // There are three grenades, so the last round leaves 0. The throw after the loop comes
        // when the cooldown is over and must fail for lack of grenades alone.
        for (var left = 2; left >= 0; left--)
        {
            Assert.True(Throw());
            Assert.Equal((left, 254), (weapon.Bullets.Value, weapon.Cooldown.Value));
            _skirmish.Run(90);
            // The cooldown of 6 s is 180 ticks, shown as a value that falls from 254. After 90
            // ticks half of it is left, about 127, and the 92 ticks below bring the total to 182,
            // just past its end.
            Assert.InRange(weapon.Cooldown.Value, 125, 129);
            Assert.False(Throw());
            _skirmish.Run(92);
        }
        Assert.False(Throw());

        bool Throw() => thrower.ThrowGrenade(new(0, 1.6f, -27), Vector3.UnitY, Vector3.Zero);
    }

    [Fact]
    public void ABlastHurtsByDistanceAndSight()
    {
        var thrower = _skirmish.Add(TeamNumber.First, 0, 1.5f);
        var friend = _skirmish.Add(TeamNumber.First, 0, -1.5f);
        var near = _skirmish.Add(TeamNumber.Second, 2);
        var far = _skirmish.Add(TeamNumber.Second, 5);
        var farther = _skirmish.Add(TeamNumber.Second, 9);
        var covered = _skirmish.Add(TeamNumber.Second, -1.8f);
        var dead = _skirmish.Add(TeamNumber.Second, 1);
        _skirmish.AddWall(-1);
        dead.Kill();
        // A full blast takes 100, which would kill a soldier with the usual health, so these three
        // get 200 to make the exact loss visible.
        foreach (var enemy in (ControllerCharacter[])[near, far, covered])
            enemy.Model.Health = 200;

        _skirmish.Battle.Get<ManagerControllerProjectiles>().CreateGrenade(thrower.ID, default, new(0, 0.1f, -27), TeamNumber.First, 100);
        _skirmish.Run(Fuse);

        // The damage is full up to 2.5 m and two fifths at 5 m. Behind cover it is a third of that.
        Assert.Equal((100, 160, 100, 165), (near.Health(), far.Health(), farther.Health(), covered.Health()));
        // The friend stands as close as the thrower but loses nothing, while the thrower pays 35
        // for his own grenade.
        Assert.Equal((100, 65), (friend.Health(), thrower.Health()));
        Assert.Equal(StateCharacter.Die, dead.Model.State.Value);
    }

    /// <summary>
    /// The covered soldier is 4 m away, inside the first step of 6 m but outside the last one of 1
    /// m. If the last step set the reach, he would keep his 100; with the largest he loses 100 *
    /// 0.35 = 35. The thrower at 9 m is out of reach either way.
    /// </summary>
    [Fact]
    public void ABlastReachesBehindCoverAsFarAsItsLargestStepWhereverThatIsListed()
    {
        var grenade = (DefinitionGrenade)_skirmish.Battle.Get<IDefinitionHolder>()["Def_Consumable_Grenade"];
        ((DefinitionAOEPowerSteps)grenade.Components[Constants.Components.AOE_POWER_STEPS]).PowerSteps =
        [
            new() { Radius = 6, Modifier = 1 },
            new() { Radius = 1, Modifier = 1 },
        ];
        var thrower = _skirmish.Add(TeamNumber.First, 9);
        var covered = _skirmish.Add(TeamNumber.Second, -4);
        _skirmish.AddWall(-1);

        _skirmish.Battle.Get<ManagerControllerProjectiles>().CreateGrenade(thrower.ID, default, new(0, 0.1f, -27), TeamNumber.First, 100);
        _skirmish.Run(Fuse);

        Assert.Equal((65, 100), (covered.Health(), thrower.Health()));
    }
}
