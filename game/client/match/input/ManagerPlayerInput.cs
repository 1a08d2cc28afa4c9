using App.Network;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Sends the player's input and requests to the game server.</summary>
public class ManagerPlayerInput : ISystem
{
    readonly IUDPClient _engineNetClient;
    readonly EmptyMessage _emptyMessage = new();
    readonly List<IInputInfo> _inputInfoList = [];
    readonly InputInfo<MessageWeaponChangeInput> _inputWeaponChange;
    readonly MessageClientRequestRespawn _messageClientRequestRespawn = new();
    readonly MessageClientRequestThrowGrenade _messageClientRequestThrowGrenade = new();
    readonly MessageInputShooting _messageInputShooting = new();
    readonly MessageLikeCharacter _messageLikeCharacter = new();
    bool _sendInput;

    public ManagerPlayerInput(IUDPClient engineNetClient)
    {
        _engineNetClient = engineNetClient;
        InputClient = new(engineNetClient);
        _inputWeaponChange = new(engineNetClient, NetMsgType.ClientInputWeaponChange, Channels.FastReliable, sendAlways: false);
        _inputInfoList.AddRange([InputClient, _inputWeaponChange]);
    }

    /// <summary>The player wants to leave the battle.</summary>
    public GameEvent<GameEventArgs> OnLeaveGame { get; } = new();

    public InputClientInfo InputClient { get; }

    /// <summary>Sends the pending input. It runs last in the fixed step.</summary>
    public void Execute()
    {
        if (!_sendInput)
            return;
        foreach (var info in _inputInfoList)
        {
            if (!info.SendAlways && !info.NeedSend)
                continue;
            info.NeedSend = false;
            info.Send();
        }
    }

    /// <summary>Turns the per-step input messages on or off.</summary>
    public void ChangeSendInput(bool send) => _sendInput = send;

    /// <summary>Sets the movement direction on the world's XZ plane, from the next step on.</summary>
    public void SendInput(Vector2 moveDirection) => InputClient.MoveDirection = new(moveDirection);

    /// <inheritdoc cref="SendInput"/>
    public void SendDirection(Vector3 lookDirection) => InputClient.Value.LookDirection = lookDirection;

    /// <inheritdoc cref="SendInput"/>
    public void SendIsAim(bool isAim) => InputClient.Value.IsAim = isAim;

    /// <summary>Requests one jump in the next tick.</summary>
    public void JumpInput() => InputClient.OnJump.Dispatch(this, GameEventArgs.Empty);

    /// <summary>Queues a weapon change for the next step. The last call wins.</summary>
    public void SendWeaponChange(ID weaponID)
    {
        _inputWeaponChange.Value.WeaponID = weaponID;
        _inputWeaponChange.NeedSend = true;
    }

    public void SendIdentification(int playerID)
    {
        LoggerClientCommon.LogInfo($"Send to server identificate: {playerID}.");
        Send(NetMsgType.ClientIdentification, new MessageIdentification { PlayerID = playerID }, Channels.SystemsMessages);
    }

    public void SendReload() => Send(NetMsgType.ClientRequestReloadWeapon, _emptyMessage, Channels.FastReliable);

    /// <summary>
    /// Sends the aim of automatic fire. The next message replaces a lost one, but a click sends only the first, which is therefore reliable.
    /// </summary>
    public void SendAutomaticShooting(Vector3 position, Vector3 direction, float visibleWorldTime) =>
        SendShooting(position, direction, visibleWorldTime, _messageInputShooting.IsShooting ? Channels.Unreliable : Channels.FastReliable);

    /// <summary>Sends a single shot reliably.</summary>
    public void SendShootingFastReliable(Vector3 position, Vector3 direction, float visibleWorldTime) =>
        SendShooting(position, direction, visibleWorldTime, Channels.FastReliable);

    public void SendStopShooting()
    {
        _messageInputShooting.IsShooting = false;
        Send(NetMsgType.ClientInputShooting, _messageInputShooting, Channels.Unreliable);
    }

    public void SendThrowGrenade(Vector3 position, Vector3 direction, Vector3 additionalForce)
    {
        var message = _messageClientRequestThrowGrenade;
        message.Position = position;
        message.Direction = direction;
        message.AdditionalForce = additionalForce;
        Send(NetMsgType.ClientRequestThrowGrenade, message, Channels.FastReliable);
    }

    public void SendStartBattle() => Send(NetMsgType.ClientRequestStartBattle, new MessageClientRequestStartBattle(), Channels.Reliable);

    public void SendRespawnRequest() => Send(NetMsgType.ClientRequestRespawn, _messageClientRequestRespawn, Channels.FastReliable);

    public void SendLikeCharacter(ID characterID)
    {
        _messageLikeCharacter.CharacterID = characterID;
        Send(NetMsgType.ClientRequestLikeCharacter, _messageLikeCharacter, Channels.FastReliable);
    }

    public void DispatchLeaveGame() => OnLeaveGame.Dispatch(this, GameEventArgs.Empty);

    void SendShooting(Vector3 position, Vector3 direction, float visibleWorldTime, Channels channel)
    {
        var message = _messageInputShooting;
        message.IsShooting = true;
        message.ShootingPosition = position;
        message.Direction = direction;
        message.VisibleWorldTime = visibleWorldTime;
        Send(NetMsgType.ClientInputShooting, message, channel);
    }

    void Send(byte messageID, SMessageBase message, Channels channel) =>
        _engineNetClient.SendMessageToServerByChannel(messageID, message, channel);
}
