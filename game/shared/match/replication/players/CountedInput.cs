namespace Game.Match;

/// <summary>
/// Says which input counts as a sign that the player is there: whatever only a person at the controls can cause. A connection does not
/// count, and neither does a control that merely stays as it was.
/// </summary>
sealed class CountedInput
{
    readonly SubscribeAggregator _subscribeAggregator = new();
    readonly ModelPlayerInput _input;
    readonly NotifierProperty<bool> _isActive;
    readonly Action _handle;
    Vector3 _lookDirection;
    Vector2 _moveDirection;

    /// <param name="input">The player's.</param>
    /// <param name="isActive">Whether the player has given such an input lately.</param>
    /// <param name="handle">Called for each counted input, before the battle acts on it.</param>
    public CountedInput(ModelPlayerInput input, NotifierProperty<bool> isActive, Action handle)
    {
        _input = input;
        _isActive = isActive;
        _handle = handle;
        _subscribeAggregator.ListenEvent(input.InputLookDirection, HandleLook);
        _subscribeAggregator.ListenEvent(input.InputMoveDirection, HandleMove);
        CountPress(input.InputJump);
        CountPress(input.InputAim);
        _subscribeAggregator.ListenEvent(input.ShootingModel, (_, args) => CountIf(args.Value.IsShooting));
        Count(input.OnInputWeaponChange);
        Count(input.OnReceiveRequestReloadWeapon);
        Count(input.OnReceiveRequestThrowGrenade);
        Count(input.OnReceiveRequestStartBattle);
        Count(input.OnReceiveRequestRespawn);
    }

    public void Stop() => _subscribeAggregator.Unsubscribe();

    void Count<T>(IGameEvent<T> request) => _subscribeAggregator.ListenEvent(request, (_, _) => _handle());

    void CountPress(NotifierProperty<bool> control) => _subscribeAggregator.ListenEvent(control, (_, args) => CountIf(args.Value));

    void CountIf(bool isCounted)
    {
        if (isCounted)
            _handle();
    }

    void HandleLook(object sender, GenericEventArg<Vector3> args)
    {
        if (
            Vector3.DistanceSquared(args.Value, _lookDirection) <= Constants.EPSILON_T3
            && Vectors.Angle(args.Value, _lookDirection) <= Constants.EPSILON_T1
        )
            return;
        // A client sends its first direction by itself.
        var isFirst = _lookDirection == default;
        _lookDirection = args.Value;
        CountIf(!isFirst);
    }

    void HandleMove(object sender, GenericEventArg<ExactNormalizedVector2> args)
    {
        // The server stops an idle player whom it has dropped. If a key is still down when his client is back, that is no new input.
        if (_input.IsCutOff && !_isActive.Value)
            return;
        var direction = args.Value.Vector;
        if (Vector2.DistanceSquared(direction, _moveDirection) <= Constants.EPSILON_T1)
            return;
        _moveDirection = direction;
        // Whoever lets go of the controls or is cut off also comes to rest.
        CountIf(direction != Vector2.Zero);
    }
}
