namespace Game.Match;

/// <summary>A player's current input. It exists only on the server.</summary>
public class ModelPlayerInput : ModelNetworkBase
{
    /// <summary>The player's account.</summary>
    public int PlayerID { get; set; }

    /// <summary>The movement direction of the current tick.</summary>
    public NotifierProperty<ExactNormalizedVector2> InputMoveDirection { get; } = new();

    /// <inheritdoc cref="InputMoveDirection"/>
    public NotifierProperty<bool> InputJump { get; } = new();

    /// <summary>Whether the player moves in the current tick.</summary>
    public NotifierProperty<bool> InputMove { get; } = new();

    /// <summary>No input has arrived for a while, so the server has stopped the player.</summary>
    public bool IsCutOff { get; set; }

    public NotifierProperty<Vector3> InputLookDirection { get; } = new();

    public NotifierProperty<bool> InputAim { get; } = new();

    /// <summary>The latest shooting message. Every assignment raises the event, even of an equal value.</summary>
    public NotifierProperty<MessageInputShooting> ShootingModel { get; } = new(new MessageInputShooting(), TypeDispatchEventMode.Always);

    public GameEvent<GameEventSimpleArg<ID>> OnInputWeaponChange { get; } = new();

    public GameEvent<GameEventArgs> OnReceiveRequestReloadWeapon { get; } = new();

    public GameEvent<GameEventSimpleArg<MessageClientRequestRespawn>> OnReceiveRequestRespawn { get; } = new();

    public GameEvent<GameEventSimpleArg<MessageClientRequestStartBattle>> OnReceiveRequestStartBattle { get; } = new();

    public GameEvent<GameEventSimpleArg<ID>> OnReceiveLikeCharacter { get; } = new();

    public GameEvent<GameEventSimpleArg<MessageClientRequestThrowGrenade>> OnReceiveRequestThrowGrenade { get; } = new();
}
