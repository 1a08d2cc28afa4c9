/*
 * Checks that players notice little when PostgreSQL hangs or stops, and that nothing they did is
 * lost. Run first lets Hang freeze the database under a crowd, then stops it while one player
 * idles, one finishes a match and one tries to log in. When it runs again, the drill waits for the
 * names, the reward and the rating to be stored. Values read before each disturbance serve as
 * baselines, so their place in the order matters.
 */
using Tests.Servers;

namespace Benchmarks.Drills;

/// <summary>
/// PostgreSQL hangs for 20 s while many players are online. Then it is stopped for at least 30 s, in which a match ends and players send
/// commands, join the queue and log in.
/// </summary>
static class DatabaseOutage
{
    const double HangSeconds = 20;
    const int CrowdSize = 60;
    const double OutageSeconds = 30;

    public static void Run(Site site)
    {
        using var postgres = new PostgresCluster(isDurable: true);
        postgres.CreateDatabase(site.Config);
        site.Open();
        // Complaints from the master are expected while its database is away.
        site.Master.MayComplain = true;
        var idler = site.EnterLobby("idler");
        var fighter = site.EnterLobby("fighter");
        site.StartMatch(fighter);
        Hang(site, postgres, idler, fighter);
        var ratingQuery = $"Select pvp From raiting Where accId = {fighter.Status.AccountId}";
        // Read before the outage, so that a different value later shows that the match's rating
        // change was written.
        var rating = site.Query(ratingQuery);

        // Links lost during Hang are already in these counts, and are subtracted below.
        var recoveries = idler.Status.Recoveries + fighter.Status.Recoveries;
        postgres.SetRunning(false);
        var start = site.Now;
        var latecomer = site.StartClient("latecomer");
        latecomer.MayComplain = true;
        site.Rename(idler, "Outage", commands: 11);
        // Reaching this line is the proof, so the condition is simply true. The same goes for the
        // refusals below, each of which follows a wait for its dialog.
        site.Expect("commands are still confirmed", true, "11 of 11");
        site.Order(idler, "click key_lobby_battle");
        site.Until(() => idler.Status.Dialog is not null, "the refusal of the queue");
        site.Expect("joining the queue is refused with a message", true, $"\"{idler.Status.Dialog}\"");
        site.Order(idler, "click key_to_lobby");
        site.EndMatch(fighter);
        site.WaitForLobby(fighter);
        site.Expect("the match goes on to its end and is rewarded", fighter.Status.Rewards == 1, $"{fighter.Status.Rewards} reward");
        site.Until(() => latecomer.Status.Dialog is not null, "the refusal of the login");
        site.Expect("a login is refused with a message", true, $"\"{latecomer.Status.Dialog}\"");
        site.Rename(fighter, "Veteran", commands: 10);
        // Only the rest of the 30 s is waited: if the steps above took 22 s, 8 s are left.
        site.Wait(start + OutageSeconds - site.Now);
        var lostLinks = idler.Status.Recoveries + fighter.Status.Recoveries - recoveries;
        site.Expect("the sessions go on", lostLinks == 0, $"{lostLinks} links were lost in {site.Now - start:0} s without the database");

        postgres.SetRunning(true);
        var seconds = site.Until(() => site.ReadStoredNick(idler) == "Outage" && site.ReadStoredNick(fighter) == "Veteran", "the saves");
        var stored = site.Query($"Select state -> 'statistic' ->> 'matchCount' From playerstate Where id = {fighter.Status.AccountId}");
        site.Expect("the states are saved when it is back", stored == "1", $"after {seconds:0.0} s, with {stored} reward");
        site.Until(() => site.Query(ratingQuery) != rating, "the rating change");
        site.Expect("the rating change is written when it is back", true, $"{rating} became {site.Query(ratingQuery)}");
        // The latecomer still shows the refusal, and gets in from there without a restart.
        site.Order(latecomer, "click key_retry");
        site.WaitForLobby(latecomer);
        site.ExpectNextMatch(latecomer);
    }

    static void Hang(Site site, PostgresCluster postgres, params Participant[] players)
    {
        var crowd = site.GetExtras(CrowdSize);
        // From now on some of their commands are saved in every second.
        site.Wait(30);
        var lostLinks = CountLostLinks();
        // The number of answers so far marks where the hang begins in each player's list.
        var answers = crowd.ConvertAll(player => player.RoundTrips.Count);
        postgres.SetHanging(true);
        site.Wait(HangSeconds);
        postgres.SetHanging(false);
        // A link that is lost is noticed after 3 s.
        site.Wait(5);
        lostLinks = CountLostLinks() - lostLinks;
        // Skips the answers from before the hang: with 40 earlier and 60 now, the last 20 count. A
        // player without a new answer gives 0 instead of an exception.
        var longest = crowd.Zip(answers, (player, earlier) => player.RoundTrips.Skip(earlier).DefaultIfEmpty().Max()).Max();
        site.Expect(
            "no link is lost while the database hangs",
            lostLinks == 0,
            $"{lostLinks} of {CrowdSize + players.Length} in {HangSeconds:0} s; the longest wait for an answer was {longest:0.0} s"
        );
        site.Rename(players[0], "Thawed", commands: 10);
        // Any stored name with this beginning will do, because the check is only that saving has
        // resumed.
        var seconds = site.Until(() => site.ReadStoredNick(players[0])?.StartsWith("Thawed") == true, "a save");
        site.Expect("states are saved when it goes on", true, $"after {seconds:0.0} s");

        int CountLostLinks() => crowd.Sum(player => player.LostLinks) + players.Sum(player => player.Status.Recoveries);
    }
}
