using ApplicationSystems.DataModels;
using MasterServer;

namespace Benchmarks.Drills;

/// <summary>
/// The master is stopped in order, or killed, and then started again. One player is in a match. The other is in the lobby and has not
/// taken the content of a chest yet.
/// </summary>
static class MasterOutage
{
    /// <summary>Rewards the first account.</summary>
    const string RewardCommand = "App.RewardMatchPlayer";
    const int RatingChange = 50;

    public static void Run(Site site, bool isKilled)
    {
        site.Open();
        var idler = site.EnterLobby("idler");
        // On a busy machine, loading can stall a client for so long that it loses its link to the master, and the order with it.
        site.Rename(idler, "Newcomer", commands: 1);
        site.Master.Process.Type($"CmdModeratorAddRating {idler.Status.AccountId} {RatingChange}");
        site.Until(() => idler.Status.Dialog is not null, "the order to restart");
        site.Order(idler, "click key_retry");
        var fighter = site.EnterLobby("fighter");
        var gameServer = site.StartMatch(fighter);

        // One reward, one name and a chest whose content is still to come are saved. A later name is only confirmed, and a second reward
        // is only requested.
        site.Master.Process.Type(RewardCommand);
        site.Until(() => idler.Status.Rewards == 1, "the first reward");
        site.Order(idler, "chest");
        site.Rename(idler, "Saved", commands: 10);
        site.Until(() => site.ReadStoredNick(idler)?.StartsWith("Saved") == true, "a save");
        var saved = site.ReadStoredState(idler);
        var savedNick = saved.nickName.Value;
        site.Rename(idler, "Confirmed", commands: 1);
        idler.Process.Signal("STOP");
        site.Master.Process.Type(RewardCommand);
        site.Wait(1);
        site.Stop(site.Master, isKilled ? "KILL" : "TERM");
        if (!isKilled)
            site.Expect("the master ends with code 0", site.Master.Process.ExitCode == 0, $"code {site.Master.Process.ExitCode}");
        idler.Process.Signal("CONT");

        var snapshots = fighter.Status.Match!.Snapshots;
        site.Wait(10);
        snapshots = fighter.Status.Match!.Snapshots - snapshots;
        site.Expect(
            "the match goes on without the master",
            snapshots > 50 && fighter.Status.Dialog is null,
            $"{snapshots} snapshots in 10 s"
        );

        var recoveries = idler.Status.Recoveries;
        site.StartMaster();
        var seconds = site.Until(() => idler.Status.Recoveries > recoveries, "the recovery") + site.WaitForLobby(idler);
        site.Expect("the player in the lobby recovers without a click", true, $"{seconds:0.0} s after the master was back");
        site.Until(() => gameServer.Process.HasExited, "the old game server to quit");
        site.ExpectToBeToldOfLostMatch(fighter);

        site.Order(idler, "take");
        site.Until(() => idler.Status.OpenedChests > 0, "the content of the chest");
        // The master's other requests follow the content.
        site.Wait(1);
        var kept = idler.Status;
        site.Expect(
            isKilled
                ? "all that was saved is kept, and nothing is doubled"
                : "all that was confirmed or requested is kept, and nothing is doubled",
            isKilled
                ? kept.Rewards == 1 && (kept.Nick == savedNick || kept.Nick == "Confirmed")
                : kept is { Rewards: 2, Nick: "Confirmed" },
            $"{kept.Rewards} of 2 rewards (1 saved, 1 only requested), the name \"{kept.Nick}\" (saved \"{savedNick}\", then \"Confirmed\")"
        );
        ExpectAllToFit(site, idler, saved);
        site.ExpectNextMatch(fighter);
    }

    static void ExpectAllToFit(Site site, Participant player, ModelPlayerState saved)
    {
        var expected = saved.inventory.ToDictionary(item => item.definitionId, item => item.count.Value);
        foreach (var (id, count) in saved.requests.Select(request => request.CommandArgs).OfType<SharedArgsPlayerBoxItems>().Single().Items)
            expected[id] = expected.GetValueOrDefault(id) + count;
        site.Rename(player, "Settled", commands: 10);
        site.Until(() => site.ReadStoredNick(player)?.StartsWith("Settled") == true, "a save");
        var stored = site.ReadStoredState(player);
        var status = player.Status;
        site.Expect(
            "the content of the chest has arrived once",
            stored.statistic.openBoxCount == 1 && status.Items.Count == expected.Count && !status.Items.Except(expected).Any(),
            $"{string.Join(", ", status.Items)}; expected {string.Join(", ", expected)}"
        );

        string[] figures = [$"{stored.GetSoftCurrency()}", $"{stored.GetHardCurrency()}", $"{Rating.Default + RatingChange}"];
        site.Expect(
            "the player sees the money, the chests, the offers and the rating that the master has stored",
            Array.TrueForAll(figures, status.Hub.Split(" / ").Contains)
                && stored.inventory.TrueForAll(item => status.Items.GetValueOrDefault(item.definitionId) == item.count.Value)
                && stored.shopItems.Select(item => item.id).SequenceEqual(status.Offers),
            $"stored {string.Join(", ", figures)}; he sees \"{status.Hub}\" and the offers {string.Join(", ", status.Offers)}"
        );
    }
}
