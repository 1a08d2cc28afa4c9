/*
 * Runs a client application and a master application in one process, joined by an in-memory
 * network and driven by one world whose clock moves only when told. The constructor builds both
 * sides and logs in; LogIn, Recover and Reload then differ in how much the client keeps when its
 * link is replaced. Commands start on the client through Commands, or at the master through
 * Requestor. Messages wait in the link until a Deliver call or Settle moves them, so a test
 * chooses the order of events. The master's state belongs to the rig and outlives sessions, while
 * Load fetches the client's copy.
 */
using Core.EventSystem;
using EngineCore.NotifierTypes;
using Newtonsoft.Json.Linq;

namespace Tests.Meta;

/// <summary>A player's client and the master, with their real tables, wrappers, transports and sessions, on one manual clock.</summary>
sealed class MetaRig : IManagerMasterMetaBoxes, IDisposable
{
    public const int Account = 7;

    /// <summary>
    /// Made once and handed to each new session, so the player's state at the master survives every
    /// login.
    /// </summary>
    readonly ModelPlayerStateHolder _masterCopy;
    /// <summary>
    /// Made by the last Load, which disposes the one before it.
    /// </summary>
    ExecutorCustomRequestHandler? _handler;
    /// <summary>
    /// Zero marks the first login, when there is no Session to take requests from; later values
    /// make each session key different.
    /// </summary>
    int _logins;

    public MetaRig()
    {
        // Net must exist before the client is built, because BindClient hands it out, and the
        // player's state needs the master's definitions.
        Net = new(Network);
        Master = new(World, BindMaster);
        Client = new(World, BindClient);
        _masterCopy = new() { PlayerState = ModelPlayerState.CreateNew(Account, Master.Definitions) };
        LogIn();
    }

    public World World { get; } = MetaApplication.CreateWorld();
    public ManualClock Clock => (ManualClock)World.Clock;
    public MemoryNetwork Network { get; } = new();
    public MemoryNetwork.Client Net { get; }
    public MetaApplication Master { get; }
    public MetaApplication Client { get; }
    public SessionClient Session { get; private set; } = null!;
    public RewardWindow Window { get; } = new();
    public ManagerMasterSessions Sessions => Master.Container.Resolve<ManagerMasterSessions>();
    public IManagerSharedLogicClient Commands => Client.Container.Resolve<IManagerSharedLogicClient>();
    public NotifierList<IPopupShowIntent> Popups => Client.Container.Resolve<ModelMetaSession>().PopUp.Intents;
    public ModelPlayerState MasterState => _masterCopy.PlayerState;
    public ModelPlayerState ClientState => ClientCopy.PlayerState;

    /// <summary>
    /// Read from the current session, so a reference kept across LogIn belongs to the old session.
    /// </summary>
    public SharedLogicNetRequestor Requestor =>
        Session.Holder.GetSharedLogic<SharedLogicNetRequestor>(ContextType.PlayerState, out var logic) ? logic : null!;

    SharedLogicsHolder Holder => Client.Container.Resolve<SharedLogicsHolder>();
    IModelPlayerState ClientCopy => Holder.GetContext<IModelPlayerState>(ContextType.PlayerState, out var context) ? context : null!;

    /// <summary>Opens a new session, which takes over the unconfirmed requests of the last one in their stored form.</summary>
    public void LogIn()
    {
        Net.Reconnect();
        // Writing the requests to JSON and reading them back gives the new requestor fresh objects
        // that hold only what survives storage.
        var stored = SharedJson.Write(_logins == 0 ? [] : Requestor.GetNotDoneRequests());
        var requests = SharedJson.Read<List<BatchCommandArgs>>(stored);

        var key = $"key of login {++_logins}";
        var requestor = Master.Container.Make<SharedLogicNetRequestor>();
        var table = new ManagerSharedLogicClient(_masterCopy, Master.Container);
        requestor.SetConfig(new(key, table, ContextType.PlayerState, true) { WhiteList = [.. ManagerSharedLogicClient.WhiteList] });
        requestor.ExecuteRequests(requests);
        Session = new(Account, key, Net.Link, TypeSession.Player);
        Session.Holder.AddSharedLogic(ContextType.PlayerState, _masterCopy, requestor);
        Sessions.CreateSession(key, Session, Net.Link);
        // Must be set before Load, because the master looks up the session by the key in a context
        // request.
        Client.Container.Resolve<ISession>().SessionKey = key;
        Load();
    }

    /// <summary>Resumes the session on a new link; the client keeps its copy and its numbers.</summary>
    public void Recover()
    {
        Net.Reconnect();
        Sessions.RestoreSession(Session, Net.Link);
        // Comes after RestoreSession, so that whatever the client sends again finds its session on
        // the new link.
        Client.Container.Resolve<IBatchTransport>().SessionRecovery();
    }

    /// <summary>Resumes the session on a new link; the client starts over.</summary>
    public void Reload()
    {
        Net.Reconnect();
        Sessions.RestoreSession(Session, Net.Link);
        // Load builds a new executor, so client commands that the old one had not seen confirmed
        // are given up.
        Load();
    }

    public DoLoadSharedContext CreateLoadTask(ContextType type) => Client.Container.Make<DoLoadSharedContext>().SetContent(type, true);

    public void Step() => World.Step(0.001);

    /// <summary>Delivers and steps until neither side has anything left to do.</summary>
    public void Settle(bool takeRewards = true)
    {
        // Work can be pending inside a side while both queues are empty, so one quiet round proves
        // nothing. Activity sets idle to -1, the loop raises it to 0, and four quiet rounds in a
        // row must follow.
        const int StepsOfOneRequest = 4;
        for (var idle = 0; idle < StepsOfOneRequest; idle++)
        {
            // A queued message short-circuits the test, so a reward is taken only in a round that
            // starts with both queues empty.
            if (Net.Link.ToMaster.Count + Net.Link.ToClient.Count > 0 || takeRewards && TakeReward())
                idle = -1;
            Net.Link.DeliverToMaster();
            Net.DeliverToClient();
            Step();
        }
    }

    public bool TakeReward()
    {
        if (Popups.Count == 0)
            return false;
        // The first MoveNext opens the window, and a broken window throws here. The dispatch then
        // plays the player closing it; the effects follow in later steps.
        Popups[0].Show().MoveNext();
        Window.IntentClose.Dispatch(this, GameEventArgs.Empty);
        return true;
    }

    public SlExecutionResult Grant(string item, int count) =>
        Requestor.ExecuteCommand<CmdClientAddItem>(new SharedArgsSimpleKeyValue(item, count));

    public void AssertCopiesAgree()
    {
        // Comparing JSON covers whatever the state serializes. It holds only after Settle, since
        // the client's copy runs ahead of the master while commands are under way.
        var master = JObject.FromObject(MasterState);
        var client = JObject.FromObject(ClientState);
        master.Remove(nameof(ModelPlayerState.shopProcessors));
        client.Remove(nameof(ModelPlayerState.shopProcessors));
        Assert.Equal(master.ToString(), client.ToString());
        Assert.All(MasterState.inventory, item => Assert.True(item.count.Value >= 0, item.definitionId));
        Assert.Empty(Master.Errors.Concat(Client.Errors));
    }

    public void OpenBox(int playerId, string definitionBox, int boxCount)
    {
        // Like the real calculator, this changes the luck of the master's copy ahead of the request.
        MasterState.lucky.Value += 0.1f;
        Requestor.ExecuteCommand<CmdClientOpenBox>(
            new SharedArgsPlayerBoxItems
            {
                BoxDefinitionId = definitionBox,
                Lucky = MasterState.lucky.Value,
                SkinLucky = 3,
                Items = { [DefinitionConst.soft] = 100, ["Shard_Separator"] = 3 },
            }
        );
    }

    public void Dispose()
    {
        // The handler was made from the client's container and both applications run in the world,
        // so the world goes last.
        _handler?.Dispose();
        Client.Dispose();
        Master.Dispose();
        World.Dispose();
    }

    /// <summary>
    /// Drives the load task by hand: the first MoveNext starts the request, Settle carries it and
    /// its answer, and the second MoveNext must find the task finished.
    /// </summary>
    void Load()
    {
        _handler?.Dispose();
        var task = CreateLoadTask(ContextType.PlayerState);
        var run = task.Run();
        run.MoveNext();
        Settle();
        Assert.False(run.MoveNext());
        Assert.Null(task.EventArgsComplete!.Exception);

        var executor = Client.Container.Make<SharedLogicNetExecutor>();
        // ClientCopy is read only now, because the executor has to work on the state that this
        // load delivered.
        executor.SetConfig(new(Session.SessionKey, new ManagerSharedLogicClient(ClientCopy, Client.Container), ContextType.PlayerState));
        _handler = Client.Container.Make<ExecutorCustomRequestHandler>(executor);
        _handler.Initialize();
        Holder.SetSharedLogic(ContextType.PlayerState, _handler, true);
    }

    void BindMaster(Container container)
    {
        container.Given<INetServer>(Network);
        container.Given<IManagerMasterMetaBoxes>(this);
        container.Single<EmptyAnalytics>().AsInterfaces();
        container.Single<ManagerMasterSessions>().AsAll();
        container.Single<MasterBatchTransport>().AsAll();
    }

    void BindClient(Container container)
    {
        container.Given<INetClient>(Net);
        container.Given<INotificationView>(Window).StartedByOwner();
        NetSessionClient.Bind(container);
        container.Single<EmptyAnalytics>().AsInterfaces();
        container.Single<SharedLogicsHolder>().AsAll();
        container.Single<ClientBatchTransport>().AsAll();
        container.Single<SharedLogicClientAdapter>().As<IManagerSharedLogicClient>();
        container.Single<ModelMetaSession>().AsAll();
        container.Given(new ManagerLocalization(World)).StartedByOwner();
    }

    public sealed class RewardWindow : INotificationView
    {
        public IGameEvent<GameEventArgs> IntentClose { get; } = new GameEvent<GameEventArgs>();
        /// <summary>
        /// Holds one entry per call of either show method, so its length tells how often rewards
        /// were displayed.
        /// </summary>
        public List<List<InventoryItem>> Shown { get; } = [];
        public bool IsBroken { get; set; }
        public bool IsOpen { get; private set; }

        public void Initialize() { }

        public void OpenReward(string title, string buttonText, GradientStyle? border) =>
            IsOpen = IsBroken ? throw new InvalidOperationException() : true;

        public void SetPreviewItemList(List<InventoryItem> items) => Shown.Add(items);

        public void ShowBox(string boxId, List<InventoryItem> items) => Shown.Add(items);

        public void Close() => IsOpen = false;

        public void Dispose() { }
    }
}

static class PlayerStateQueries
{
    /// <summary>
    /// Gives 0 for an item with no inventory entry, the same as for an entry whose count is 0.
    /// </summary>
    public static int CountOf(this ModelPlayerState state, string item) => state.FindItem(item)?.count.Value ?? 0;
}
