using System.Buffers.Binary;
using System.Net;
using App.Network;
using Game.Match;
using NotEngineApplication.Network;
using NotEngineApplication.Network.UDP;
using Tests.Net;

namespace Benchmarks.Drills;

/// <summary>Connects to a game server as no member of its match and sends battle messages. It is its own socket, to damage its datagrams.</summary>
sealed class UdpStranger : ILightSocket, IDisposable
{
    /// <summary>Three changed bytes cannot make an account id of it.</summary>
    const int NoAccount = 0x5A5A5A5A;

    const ushort Pieces = 3500;

    static readonly int _pieceLength = new UDPNetworkConnectionConfig().FragmentSize;

    readonly UDPNetworkClient _client;
    StrangerSocket _socket = null!;
    IConnectionProcess? _connecting;
    ushort _connectionID;
    int _nextPiece;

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

    /// <summary>The server then repeats its answers until it gives up.</summary>
    public bool AcknowledgesNothing { get; init; }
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

    public void Identify(int account) =>
        SendMessage(
            NetMsgType.ClientIdentification,
            Noise.Serialize(new MessageIdentification { PlayerID = account }),
            Channels.SystemsMessages
        );

    /// <summary>Sends one more piece of a message of 4 MB, which never becomes whole.</summary>
    public void SendPieceOfMessage()
    {
        if (!IsConnected)
            return;
        // Every other piece touches all pages of the memory that the server sets aside.
        _nextPiece = (_nextPiece + 2) % Pieces;
        var piece = new byte[_pieceLength];
        piece[0] = NetMsgType.SyncFullGameState;
        BinaryPrimitives.WriteUInt16LittleEndian(piece.AsSpan(1), _connectionID);
        piece[3] = (byte)Channels.Reliable;
        piece[4] = 1;
        BinaryPrimitives.WriteUInt16LittleEndian(piece.AsSpan(8), (ushort)_nextPiece);
        BinaryPrimitives.WriteUInt16LittleEndian(piece.AsSpan(10), Pieces);
        _socket.Send(piece);
    }

    public void Dispose() => _client.StopClient();

    void ILightSocket.Send(ReadOnlySpan<byte> datagram)
    {
        Sent++;
        if (AcknowledgesNothing && datagram is [NetworkMessageTypes.AckReliable, ..])
            return;
        if (datagram.Length > 2)
            _connectionID = BinaryPrimitives.ReadUInt16LittleEndian(datagram[1..]);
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
