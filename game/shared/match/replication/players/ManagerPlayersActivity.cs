namespace Game.Match;

/// <summary>Marks players as inactive after 15 seconds without a <see cref="CountedInput"/>.</summary>
public class ManagerPlayersActivity(
    IProcessAggregator processAggregator,
    ManagerPlayersBattle managerPlayersBattle,
    ManagerNetworkModelsRoles roles,
    IPlayerInputs playerInputs
) : IInitializable, IDisposable
{
    readonly Dictionary<int, ActivityChecker> _activityCheckers = [];
    readonly SubscribeAggregator _subscribeAggregator = new();

    /// <summary>The account, and whether the player is active now.</summary>
    public GameEvent<GenericPairEventArgs<int, bool>> OnPlayerChangeActivity { get; } = new();

    public void Initialize()
    {
        _subscribeAggregator.ListenEvent(playerInputs.Inputs.OnAddItem, HandleAddInput);
        _subscribeAggregator.ListenEvent(playerInputs.Inputs.OnRemoveItem, (_, args) => RemoveChecker(args.Key));
        _subscribeAggregator.ListenEvent(playerInputs.Inputs.OnClear, (_, _) => RemoveCheckers());
        _subscribeAggregator.ListenEvent(managerPlayersBattle.OnPlayerConnected, HandlePlayerConnected);
    }

    public void Dispose()
    {
        _subscribeAggregator.Unsubscribe();
        RemoveCheckers();
        processAggregator.Uninit();
    }

    /// <summary>Whether the player has given a <see cref="CountedInput"/> since he joined.</summary>
    public bool HasActed(int playerID) => _activityCheckers.TryGetValue(playerID, out var checker) && checker.HasActed;

    void HandleAddInput(object sender, GenericPairEventArgs<int, ModelPlayerInput> args)
    {
        var playerID = args.Key;
        var checker = new ActivityChecker(args.Value, managerPlayersBattle, roles);
        _activityCheckers.Add(playerID, checker);
        checker.IsActive.OnValueChanged.AddSubscription(
            (_, isActive) => OnPlayerChangeActivity.Dispatch(this, new(playerID, isActive.Value))
        );
        checker.Init(processAggregator);
    }

    void HandlePlayerConnected(object sender, GameEventSimpleArg<ModelServerPlayerBattle> args)
    {
        if (_activityCheckers.TryGetValue(args.value.MatchMember.ID, out var checker))
            checker.HandleConnected();
    }

    void RemoveChecker(int playerID)
    {
        if (_activityCheckers.Remove(playerID, out var checker))
            checker.Uninit();
    }

    void RemoveCheckers()
    {
        foreach (var playerID in _activityCheckers.Keys)
            RemoveChecker(playerID);
    }

    sealed class ActivityChecker(ModelPlayerInput input, ManagerPlayersBattle players, ManagerNetworkModelsRoles roles)
    {
        const int NOT_ACTIVE_KICK_TIMER = 15;

        /// <summary>For a newcomer, who may be reading the start screen, where only the start button reaches the server.</summary>
        const int NewcomerKickTimer = 30;

        /// <summary>
        /// How long after the last counted input a held aim keeps its player active. A single click can switch an aim on for good.
        /// </summary>
        const int MaxAimSeconds = 75;

        int _idleSeconds;
        int _secondsSinceInput;
        CountedInput? _countedInput;
        ICoroutineProcessor? _processor;

        public NotifierProperty<bool> IsActive { get; } = new();

        public bool HasActed { get; private set; }

        int KickTimer => roles.GetRoleModelByPlayerID(input.PlayerID) is { HasCharacter: true } ? NOT_ACTIVE_KICK_TIMER : NewcomerKickTimer;

        /// <summary>The aim input keeps its value when the connection is lost, so it counts only while the player is connected.</summary>
        bool IsAiming => input.InputAim.Value && players.TryGetConnectedPlayerByPlayerID(input.PlayerID, out _);

        public void Init(IProcessAggregator processAggregator)
        {
            IsActive.Value = true;
            _processor = processAggregator.RegisterIEnumerateProcessor(CountDown());
            _countedInput = new(input, IsActive, HandleCountedInput);
        }

        public void Uninit()
        {
            _processor?.Stop();
            _countedInput?.Stop();
        }

        /// <summary>An active player gets the whole time again. An inactive one stays inactive until he gives an input.</summary>
        public void HandleConnected() => _idleSeconds = 0;

        void HandleCountedInput()
        {
            HasActed = true;
            _secondsSinceInput = 0;
            _idleSeconds = 0;
            IsActive.Value = true;
        }

        IEnumerator CountDown()
        {
            var second = new CoroutineSystemWaitForSeconds(1);
            while (true)
            {
                yield return second;
                if (++_secondsSinceInput <= MaxAimSeconds && IsAiming)
                    _idleSeconds = 0;
                else if (++_idleSeconds >= KickTimer)
                    IsActive.Value = false;
            }
        }
    }
}
