using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Client;

/// <summary>Loads the player's shared contexts and puts the numbered commands of one master session in front of them.</summary>
public class PlayerContexts(Container container, ISharedLogicsHolder holder, ISession session, IBatchTransport transport) : IDisposable
{
    /// <summary>The longest wait for the master to confirm the player's commands before the contexts end.</summary>
    public const double ConfirmationSeconds = 3;

    string? _sessionKey;
    SharedLogicNetExecutor? _playerCommands;

    /// <summary>False after a login that opened a new session: the commands' numbers then mean nothing to the master.</summary>
    public bool AreOfCurrentSession => _sessionKey == session.SessionKey;

    public bool HasUnconfirmedCommands => _playerCommands is { HasUnconfirmedCommands: true };

    /// <summary>The steps that replace both contexts, their commands and the server time, each with the name under which the start reports it.</summary>
    public IEnumerable<(BaseTask Task, string Name)> GetLoadSteps()
    {
        Release();
        yield return (Load(ContextType.PlayerState), "7_LoadSharedState");
        yield return (new DoCallbackTask().SetContent(CreateSharedLogic, nameof(CreateSharedLogic)), "8_CreateSharedState");
        yield return (Load(ContextType.PlayerStatistic), "9_LoadSharedStatistic");
        yield return (new DoCallbackTask().SetContent(CreateStatisticLogic, nameof(CreateStatisticLogic)), "10_CreateSharedStatistic");
        yield return (container.Make<DoGetServerTime>(), "11_GetServerTime");
        _sessionKey = session.SessionKey;
    }

    /// <summary>The steps for a load-test bot: only the player's state, whose requests are executed at once because nobody looks at them.</summary>
    public IEnumerable<BaseTask> GetBotLoadSteps()
    {
        Release();
        yield return Load(ContextType.PlayerState);
        var executor = CreatePlayerStateExecutor();
        holder.SetSharedLogic(ContextType.PlayerState, executor, force: true);
        Get<IModelPlayerState>(ContextType.PlayerState).PlayerState.requests.ToList().ForEach(executor.HandleRequestExecuteCommand);
        yield return container.Make<DoGetServerTime>();
        _sessionKey = session.SessionKey;
    }

    /// <summary>Ends the current commands: pending results fail, and nothing more is taken or sent under the old numbers.</summary>
    public void Release()
    {
        _sessionKey = null;
        foreach (var logic in holder.GetAll().OfType<IDisposable>())
            logic.Dispose();
    }

    public void Dispose() => Release();

    BaseTask Load(ContextType type) => container.Make<DoLoadSharedContext>().SetContent(type, loadForce: true);

    SharedLogicNetExecutor CreatePlayerStateExecutor() =>
        CreateExecutor(new ManagerSharedLogicClient(Get<IModelPlayerState>(ContextType.PlayerState), container), ContextType.PlayerState);

    void CreateSharedLogic()
    {
        _playerCommands = CreatePlayerStateExecutor();
        var handler = container.Make<ExecutorCustomRequestHandler>(_playerCommands);
        handler.Initialize();
        holder.SetSharedLogic(ContextType.PlayerState, handler, force: true);
    }

    void CreateStatisticLogic()
    {
        var statistic = Get<ModelPlayerStatistic>(ContextType.PlayerStatistic);
        var executor = CreateExecutor(new ManagerSharedLogicPlayerStat(statistic), ContextType.PlayerStatistic);
        holder.SetSharedLogic(ContextType.PlayerStatistic, executor, force: true);
        statistic.requests.ToList().ForEach(executor.HandleRequestExecuteCommand);
    }

    SharedLogicNetExecutor CreateExecutor(IManagerSharedLogic commands, ContextType type)
    {
        var executor = new SharedLogicNetExecutor(transport);
        executor.SetConfig(new(session.SessionKey, commands, type));
        return executor;
    }

    T Get<T>(ContextType type)
        where T : class, ISharedContext =>
        holder.GetContext<T>(type, out var context) ? context : throw new InvalidOperationException($"The context {type} is not loaded.");
}
