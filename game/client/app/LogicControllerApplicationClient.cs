using EngineCore.TaskSystem;

namespace Client;

/// <summary>Drives the client: first it joins the master, then it works in the lobby and in matches until something makes it join again.</summary>
public class LogicControllerApplicationClient(Container container, ManagerLoadingScreen loadingScreen, SceneSwitcher switcher)
    : AbstractLogicControllerApplication(container)
{
    public enum States
    {
        Option = 0,
        JoinMaster = 1,
        Work = 2,
    }

    /// <summary>Enters a match without the master's invitation, for developers.</summary>
    public void TestRunAsHost(GameInfo gameInfo)
    {
        LoggerApplication.LogDebug($"TestRunAsHost. gameInfo: {gameInfo}");
        switcher.Run(Container.Make<TryGoToGameTask>().SetContent(gameInfo));
    }

    protected override void CustomInit()
    {
        loadingScreen.Open(LockSource.None);
        var fsm = ProcessAggregator!.GetFsm();
        fsm.RegisterState(States.Option, execute: null);
        fsm.RegisterState(States.JoinMaster, Container.Make<StateJoin>());
        fsm.RegisterState(States.Work, Container.Make<StateWork>());
        fsm.Launch(States.JoinMaster);
        ProcessAggregator.RunTask(TaskPerformingMode.Sequence, new DoInitEngineServices());
    }
}

/// <summary>For a client that only lends its services to developer scenes.</summary>
public class LogicControllerApplicationOffline(Container container) : AbstractLogicControllerApplication(container);
