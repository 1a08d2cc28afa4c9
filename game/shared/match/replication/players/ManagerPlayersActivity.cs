using System.Collections;
using System.Numerics;
using ApplicationSystems;
using Core.EventSystem;
using Engine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using EngineCore.NotifierTypes;
using Game.Core;

namespace Game.Match;

/// <summary>Marks players as inactive after 15 seconds without meaningful input.</summary>
public class ManagerPlayersActivity(
    IProcessAggregator processAggregator,
    ManagerPlayersBattle managerPlayersBattle,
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

    void HandleAddInput(object sender, GenericPairEventArgs<int, ModelPlayerInput> args)
    {
        var playerID = args.Key;
        var checker = new ActivityChecker(args.Value);
        _activityCheckers.Add(playerID, checker);
        checker.IsActive.OnValueChanged.AddSubscription(
            (_, isActive) => OnPlayerChangeActivity.Dispatch(this, new(playerID, isActive.Value))
        );
        checker.Init(processAggregator);
    }

    void HandlePlayerConnected(object sender, GameEventSimpleArg<ModelServerPlayerBattle> args)
    {
        if (_activityCheckers.TryGetValue(args.value.MatchMember.ID, out var checker))
            checker.RestoreActiveTimer();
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

    sealed class ActivityChecker(ModelPlayerInput input)
    {
        const int NOT_ACTIVE_KICK_TIMER = 15;

        readonly SubscribeAggregator _subscribeAggregator = new();
        int _activeTimer;
        Vector3 _prevLookDirection;
        Vector2 _prevMoveDirection;
        ICoroutineProcessor? _processor;

        public NotifierProperty<bool> IsActive { get; } = new();

        public void Init(IProcessAggregator processAggregator)
        {
            RestoreActiveTimer();
            _processor = processAggregator.RegisterIEnumerateProcessor(CountDown());
            _subscribeAggregator.ListenEvent(input.InputLookDirection, HandleLook);
            _subscribeAggregator.ListenEvent(input.InputMoveDirection, HandleMove);
            _subscribeAggregator.ListenEvent(input.OnInputWeaponChange, (_, _) => RestoreActiveTimer());
            _subscribeAggregator.ListenEvent(input.OnReceiveRequestReloadWeapon, (_, _) => RestoreActiveTimer());
        }

        public void Uninit()
        {
            _processor?.Stop();
            _subscribeAggregator.Unsubscribe();
        }

        public void RestoreActiveTimer()
        {
            _activeTimer = NOT_ACTIVE_KICK_TIMER;
            IsActive.Value = true;
        }

        IEnumerator CountDown()
        {
            var second = new CoroutineSystemWaitForSeconds(1);
            while (true)
            {
                yield return second;
                if (--_activeTimer <= 0)
                    IsActive.Value = false;
            }
        }

        void HandleLook(object sender, GenericEventArg<Vector3> args)
        {
            if (
                Vector3.DistanceSquared(args.Value, _prevLookDirection) <= Constants.EPSILON_T3
                && Vectors.Angle(args.Value, _prevLookDirection) <= Constants.EPSILON_T1
            )
                return;
            _prevLookDirection = args.Value;
            RestoreActiveTimer();
        }

        void HandleMove(object sender, GenericEventArg<ExactNormalizedVector2> args)
        {
            if (Vector2.DistanceSquared(args.Value.Vector, _prevMoveDirection) <= Constants.EPSILON_T1)
                return;
            _prevMoveDirection = args.Value.Vector;
            RestoreActiveTimer();
        }
    }
}
