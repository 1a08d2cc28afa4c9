using System.Text;

namespace Game.Match;

/// <summary>One match, as the master announces it to the game server and to the players.</summary>
public class GameInfo : SharedArgsMessage
{
    const string OwnMachine = "127.0.0.1";

    /// <summary>Where the game server listens to players.</summary>
    public string ip = OwnMachine;

    /// <inheritdoc cref="ip"/>
    public int port = -1;

    public uint MatchID;
    public bool isDebugGame;

    /// <summary>A client hosts the match itself.</summary>
    public bool isHost;

    public int maxPlayers;

    /// <summary>The scene to load.</summary>
    public string mapName = "SceneGame_level_1";

    /// <summary>One of <see cref="Constants.Matches"/>.</summary>
    public string matchType = Constants.Matches.CAPTURE_POINT;

    /// <summary>Mode-specific parameters, keyed by <see cref="Constants.GameInfoParams"/>.</summary>
    public Dictionary<string, string> customParams { get; set; } = [];

    /// <summary>A match hosted on this device.</summary>
    public static GameInfo GetLocalGame() =>
        new()
        {
            ip = OwnMachine,
            port = 989,
            maxPlayers = 5,
            isHost = true,
            matchType = Constants.Matches.TEAM_FIGHT,
        };

    public override void Deserialize(SNetworkReader reader)
    {
        ip = reader.ReadString();
        port = reader.ReadInt32();
        MatchID = reader.ReadUInt32();
        isDebugGame = reader.ReadBoolean();
        isHost = reader.ReadBoolean();
        maxPlayers = reader.ReadInt32();
        mapName = reader.ReadString();
        matchType = reader.ReadString();
        customParams.Clear();
        for (var left = reader.ReadInt32(); left > 0; left--)
            customParams.Add(reader.ReadString(), reader.ReadString());
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(ip);
        writer.Write(port);
        writer.Write(MatchID);
        writer.Write(isDebugGame);
        writer.Write(isHost);
        writer.Write(maxPlayers);
        writer.Write(mapName);
        writer.Write(matchType);
        writer.Write(customParams.Count);
        foreach (var (name, value) in customParams)
        {
            writer.Write(name);
            writer.Write(value);
        }
    }

    public override string ToString()
    {
        var text = new StringBuilder()
            .AppendLine($"ip: {ip}. port: {port}, debug: {isDebugGame}. IsHost: {isHost}")
            .AppendLine($"map: {mapName}, match: {matchType}")
            .AppendLine("params: ");
        foreach (var (name, value) in customParams)
            text.AppendLine($"{name} : {value}");
        return text.ToString();
    }
}
