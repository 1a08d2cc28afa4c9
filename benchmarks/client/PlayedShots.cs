using System.Numerics;
using Engine;
using Game.Match;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>
/// The percentage of hits on a player's screen that are hits on the server too, by the delay of his line. It should be at least 99 at every
/// delay. The target strafes at full speed and turns at random; the shots aim at its middle, at its edges and past it.
/// </summary>
static class PlayedShots
{
    const int Shots = 1000;

    public static void Run()
    {
        Console.WriteLine($"{"one way", -10}{"hit on the screen", 20}{"on the server too", 20}{"on the server only", 20}");
        foreach (var delay in new[] { 0, 0.05, 0.1, 0.15, 0.2 })
            Measure(delay);
    }

    static void Measure(double delay)
    {
        using var battle = new PlayedBattle();
        var sniper = battle.Join(1, TeamNumber.First);
        var target = battle.Join(2, TeamNumber.Second);
        battle.Find(sniper).Move(new(-12, 0, 0));
        battle.Find(target).Move(new(4, 0, 0));
        var rifle = sniper.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(sniper.Character!.ID)[1];
        sniper.Input.SendWeaponChange(rifle.ID);
        // Shots do not spread while he aims.
        sniper.Input.SendIsAim(true);
        battle.Server.Network.Delay = delay;
        battle.Server.Network.Jitter = 0.03;
        battle.Server.Network.Loss = 0.1;
        var hits = 0;
        battle.Server.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnCharacterTakeDamage.AddSubscription((_, _) => hits++);
        var random = new Random(1);
        Strafe(3);

        var seen = sniper.Others.Single();
        var shown = battle.World.Create("Shown");
        SoldierBody.Furnish(shown);
        var found = new RayHit[4];
        var onScreen = 0;
        var onBoth = 0;
        var onServer = 0;
        for (var shot = 0; shot < Shots; shot++)
        {
            battle.Server.Get<ManagerNetworkModelsWeapons>().Models[rifle.ID].Bullets.Value = 5;
            battle.Find(target).Model.Health = 100;
            hits = 0;
            shown.Transform.Position = seen.Position;
            sniper.Look = Vector3.Normalize(seen.Position + new Vector3(0, 1, random.NextSingle() - 0.5f) - sniper.Eye);
            var isShown = battle.World.Physics.CastRay(sniper.Eye, sniper.Look, 100, Layers.Of(PhysicsLayers.ServerHitBoxes), found) > 0;
            sniper.Input.SendShootingFastReliable(sniper.Eye, sniper.Look, sniper.Get<ManagerInterpolation>().WorldTimeVisible);
            Strafe(1.3 + random.NextDouble() * 0.3);
            onScreen += isShown ? 1 : 0;
            onBoth += isShown && hits > 0 ? 1 : 0;
            onServer += !isShown && hits > 0 ? 1 : 0;
        }
        Console.WriteLine($"{delay * 1000, 4} ms{onScreen, 20}{(double)onBoth / onScreen, 20:p1}{onServer, 20}");
        Limits.AtLeast("confirmed hits", 100.0 * onBoth / onScreen, 99, "%");

        void Strafe(double seconds)
        {
            for (var end = battle.Server.Clock.Now + seconds; battle.Server.Clock.Now < end; battle.Step())
                if (MathF.Abs(target.Position.Z) > 2 || random.Next(15) == 0)
                    target.Move(new(0, target.Position.Z > 0 ? -1 : 1));
        }
    }
}
