/*
 * Plays a whole match with ten headless clients through a relay that delays and drops packets,
 * then compares the results that the clients hold. Run sets up the relay and the clients and polls
 * until all have a completed result. In that loop it ticks the relay, and about three times a
 * second lets Decide steer each player. Describe turns a result into text, so that equal results
 * become equal strings.
 */
using System.Numerics;
using ApplicationSystems.DataModels;
using Core.ErrorHandling;
using Game.Match;
using Tests.Net;

namespace Benchmarks.Drills;

/// <summary>Ten headless clients fight a whole match on a real game server, over lines that take 200 ms and lose 10 % in each direction.</summary>
static class BadLines
{
    const double LongestMatchSeconds = 420;

    /// <summary>About a person's reaction time.</summary>
    const double SecondsBetweenDecisions = 0.3;

    public static void Run(Site site)
    {
        site.Open();
        var accounts = site.GetExtras(Site.PlayersOfMatch).ConvertAll(extra => extra.Client);
        var (match, gameServer) = site.Invite(accounts, site.World);

        // The delay and its jitter come to about 200 ms one way, so an answer takes about 400 ms.
        var network = new LossyNetwork(site.World.Clock)
        {
            Delay = 0.19,
            Jitter = 0.02,
            Loss = 0.1,
        };
        using var relay = new LossyRelay(network, match.port);
        var players = accounts.ConvertAll(account => new HeadlessClient(
            site.World,
            match,
            new ModelPlayerState { playerId = account.AccountId },
            network.CreateSocket
        ));
        players.ForEach(player => player.Get<ErrorHandler>().OnErrorProcessStarted += (_, args) => site.Process(args.Exception));
        var results = players.ConvertAll(player => player.Get<ManagerNetworkModelMatchResult>());
        var nextDecision = 0.0;
        var seconds = site.Until(
            () =>
            {
                // The relay is ticked at each check, far more often than the players decide, so
                // that it adds little delay of its own.
                relay.Tick();
                if (site.Now > nextDecision)
                {
                    nextDecision = site.Now + SecondsBetweenDecisions;
                    players.ForEach(Decide);
                }
                return results.TrueForAll(result => result.MatchIsCompleted.Value);
            },
            "a result on all clients",
            LongestMatchSeconds
        );

        var versions = results.Select(Describe).Distinct().ToList();
        var rows = results[0].Players.Values.ToList();
        site.Expect(
            "all ten clients have the same result",
            versions.Count == 1,
            $"{versions.Count} version after {seconds:0} s of {match.matchType}: {versions[0]}"
        );
        // Bots are left out of the condition, so a bot's damage cannot stand in for a person who
        // did nothing.
        site.Expect(
            "all ten fought",
            rows.Count(row => !row.IsBot && row.DealDamages > 0) == Site.PlayersOfMatch,
            $"{rows.Count(row => row.DealDamages > 0)} dealt damage, with {rows.Sum(row => row.FragCount)} kills"
        );
        site.Note($"{gameServer.Count("HandleLostConnect")} connections were lost on the way");
        players.ForEach(player => player.Dispose());
    }

    /// <summary>Fires at an enemy in sight with an unsteady aim while dodging; else runs towards the nearest one, with detours and jumps.</summary>
    public static void Decide(HeadlessClient player)
    {
        if (!player.Get<ClientLogicNetwork>().IsConnected)
            return;
        if (!player.IsPlaying)
        {
            // The request is repeated at each decision until the player is playing, so one that
            // comes to nothing is followed by another.
            if (player.Character is null)
                player.Input.SendStartBattle();
            else
                player.Input.SendRespawnRequest();
            return;
        }
        var random = Random.Shared;
        var inSight = player.FindEnemy();
        var enemy =
            inSight
            ?? player
                .Others.Where(other => other.Model.Team.Value != player.Character!.Team.Value)
                .MinBy(other => Vector3.Distance(other.Position, player.Position));
        // Set before the return below, so that firing also stops when no enemy is left.
        player.IsFiring = inSight is not null;
        if (enemy is null)
            return;
        // Each axis is off by up to 0.5. At a distance of 10, half a unit sideways turns the aim
        // by about 3 degrees.
        var shake = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) - new Vector3(0.5f);
        player.Look = Vector3.Normalize(enemy.Chest + shake - player.Eye);
        if (random.Next(4) == 0)
        {
            // The detour is up to 0.65 π, or 117 degrees, to either side of the view, so some
            // moves lead away from the enemy.
            var angle = MathF.Atan2(player.Look.Z, player.Look.X) + (random.NextSingle() - 0.5f) * 1.3f * MathF.PI;
            player.Move(new(MathF.Cos(angle), MathF.Sin(angle)));
        }
        if (random.Next(10) == 0)
            player.Jump();
        if (inSight is null && random.Next(20) == 0)
            player.Input.SendReload();
    }

    /// <summary>
    /// Rows are sorted by key, because the order in which a client received the players must not
    /// make equal results look different.
    /// </summary>
    static string Describe(ManagerNetworkModelMatchResult result) =>
        $"{(result.IsDraw ? "a draw" : $"{result.WinnerTeam} wins")}; place:kills/deaths/damage/rating "
        + string.Join(
            ' ',
            result
                .Players.OrderBy(pair => pair.Key)
                .Select(pair => pair.Value)
                .Select(row => $"{row.Place}:{row.FragCount}/{row.DeadCount}/{row.DealDamages}/{row.PostCombatReward.RewardMMR}")
        );
}
