/*
 * Guards against a finished battle staying in memory because a shot or ray still refers to its
 * level. The test keeps only a weak reference to the ground's collider, replaces the battle with a
 * new one and then collects garbage until the reference dies or a minute has passed.
 */
using System.Runtime.CompilerServices;

namespace Tests.Simulation;

public class BattleMemoryTests
{
    [Fact]
    public void RaysThatHitALevelDoNotKeepItInMemoryAfterTheBattle()
    {
        using var skirmish = new Skirmish();
        var level = ShootAtTheGround(skirmish);

        skirmish.Battle.EndBattle();
        skirmish.Battle.BeginBattle(null);
        skirmish.Run(2);

        // The thread that baked the navigation mesh may take a moment to exit.
        Assert.True(SpinWait.SpinUntil(IsCollected, TimeSpan.FromSeconds(60)));

        bool IsCollected()
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            return !level.IsAlive;
        }
    }

    /// <summary>
    /// Without NoInlining, the shooter and the ray's hit could live on in the test's own stack
    /// frame and keep the level reachable, so the test would fail for no reason.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference ShootAtTheGround(Skirmish skirmish)
    {
        var shooter = skirmish.Add(TeamNumber.First, 0, 0, Skirmish.Sniper);
        skirmish.Prepare(shooter);
        var eye = shooter.CharacterSceneObjectsSettings.PivotShoot.Position;
        var bullets = shooter.CurrentActiveWeapon!.Model.Bullets.Value;
        shooter.Shooting(eye, -Vector3.UnitY, float.MaxValue);
        Assert.Equal(bullets - 1, shooter.CurrentActiveWeapon.Model.Bullets.Value);
        Assert.True(
            skirmish.Battle.World.Physics.CastRayNearest(eye, -Vector3.UnitY, 5, Layers.Of(PhysicsLayers.ServerLevel), out var ground)
        );
        return new(ground.Collider);
    }
}
