/*
 * Plays a scripted battle on a server with ten joined clients and measures time and allocations of
 * each phase of a server step. Run turns off the server's own updater and calls the phases itself,
 * in the order of the array; before each round of them, Act gives every fighter his input and the
 * clients take their step, both outside the measured time. After the loop it prints a table and
 * checks the totals against limits. All chance comes from one seeded generator, so the order of
 * its calls is part of the script.
 */
using System.Diagnostics;
using System.Numerics;
using EngineCore.CoroutineSystem;
using Game.Match;
using Tests.Simulation;

namespace Benchmarks.Match;

/// <summary>
/// What a step of a whole battle costs the server, phase by phase: ten players run, jump, shoot, throw and die on the first arena,
/// each behind a client of his own.
/// </summary>
static class BattleSteps
{
    const int Players = 10;
    const int Steps = 3000;

    public static void Run()
    {
        using var battle = new ServerBattle();
        var random = new Random(1);
        var fighters = Enumerable
            .Range(1, Players)
            .Select(id => battle.Join(id, id % 2 == 0 ? TeamNumber.Second : TeamNumber.First))
            .ToArray();
        // From here on the phases are called one by one.
        battle.Get<ServerUpdater>().Dispose();
        // The routines advance only when this provider is updated, which is one of the phases
        // below.
        var time = (TimeProviderManual)battle.Get<ICoroutineManager>().TimeProvider!;
        var inputs = battle.Get<ManagerControllersPlayerInputs>();
        var characters = battle.Get<ManagerControllerCharacters>();
        var history = battle.Get<ManagerWorldHistoryStates>();
        var sync = battle.Get<ManagerNetworkServerSync>();
        var ticks = battle.Get<ManagerServerGameTicks>();
        (string Name, Action Run)[] phases =
        [
            ("network", battle.Server.Tick),
            ("input", inputs.Execute),
            ("routines", time.Update),
            ("characters", characters.Execute),
            ("history", history.Execute),
            ("synchronisation", sync.Execute),
            ("ticks", ticks.Execute),
            ("engine", () => battle.World.Step(Engine.World.FixedStep)),
        ];
        // Costs and garbage share their index with the phases.
        var costs = phases.Select(_ => new List<double>()).ToArray();
        var garbage = new long[phases.Length];
        var whole = new List<double>();
        var thrown = 0;
        var deaths = 0;
        var traffic = battle.Network.FromServers;
        var sentBefore = 0L;
        battle.Get<ManagerNetworkModelsProjectiles>().Models.OnAddItem.AddSubscription((_, _) => thrown++);
        battle.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnCharacterDie.AddSubscription((_, _) => deaths++);
        // The 600 steps below zero warm the battle up. They run in full but leave no times or
        // garbage behind; grenades and deaths are counted from the first of them.
        for (var step = -600; step < Steps; step++)
        {
            // Leaves the traffic of the warm-up out of the rate.
            if (step == 0)
                sentBefore = traffic.Bytes;
            foreach (var fighter in fighters)
                Act(battle, fighter, step, random);
            battle.StepClients();
            var sum = 0.0;
            for (var i = 0; i < phases.Length; i++)
            {
                // Counts only what this thread allocates; work that a phase hands to other threads
                // would not show.
                var allocated = GC.GetAllocatedBytesForCurrentThread();
                var start = Stopwatch.GetTimestamp();
                phases[i].Run();
                var cost = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
                if (step < 0)
                    continue;
                // Read before the cost is stored, so growth of the lists falls between two
                // readings and is not charged to any phase.
                garbage[i] += GC.GetAllocatedBytesForCurrentThread() - allocated;
                costs[i].Add(cost);
                sum += cost;
            }
            if (step >= 0)
                whole.Add(sum);
        }
        Console.WriteLine($"{"", -16}{"median", 10}{"99 %", 10}{"bytes/step", 12}");
        for (var i = 0; i < phases.Length; i++)
            Print(phases[i].Name, costs[i], garbage[i]);
        // Print sorts the list it gets, and the limits below rely on that order to pick their
        // percentiles.
        Print("whole step", whole, garbage.Sum());
        Console.WriteLine($"{thrown} grenades, {deaths} deaths");
        // Of 3,000 sorted steps this takes number 1500, and the next line number 2970, both turned
        // from microseconds into milliseconds.
        Limits.AtMost("step, median", whole[whole.Count / 2] / 1000, 0.3, "ms");
        Limits.AtMost("step, 99th percentile", whole[whole.Count * 99 / 100] / 1000, 1.5, "ms");
        Limits.AtMost("garbage", (double)garbage.Sum() / Steps, 1024, "bytes a step");
        // Divides by the players as well as the seconds, so the result is the average for one
        // client.
        var bytesPerSecond = (traffic.Bytes - sentBefore) / (Players * Steps * Engine.World.FixedStep);
        Limits.AtMost("traffic to each client, without UDP headers", bytesPerSecond / 1000, 20, "KB/s");
    }

    static void Print(string name, List<double> costs, long garbage)
    {
        costs.Sort();
        Console.WriteLine(
            $"{name, -16}{costs[costs.Count / 2], 7:f1} µs{costs[costs.Count * 99 / 100], 7:f1} µs{(double)garbage / Steps, 12:f1}"
        );
    }

    static void Act(ServerBattle battle, Fighter fighter, int step, Random random)
    {
        battle.Find(fighter).Recovery();
        // About once in 30 steps a fighter picks a new direction on the ground and looks where he
        // runs.
        if (random.Next(30) == 0)
        {
            var angle = random.NextSingle() * MathF.Tau;
            fighter.Move = new(MathF.Cos(angle), MathF.Sin(angle));
            fighter.Look = new(fighter.Move.X, 0, fighter.Move.Y);
        }
        fighter.Jumps = random.Next(60) == 0;
        // Expects the fighter to have a character at this point; eyes are 1.6 m above its
        // position.
        var eye = fighter.Character!.Position.Value + new Vector3(0, 1.6f, 0);
        if (random.Next(4) == 0)
            fighter.Shoot(eye, fighter.Look, 0.0333f * fighter.State.Tick);

        // Every ten seconds each throws a grenade.
        var weapons = battle.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(fighter.Character.ID);
        // Shifts each player's cycle by 30 steps, and the 600 keeps the sum from going negative in
        // the warm-up. Player 1 reaches case 0 at step -330, player 2 at -360.
        switch ((step + fighter.PlayerID * 30 + 600) % 300)
        {
            case 0:
                // Refilled on the server's model each time, so the grenades don't run out. The
                // throw follows 25 steps after the change of weapon and the change back 5 steps
                // after that.
                weapons[2].Bullets.Value = 3;
                fighter.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = weapons[2].ID });
                break;
            case 25:
                fighter.Send(
                    NetMsgType.ClientRequestThrowGrenade,
                    new MessageClientRequestThrowGrenade { Position = eye, Direction = fighter.Look }
                );
                break;
            case 30:
                fighter.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = weapons[0].ID });
                break;
        }
    }
}
