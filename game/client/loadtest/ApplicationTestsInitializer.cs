namespace Client;

/// <summary>Owns the bots of a load-test process. It starts the configured number, one in each frame, and sums up at the end.</summary>
public class ApplicationTestsInitializer(Container container, ConfigBot config, World world, ManagerApplicationBase application)
    : AbstractLogicControllerApplication(container)
{
    readonly List<(ManagerApplicationTest Root, LogicControllerAppBotFullTest Controller)> _bots = [];

    public IEnumerable<LogicControllerAppBotFullTest> Bots => _bots.Select(bot => bot.Controller);

    /// <summary>The errors of all bots, also of those that were stopped.</summary>
    public int ErrorCount { get; private set; }

    public string Summary =>
        $"Bots: {_bots.Count}, online: {Bots.Count(bot => bot.IsTesting)}, commands: {Bots.Sum(bot => bot.CommandCount)}, "
        + $"recoveries: {Bots.Sum(bot => bot.RecoveryCount)}, errors: {ErrorCount}";

    /// <summary>Starts bots one after another, with a random pause after each.</summary>
    public void StartBotsSlowly(int count) => ProcessAggregator!.RegisterIEnumerateProcessor(StartBots(count, isSlow: true));

    /// <summary>Also cancels the starts that are still to come.</summary>
    public void StopAll()
    {
        ProcessAggregator!.Uninit();
        // All state machines stop before any service that they use.
        _bots.ForEach(bot => bot.Controller.Dispose());
        _bots.ForEach(bot => bot.Root.Dispose());
        _bots.Clear();
    }

    protected override void CustomInit() => ProcessAggregator!.RegisterIEnumerateProcessor(StartBots(config.botsCount, isSlow: false));

    protected override void CustomUninit()
    {
        world.Host.Console.Info(Summary);
        StopAll();
    }

    IEnumerator StartBots(int count, bool isSlow)
    {
        for (var i = 0; i < count; i++)
        {
            var root = new ManagerApplicationTest(world, config);
            root.Initialize();
            if (root.Failure is { } failure)
            {
                root.Dispose();
                application.Fail(failure);
                yield break;
            }
            root.Container.Resolve<ErrorHandler>().OnErrorProcessStarted += (_, _) => ErrorCount++;
            var controller = root.Container.Make<LogicControllerAppBotFullTest>();
            controller.Initialize();
            _bots.Add((root, controller));
            if (isSlow)
                world.Host.Console.Info($"create bot done. Running count: {_bots.Count}");
            yield return isSlow ? new CoroutineSystemWaitForSeconds(world.Host.Random.Float(0.5f, 1)) : null;
        }
    }
}
