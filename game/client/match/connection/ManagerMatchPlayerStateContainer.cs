using Core.Serialization;
using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Holds the local player's account id and the player state used in this battle.</summary>
public class ManagerMatchPlayerStateContainer(IUDPClient client, ISerializer serializer) : IInitializable, IDisposable
{
    /// <summary>The player's account.</summary>
    public int PlayerID { get; private set; }

    /// <summary>The state received from the game server; null until it has accepted the player.</summary>
    public ModelPlayerState? PlayerState { get; private set; }

    public void SetPlayerID(int playerID) => PlayerID = playerID;

    public void Initialize() => client.RegisterNetworkHandler(NetMsgType.IdentificationResult, HandleIdentificationResult);

    public void Dispose() => client.UnregisterNetworkHandler(NetMsgType.IdentificationResult, HandleIdentificationResult);

    void HandleIdentificationResult(NetMessage message)
    {
        var result = message.ReadMessage<MessageGameServerIdentificationResult>();
        if (result.Success)
            PlayerState = serializer.Deserialize<ModelPlayerState>(result.PlayerState);
    }
}
