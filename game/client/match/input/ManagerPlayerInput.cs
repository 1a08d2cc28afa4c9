using System.Numerics;
using App.Network;
using ApplicationSystems;
using Core.EventSystem;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Tells the server everything that the player wants.</summary>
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

    /// <summary>The last thing of the player's fixed step.</summary>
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

    /// <summary>Whether the server is to hear of each step.</summary>
    public void ChangeSendInput(bool send) => _sendInput = send;

    /// <summary>Where to move, in the world's X and Z. From the next step on.</summary>
    public void SendInput(Vector2 moveDirection) => InputClient.MoveDirection = new(moveDirection);

    /// <inheritdoc cref="SendInput"/>
    public void SendDirection(Vector3 lookDirection) => InputClient.Value.LookDirection = lookDirection;

    /// <inheritdoc cref="SendInput"/>
    public void SendIsAim(bool isAim) => InputClient.Value.IsAim = isAim;

    /// <summary>Once, in the next tick.</summary>
    public void JumpInput() => InputClient.OnJump.Dispatch(this, GameEventArgs.Empty);

    /// <summary>With the next step. Of several weapons the last counts.</summary>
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

    /// <summary>A moment of steady fire: the next one makes up for a lost one.</summary>
    public void SendShootingUnreliable(Vector3 position, Vector3 direction, float visibleWorldTime) =>
        SendShooting(position, direction, visibleWorldTime, Channels.Unreliable);

    /// <summary>A single shot.</summary>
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
