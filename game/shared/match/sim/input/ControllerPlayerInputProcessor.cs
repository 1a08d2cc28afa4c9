namespace Game.Match;

/// <summary>
/// Validates one player's input messages, which are untrusted. Movement is buffered for its tick; everything else applies at once.
/// </summary>
public class ControllerPlayerInputProcessor(ServerAggregatorManagersNetworkModels models, Clock clock)
    : ControllerBaseDefinitions<ModelPlayerInput, DefinitionPlayerInputProcessor>
{
    /// <summary>How long the last direction is repeated when no input arrives, in seconds.</summary>
    const double TIME_DROP_INPUT = 1;

    const float MAX_ADDITIONAL_FORCE = 10;

    /// <summary>
    /// The ticks for which a pulled trigger stays pulled. An automatic weapon would never fire for a click whose messages arrive in the same
    /// tick, and after only one tick other players would often miss the shot. No weapon fires twice in this time.
    /// </summary>
    const int ShortestPull = 2;

    readonly GameEventSimpleArg<MessageClientRequestRespawn> _argRequestRespawn = new(new());
    readonly GameEventSimpleArg<ID> _idArgs = new(default);

    /// <summary>
    /// A ring buffer of input by tick. It holds all that a player does during the longest stall that <see cref="ServerUpdater"/> makes up for,
    /// because it arrives at once.
    /// </summary>
    readonly (ushort Tick, bool IsKnown, BufferedInput Input)[] _clientInputBuffer = new (ushort, bool, BufferedInput)[256];

    double _timeDropInput;

    /// <summary>The tick in which the trigger was last pulled.</summary>
    int _pullTick = -ShortestPull;

    /// <summary>True if it was released too soon and is still held.</summary>
    bool _isReleaseDue;

    /// <summary>What the player's messages may add to the log, because a client can send refused requests at any rate.</summary>
    public LogQuota LogQuota { get; private set; } = null!;

    public void SetPlayerID(int playerID)
    {
        Model.PlayerID = playerID;
        LogQuota = new($"Player {playerID}", clock);
    }

    public void ReceiveInput(MessageInputClientState inputState)
    {
        _timeDropInput = clock.Now + TIME_DROP_INPUT;
        var inputs = inputState.Inputs;
        Model.InputAim.Value = inputState.IsAim;
        var first = Math.Max(inputState.StateID.Value - inputs.Count + 1, 0);
        for (var i = 0; i < inputs.Count; i++)
        {
            var tick = first + i;
            if (tick < models.Tick || tick >= models.Tick + _clientInputBuffer.Length)
                continue;
            // Each input is sent several times; the first copy wins.
            ref var place = ref _clientInputBuffer[tick % _clientInputBuffer.Length];
            if (!place.IsKnown || place.Tick != tick)
                place = ((ushort)tick, true, inputs[i]);
        }
    }

    public void ReceiveInputLookAt(Vector3 lookAtDirection)
    {
        if (TryNormalize(lookAtDirection, out var direction))
            Model.InputLookDirection.Value = direction;
    }

    /// <summary>Stores a copy, because the message object is reused.</summary>
    public void ReceiveShooting(MessageInputShooting message)
    {
        var isDirected =
            TryNormalize(message.Direction, out var direction)
            && IsFinite(message.ShootingPosition)
            && float.IsFinite(message.VisibleWorldTime);
        if (message.IsShooting && !isDirected)
            return;
        var shooting = Model.ShootingModel.Value;
        if (message.IsShooting && !shooting.IsShooting)
            _pullTick = models.Tick;
        _isReleaseDue = !message.IsShooting && models.Tick < _pullTick + ShortestPull;
        if (_isReleaseDue)
            return;
        shooting.IsShooting = message.IsShooting;
        if (isDirected)
        {
            shooting.Direction = direction;
            shooting.ShootingPosition = message.ShootingPosition;
            shooting.VisibleWorldTime = message.VisibleWorldTime;
        }
        Model.ShootingModel.Value = shooting;
    }

    public void ReceiveWeaponChange(ID weaponID)
    {
        _idArgs.value = weaponID;
        Model.OnInputWeaponChange.Dispatch(this, _idArgs);
    }

    public void ReceiveReloadWeapon() => Model.OnReceiveRequestReloadWeapon.Dispatch(this, GameEventArgs.Empty);

    public void ReceiveRequestRespawn(MessageClientRequestRespawn message)
    {
        _argRequestRespawn.value = message;
        Model.OnReceiveRequestRespawn.Dispatch(this, _argRequestRespawn);
    }

    public void ReceiveRequestStartBattle(MessageClientRequestStartBattle message) =>
        Model.OnReceiveRequestStartBattle.Dispatch(this, new(message));

    public void ReceiveRequestLikeCharacter(MessageLikeCharacter message) =>
        Model.OnReceiveLikeCharacter.Dispatch(this, new(message.CharacterID));

    public void ReceiveRequestThrowGrenade(MessageClientRequestThrowGrenade message)
    {
        if (!IsFinite(message.Position) || !IsFinite(message.Direction) || !IsFinite(message.AdditionalForce))
            return;
        message.Direction = Vectors.Normalize(message.Direction);
        if (message.AdditionalForce.Length() > MAX_ADDITIONAL_FORCE)
            message.AdditionalForce = Vectors.Normalize(message.AdditionalForce) * MAX_ADDITIONAL_FORCE;
        Model.OnReceiveRequestThrowGrenade.Dispatch(this, new(message));
    }

    /// <summary>Stops the player and discards buffered movement.</summary>
    public void DropInputMove()
    {
        Model.InputMoveDirection.Value = ExactNormalizedVector2.Zero;
        DropBufferedMove();
    }

    /// <summary>Discards buffered movement. The player goes on in his last direction.</summary>
    public void DropBufferedMove() => Array.Clear(_clientInputBuffer);

    /// <summary>Applies the input of the current tick.</summary>
    public void Execute()
    {
        LogQuota.WriteSummary();
        if (_isReleaseDue && models.Tick >= _pullTick + ShortestPull)
            ReceiveShooting(new());
        var (tick, isKnown, input) = _clientInputBuffer[models.Tick % _clientInputBuffer.Length];
        var isDue = isKnown && tick == models.Tick;
        Model.IsCutOff = !isDue && clock.Now > _timeDropInput;
        if (isDue)
            Model.InputMoveDirection.Value = input.MoveDirection.ClampMagnitude(1);
        else if (Model.IsCutOff)
            Model.InputMoveDirection.Value = ExactNormalizedVector2.Zero;
        Model.InputJump.Value = isDue && input.IsJump;
        Model.InputMove.Value = Model.InputMoveDirection.Value != ExactNormalizedVector2.Zero;
    }

    static bool IsFinite(Vector3 vector) => float.IsFinite(vector.LengthSquared());

    /// <summary>Returns false for a vector that is not a valid direction.</summary>
    static bool TryNormalize(Vector3 vector, out Vector3 direction)
    {
        direction = IsFinite(vector) ? Vectors.Normalize(vector) : default;
        return direction != default;
    }
}
