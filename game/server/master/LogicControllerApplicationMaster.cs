/*
 * Brings the master into service and then watches over its matchmaking. CustomInit queues three
 * start steps that run in sequence: the TCP server, the report and ladder controllers, and the
 * shop service. Beside them it registers an endless coroutine that looks for players who have
 * waited too long and restarts the newbie ladder of their regions through Ladders.
 */
using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Starts the master's TCP server and its controllers, and restarts newbie ladders whose players wait too long.</summary>
public class LogicControllerApplicationMaster(Container container, INetServer server, ModelMasterServer model, ChatBot chatBot, World world)
    : AbstractLogicControllerApplication(container)
{
    const int StalledAfterSeconds = 30;
    const double CheckSeconds = 3;
    const double PauseAfterRestartSeconds = 10;

    /// <summary>Null until the start has reached it.</summary>
    public LogicControllerLadderMaster? Ladders { get; private set; }

    protected override void CustomInit()
    {
        base.CustomInit();
        ProcessAggregator!.RunTasks(
            TaskPerformingMode.Sequence,
            [
                new DoCallbackTask().SetContent(StartServer, "LCAM DoServerStart"),
                new DoCallbackTask().SetContent(StartLadders, "LCAM DoInintLadder"),
                new DoCallbackTask().SetContent(() => Start<LogicControllerShopItemsService>(), "LCAM DoInitShopCalculateService"),
            ]
        );
        // The watch is registered apart from the start sequence, so it must cope with Ladders
        // still being null.
        ProcessAggregator.RegisterIEnumerateProcessor(CheckError(new ReportPlayerOverWaitTime(model, world, StalledAfterSeconds)));
    }

    void StartServer()
    {
        server.SetConfig(new NetConfig { port = model.ConfigMasterConnect.port });
        server.StartServer();
    }

    void StartLadders()
    {
        Start<LogicControllerReportMaster>();
        Ladders = Start<LogicControllerLadderMaster>();
    }

    /// <summary>
    /// The controller is added to the aggregator before it is initialized, and is returned so that
    /// a caller can keep it, as StartLadders does.
    /// </summary>
    T Start<T>()
        where T : class, ILogicController
    {
        var controller = ControllerAggregator.AddInnerController(Container.Make<T>());
        controller.Initialize();
        return controller;
    }

    IEnumerator CheckError(ReportPlayerOverWaitTime stalled)
    {
        while (true)
        {
            yield return new CoroutineSystemWaitForSeconds(CheckSeconds);
            // Without a stalled player the next look follows after 3 seconds. After a restart the
            // pause is added, so 13 seconds pass before the next look.
            if (!stalled.CheckReport(out _))
                continue;
            foreach (var region in stalled.Regions)
            {
                Ladders?.RestartNewbie(region);
                var text = $"Force do Restart MM: {region}";
                LoggerLadderNewbies.LogWarning(text);
                // nameof yields only the text "RestartNewbie" and doesn't read Ladders, so it
                // works while that is null.
                chatBot.Report(nameof(Ladders.RestartNewbie), text);
            }
            yield return new CoroutineSystemWaitForSeconds(PauseAfterRestartSeconds);
        }
    }
}
