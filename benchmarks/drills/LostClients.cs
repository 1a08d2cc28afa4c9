using System.Numerics;

namespace Benchmarks.Drills;

/// <summary>Of three players in a match, one is killed and one is frozen for a minute, while the third watches.</summary>
static class LostClients
{
    const int FrozenSeconds = 60;

    /// <summary>A bot takes over after 15 s.</summary>
    const int SecondsBeforeWatching = 20;

    /// <summary>More than this in one second is a respawn.</summary>
    const float LongestStride = 10;

    public static void Run(Site site)
    {
        site.Open();
        var watcher = site.EnterLobby("watcher");
        var killed = site.EnterLobby("killed");
        var frozen = site.EnterLobby("frozen");
        site.StartMatch(watcher, killed, frozen);
        site.Until(() => watcher.Status.Match!.Positions.Count == Site.PlayersOfMatch, "all bots");
        var walked = new[] { killed, frozen }.ToDictionary(player => player, _ => 0f);

        site.Order(watcher, "watch");
        var recoveries = watcher.Status.Recoveries;
        site.Stop(killed, "KILL");
        frozen.Process.Signal("STOP");
        site.Wait(SecondsBeforeWatching);
        for (var second = SecondsBeforeWatching; second < FrozenSeconds; second++)
        {
            var before = watcher.Status.Match!;
            site.Wait(1);
            foreach (var player in walked.Keys)
            {
                var character = player.Status.Match!.OwnCharacter!.Value;
                var stride = Vector2.Distance(new(before.Positions[character]), new(watcher.Status.Match!.Positions[character]));
                walked[player] += stride < LongestStride ? stride : 0;
            }
        }
        foreach (var (player, metres) in walked)
            site.Expect($"a bot takes over from the {player.Name} player", metres > 20, $"the character walked {metres:0} m");

        var snapshots = frozen.Status.Match!.Snapshots;
        frozen.Process.Signal("CONT");
        var seconds = site.Until(
            () => frozen.Status.Dialog is not null || frozen.Status.Match?.Snapshots > snapshots + 100,
            "the thawed player"
        );
        site.Expect(
            "the thawed player plays on",
            frozen.Status.Dialog is null,
            frozen.Status.Dialog ?? $"100 new snapshots after {seconds:0} s"
        );

        var seen = watcher.Status;
        site.Expect(
            "the other player notices nothing",
            seen is { Dialog: null, Match: { IsConnected: true, LongestSilence: < 1, Positions.Count: Site.PlayersOfMatch } }
                && seen.Recoveries == recoveries,
            $"{seen.Match?.Positions.Count} characters, at most {seen.Match?.LongestSilence:0.00} s between snapshots"
        );
        site.EndMatch(watcher);
        foreach (var player in (Participant[])[watcher, frozen])
        {
            site.WaitForLobby(player);
            site.Expect(
                $"the match ends with one reward for the {player.Name} player",
                player.Status.Rewards == 1,
                $"{player.Status.Rewards} reward"
            );
        }
    }
}
