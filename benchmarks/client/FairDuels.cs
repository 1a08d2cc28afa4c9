/*
 * Measures how well the server's verdict on a shot agrees with the shooter's screen at several
 * network delays. For each delay Measure sets up a fresh battle of two, and Strafe both moves the
 * target and advances time. Each shot is judged twice: by a ray against a body placed where the
 * shooter sees the target, and by the damage the server reports.
 */
using System.Numerics;
using Engine;
using Game.Match;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>
/// How many of a hundred shots that hit on the shooter's screen hit on the server, by his delay. To be 99 everywhere. The target
/// strafes at full speed and turns when it likes; the shots go to its middle and to its edges, some past it.
/// </summary>
static class FairDuels
{
    const int Shots = 1000;

    public static void Run()
    {
        Console.WriteLine("one way   shown   confirmed   undeserved");
        foreach (var delay in new[] { 0, 0.05, 0.1, 0.15, 0.2 })
            Measure(delay);
    }

    /// <summary>
    /// Takes the one-way delay in seconds; jitter and loss stay the same, so rows differ by delay.
    /// </summary>
    static void Measure(double delay)
    {
        using var battle = new PlayedBattle();
        var (shooter, target) = (battle.Join(1, TeamNumber.First), battle.Join(2, TeamNumber.Second));
        var network = battle.Server.Network;
        (network.Delay, network.Jitter, network.Loss) = (delay, 0.03, 0.1);
        var random = new Random(1);
        var truth = battle.Find(target);
        battle.Find(shooter).Move(new(-12, 0, 0));
        truth.Move(new(4, 0, 0));
        var weapon = shooter.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(shooter.Character!.ID)[1];
        shooter.Input.SendWeaponChange(weapon.ID);
        shooter.Input.SendIsAim(true);
        var hits = 0;
        // Raised on the server while the battle steps; the loop clears the count before each shot.
        battle.Server.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnCharacterTakeDamage.AddSubscription((_, _) => hits++);

        // What the shooter's screen would show.
        var seen = shooter.Others.Single();
        var shown = battle.World.Create("Shown");
        SoldierBody.Furnish(shown);
        var found = new RayHit[4];
        var (shownHits, confirmed, undeserved) = (0, 0, 0);
        // Gives the placement, the weapon change and the aiming time to get through before the
        // first shot.
        Strafe(3);
        for (var shot = 0; shot < Shots; shot++)
        {
            // Refilled for each shot, so that neither an empty magazine nor a dead target passes
            // for a miss.
            battle.Server.Get<ManagerNetworkModelsWeapons>().Models[weapon.ID].Bullets.Value = 5;
            truth.Model.Attributes.HealthCurrentAttribute.Value.Value = 100;
            hits = 0;
            shown.Transform.Position = seen.Position;
            // The target strafes along Z, so the offset of up to half a unit there moves the aim
            // from its middle to its sides.
            var aim = seen.Position + new Vector3(0, 1, random.NextSingle() - 0.5f);
            var direction = Vector3.Normalize(aim - shooter.Eye);
            var isShown = battle.World.Physics.CastRay(shooter.Eye, direction, 100, Layers.Of(PhysicsLayers.ServerHitBoxes), found) > 0;
            shooter.Look = direction;
            shooter.Input.SendShootingFastReliable(shooter.Eye, direction, shooter.Get<ManagerInterpolation>().WorldTimeVisible);
            // The wait outlasts the trip there and back, 0.4 s at the longest delay, so damage is
            // counted for the right shot. Its random part varies where in the strafe the next one
            // falls.
            Strafe(1.3 + random.NextDouble() * 0.3);
            shownHits += isShown ? 1 : 0;
            confirmed += isShown && hits > 0 ? 1 : 0;
            undeserved += !isShown && hits > 0 ? 1 : 0;
        }
        // Confirmed is a share of the shown hits, undeserved of all shots: 792 of 800 shown gives
        // 99 %, 5 undeserved of 1000 gives 0.5 %.
        Console.WriteLine($"{delay * 1000,4} ms {shownHits,8} {(double)confirmed / shownHits,11:p1} {(double)undeserved / Shots,12:p1}");

        void Strafe(double seconds)
        {
            for (var end = battle.Server.Clock.Now + seconds; battle.Server.Clock.Now < end; battle.Step())
            {
                var place = target.Position.Z;
                // The target is sent towards the centre line once it is more than 2 away, or by a
                // chance of 1 in 15 a step.
                if (MathF.Abs(place) > 2 || random.Next(15) == 0)
                    target.Move(new(0, place > 0 ? -1 : 1));
            }
        }
    }
}
