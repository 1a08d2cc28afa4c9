using System.Net;
using App.Network;
using Game.Match;
using NotEngineApplication.Network.UDP;
using Tests.Net;

namespace Benchmarks.Drills;

/// <summary>Connects to a game server as no member of its match and sends battle messages. It is its own socket, to damage its datagrams.</summary>
sealed class UdpStranger : ILightSocket, IDisposable
{
    /// <summary>Three changed bytes cannot make an account id of it.</summary>
    const int NoAccount = 0x5A5A5A5A;

    readonly UDPNetworkClient _client;
    LightSocketLowLevel _socket = null!;
    IConnectionProcess? _connecting;

    public UdpStranger(Site site, int port)
    {
        _client = new(new(), site, new NetworkLogger(), site.World.Clock, OpenSocket);
        _client.CreateClient("127.0.0.1", port);
    }

    public static (byte Id, byte[] Body)[] Messages { get; } =
    [
        (NetMsgType.ClientIdentification, Noise.Serialize(new MessageIdentification { PlayerID = NoAccount })),
        (NetMsgType.ClientInputState, Noise.Serialize(new MessageInputClientState())),
        (NetMsgType.ClientInputWeaponChange, Noise.Serialize(new MessageWeaponChangeInput())),
        (NetMsgType.ClientSyncTicks, Noise.Serialize(new MessageNetworkUShort())),
        (NetMsgType.ClientInputShooting, Noise.Serialize(new MessageInputShooting())),
        (NetMsgType.ClientRequestLikeCharacter, Noise.Serialize(new MessageLikeCharacter())),
        (NetMsgType.ClientRequestThrowGrenade, Noise.Serialize(new MessageClientRequestThrowGrenade())),
        (NetMsgType.TimeSynchronization, Noise.Serialize(new MessageSynchronizeTime())),
        (NetMsgType.ConsoleCommand, Noise.Serialize(new ApplicationSystems.MessageBytes(ConsoleCommandFormat.Write(new CmdFillBots())))),
        (NetMsgType.ClientRequestRespawn, []),
        (NetMsgType.ClientRequestReloadWeapon, []),
        (NetMsgType.ClientRequestStartBattle, []),
        (NetMsgType.ClientRequestGetFullState, []),
        (NetMsgType.SyncFullGameState, []),
    ];

    public bool IsConnected => _client.Connected.Value;
    public bool DamagesDatagrams { get; set; }
    public int Sent { get; private set; }

    /// <summary>Keeps the connection, or makes a new one.</summary>
    public void Tick()
    {
        if (!IsConnected && _connecting?.State != ConnectionProcessState.ConnectedProcess)
            _connecting = _client.Connect();
        _client.Tick();
    }

    public void SendMessage(byte id, byte[] body, Channels channel)
    {
        if (IsConnected)
            _client.SendMessageToServerByChannel(id, new RawMessage(body), channel);
    }

    public void SendNoise()
    {
        var (id, body) = Messages[Random.Shared.Next(Messages.Length)];
        var channels = Enum.GetValues<Channels>();
        SendMessage(id, Random.Shared.Next(4) == 0 ? Noise.Bytes(200) : Noise.Mutate(body), channels[Random.Shared.Next(channels.Length)]);
    }

    public void Dispose() => _client.StopClient();

    void ILightSocket.Send(ReadOnlySpan<byte> datagram)
    {
        Sent++;
        var damaged = DamagesDatagrams && Random.Shared.Next(3) == 0 ? Noise.Mutate(datagram) : datagram;
        // The small numbers in another message could pass for a member's id.
        _socket.Send(damaged is [NetMsgType.ClientIdentification, ..] ? datagram : damaged);
    }

    void ILightSocket.Connect(IPEndPoint remote) => _socket.Connect(remote);

    bool ILightSocket.Receive(out LowReceivedPacket packet) => _socket.Receive(out packet);

    void ILightSocket.Close() => _socket.Close();

    void ILightSocket.Listen(int port) => throw new NotSupportedException();

    void ILightSocket.SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram) => throw new NotSupportedException();

    ILightSocket OpenSocket()
    {
        _socket = new();
        return this;
    }
}
