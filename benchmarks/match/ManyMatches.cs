/*
 * Runs a hundred short team fights in one ServerBattle and compares the managed memory at the end
 * with that after the tenth. Run ends the previous battle, begins the next and leaves the fight to
 * Play, which steps until the room is completed. In Play, Act feeds inputs straight into the
 * server's input processors, so no client or network takes part.
 */
using System.Diagnostics;
using System.Numerics;
using ApplicationSystems;
using Engine;
using Game.Core;
using Game.Match;
using Tests.Simulation;

namespace Benchmarks.Match;

/// <summary>
/// Looks for memory leaks over a hundred matches in one process. In each, ten players without clients run at each other and fire for
/// half a minute.
/// </summary>
static class ManyMatches
{
    const int Matches = 100;
    const int Players = 10;

    public static void Run()
    {
        using var battle = new ServerBattle(1, new() { matchType = Constants.Matches.TEAM_FIGHT });
        var watch = Stopwatch.StartNew();
        var kills = 0;
        var memoryAfterTen = 0L;
        for (var match = 1; match <= Matches; match++)
        {
            // Ends the previous battle in the first round too, where it is the one that
            // ServerBattle was created with.
            battle.EndBattle();
            battle.BeginBattle(rules => ((DefinitionMatchTeamFight)rules["matchTeamFight"]).matchTimeSeconds = 30);
            // The match starts only when the navigation is baked, so that work doesn't run into
            // the fight.
            battle.Get<ManagerNavigation>().Baking.Wait();
            battle.Battle.Start();
            kills += Play(battle);
            // Reports kept from match to match would count as growth.
            battle.Reports.Clear();
            if (match % 10 != 0)
                continue;
            // Objects with finalizers need a second collection before their memory is free;
            // GetTotalMemory(true) brings it.
            GC.Collect();
            GC.WaitForPendingFinalizers();
            Console.WriteLine(
                $"{match, 4} matches {GC.GetTotalMemory(true) / 1024, 8} KB {kills, 6} kills {watch.Elapsed.TotalSeconds, 8:f1} s"
            );
            // What the first ten matches leave behind belongs to the base and isn't counted as
            // growth.
            if (match == 10)
                memoryAfterTen = GC.GetTotalMemory(true);
        }
        // From 50 MB to 55 MB is a growth of 10 %, which is just allowed.
        Limits.AtMost("memory growth after the tenth match", 100.0 * GC.GetTotalMemory(true) / memoryAfterTen - 100, 10, "%");
    }

    static int Play(ServerBattle battle)
    {
        var random = new Random(1);
        var input = new MessageInputClientState();
        // Odd IDs go to the first team and even ones to the second, five players each. A player's
        // character has the index ID - 1, which Act relies on.
        var characters = Enumerable
            .Range(1, Players)
            .Select(id => battle.AddPlayer(id, id % 2 == 0 ? TeamNumber.Second : TeamNumber.First))
            .ToArray();
        for (var step = 0; !battle.Battle.RoomCompleted.Value; step++)
        {
            // With ten players exactly one acts in a step: index 0 in step 0, index 9 in step 1.
            // Each thus acts once in ten steps.
            for (var i = 0; i < characters.Length; i++)
                if ((step + i) % 10 == 0)
                    Act(battle, i + 1, characters, input, random);
            battle.Step();
        }
        return battle.Get<ManagerGameStatistic>().CharactersFrags.Values.Sum(frags => frags);
    }

    /// <summary>Goes for the nearest enemy, more or less, and fires at him.</summary>
    static void Act(ServerBattle battle, int playerID, ControllerCharacter[] characters, MessageInputClientState input, Random random)
    {
        var own = characters[playerID - 1];
        var processor = battle.Get<ManagerControllersPlayerInputs>().GetInputProcessor(playerID);
        // A dead player only asks to respawn, and does so again at each of his turns until he
        // lives.
        if (own.Model.State.Value == StateCharacter.Die)
        {
            processor.ReceiveRequestRespawn(new());
            return;
        }
        var enemy = characters
            .Where(other => other.Model.Team.Value != own.Model.Team.Value && other.Model.IsAlive)
            .MinBy(other => Vector3.DistanceSquared(other.Model.Position.Value, own.Model.Position.Value));
        if (enemy is null)
            return;
        var way = Vectors.Normalize(enemy.Model.Position.Value - own.Model.Position.Value);
        // Adds up to one length of the sideways direction, so the path strays by up to 45 degrees:
        // the way (0, 1) with 1 aside becomes (1, 1).
        var aside = random.NextSingle() * 2 - 1;
        // The message is shared by the players, so the inputs of the previous one must go first.
        input.Inputs.Clear();
        // Ten inputs last until the player's next turn, ten steps later.
        for (var tick = 0; tick < 10; tick++)
            input.Inputs.Add(new(new ExactNormalizedVector2(new Vector2(way.X + aside * way.Z, way.Z - aside * way.X)), false));
        input.StateID = new((ushort)(battle.Get<ManagerServerGameTicks>().Tick + 10));
        input.LookDirection = way;
        processor.ReceiveInput(input);
        processor.ReceiveInputLookAt(way);
        processor.ReceiveShooting(
            new()
            {
                IsShooting = true,
                ShootingPosition = own.CharacterSceneObjectsSettings.PivotShoot.Position,
                Direction = way,
                VisibleWorldTime = float.MaxValue,
            }
        );
    }
}
