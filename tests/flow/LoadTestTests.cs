/*
 * Runs the load test's bots against a master inside one ServerRig and checks their accounts, their
 * reconnections, their end and the memory they leave. Start writes the bots' settings, starts
 * their role and returns once the wanted number is testing. The tests then advance the rig's time
 * with Run and RunUntil, while WaitForLinks lets the bots log in with the clock stopped. It
 * therefore stands first in conditions that depend on a link.
 */
using System.Runtime.CompilerServices;
using MasterServer;
using Tests.Servers;

namespace Tests.Flow;

[Collection(ServerTestCollection.Name)]
public class LoadTestTests
{
    [Fact]
    public void EveryBotHasItsOwnAccountAndCyclesUntilItIsStopped()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var bots = Start(rig, count: 4);

        // The links are awaited inside the condition, where the clock stands still, so logging in
        // again uses up none of the 900 seconds.
        rig.RunUntil(() => WaitForLinks(rig, bots) && bots.Bots.All(bot => bot.RecoveryCount >= 2), limitSeconds: 900);

        var players = bots.Bots.Select(bot => bot.Container.Resolve<IModelPlayerState>().PlayerState).ToList();
        Assert.Equal(4, players.DistinctBy(player => player.playerId).Count());
        Assert.All(
            players,
            player => Assert.StartsWith("HardTester: ", rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.playerId).nickName.Value)
        );
        // The four bots must share one log file.
        Assert.Single(Directory.GetFiles(rig.FoldersOf("loadtest").Beside("logs")));

        // The list is copied so that the bots can still be asked for their counts after StopAll,
        // whatever it does to the collection.
        var stopped = bots.Bots.ToList();
        bots.StopAll();
        // The total is taken right after the stop and must be the same ten seconds later, which
        // shows that no bot goes on sending commands.
        var commands = stopped.Sum(bot => bot.CommandCount);
        rig.Run(10);
        Assert.Equal(commands, stopped.Sum(bot => bot.CommandCount));
        Assert.Equal(0, bots.ErrorCount);
    }

    [Fact]
    public void ABotCanJoinASecondTimeAndPausesBetweenReconnections()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var bots = Start(rig, count: 1);
        var bot = bots.Bots.Single();
        var holder = bot.Container.Resolve<ISharedLogicsHolder>();
        holder.GetSharedLogic(ContextType.PlayerState, out var first);

        bot.Dispose();
        // The link must be down before the bot is initialized again, or the second login could
        // meet the first connection.
        rig.Until(() => !bot.Container.Resolve<INetClient>().IsConnected);
        bot.Initialize();
        rig.RunUntil(() => WaitForLinks(rig, bots) && bot.CommandCount > 0);
        holder.GetSharedLogic(ContextType.PlayerState, out var second);
        Assert.NotSame(first, second);
        Assert.Equal(0, bots.ErrorCount);

        rig.Master.End();
        // RunUntil returns the time that passed. The lower bound of 4 is the point here: three
        // failed attempts without pauses would be over sooner.
        Assert.InRange(rig.RunUntil(() => bots.ErrorCount == 3, limitSeconds: 6000), 4, 6000);
    }

    [Fact]
    public void ABotIsAnsweredAgainAfterTheMasterHasRestarted()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var bots = Start(rig, count: 1);
        var bot = bots.Bots.Single();
        // Two requests move the numbering on before the restart, so a bot that kept its old count
        // would disagree with the new master.
        GiveCoins();
        GiveCoins();

        rig.StartMaster();
        // Waits until the bot has noticed the loss. Otherwise WaitForLinks could be satisfied by
        // the old state and the coins would be given too early.
        rig.RunUntil(() => !bot.IsTesting);
        GiveCoins();

        // The master's requests are numbered, so the bot answers them only if both sides agree on the numbers.
        void GiveCoins()
        {
            WaitForLinks(rig, bots);
            var id = bot.Container.Resolve<IModelPlayerState>().PlayerState.playerId;
            var player = rig.Get<ManagerMasterPlayerStates>().GetPlayerState(id);
            // The balance is read from the master's state just before the request, so a player
            // with 100 coins must reach exactly 107.
            var expected = player.GetSoftCurrency() + 7;
            rig.Get<IPlayerRequestExecute>()
                .RequestExecuteSharedCommand(id, WireNames.CmdClientAddItem, new SharedArgsSimpleKeyValue(DefinitionConst.soft, 7));
            rig.RunUntil(() => WaitForLinks(rig, bots) && player.GetSoftCurrency() == expected);
        }
    }

    [Fact]
    public void NothingOfAStoppedBotStaysInMemory()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var bots = Start(rig, count: 2);
        // Weak references don't keep the containers alive, so after the stop and the collection a
        // living one must be held by something else.
        var containers = GetWeakly(bots);

        bots.StopAll();
        rig.Run(10);
        GC.Collect();

        Assert.DoesNotContain(containers, container => container.IsAlive);

        // A method of its own, so that no reference is left on the stack.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static List<WeakReference> GetWeakly(ApplicationTestsInitializer bots) =>
            [.. bots.Bots.Select(bot => new WeakReference(bot.Container))];
    }

    /// <summary>Stops the clock while a bot connects and logs in, so that a slow machine causes no time-out.</summary>
    static bool WaitForLinks(ServerRig rig, ApplicationTestsInitializer bots)
    {
        rig.Until(() => bots.Bots.All(bot => bot.IsTesting));
        return true;
    }

    /// <summary>
    /// The settings must be written before the role starts. Comparing the count, instead of asking
    /// whether all bots are testing, also waits for bots that have not been created yet, as All is
    /// true for an empty list.
    /// </summary>
    static ApplicationTestsInitializer Start(ServerRig rig, int count)
    {
        rig.Configure("loadtest", nameof(ConfigBot), new ConfigBot { masterPort = rig.Config.port, botsCount = count });
        var role = rig.Start("loadtest", world => new ManagerApplicationLoadTest(world));
        var bots = role.Get<ApplicationTestsInitializer>();
        rig.Until(() => bots.Bots.Count(bot => bot.IsTesting) == count);
        return bots;
    }
}
