using ApplicationSystems.DataModels;
using Newtonsoft.Json;

namespace ApplicationSystems;

/// <summary>The master's cache entry for a player's state. The client receives it as its player-state context.</summary>
public class ModelPlayerStateHolder : IModelPlayerState
{
    /// <summary>In seconds of the master's game time.</summary>
    public float LastUseTime { get; set; }

    public int CommandLeftToSave { get; set; }

    /// <summary>The earliest game time of the next save after commands.</summary>
    [JsonIgnore]
    public double NextSaveTime { get; set; }

    /// <summary>The game time of the first command since the last save.</summary>
    [JsonIgnore]
    public double UnsavedSince { get; set; } = double.PositiveInfinity;

    /// <summary>How many saves have failed since the last one that succeeded.</summary>
    [JsonIgnore]
    public int FailedSaves { get; set; }

    public ModelPlayerState PlayerState { get; set; } = new();

    /// <summary>Makes the state due for a save in time.</summary>
    public void CountCommand(double gameTime)
    {
        CommandLeftToSave--;
        UnsavedSince = Math.Min(UnsavedSince, gameTime);
    }
}

public enum TypePeerState
{
    None = 0,
    RegisterPeer = 1,
    ReadyToStart = 2,
    RunGame = 3,
    ShutdownPeer = 4,
    WeHaveProblem = 13,
}

/// <summary>What the master and a game server both know of that game server.</summary>
public class ContextSharedPeer : ISharedContext
{
    public readonly NotifierProperty<TypePeerState> peerState = new();
    public readonly NotifierProperty<int> gameProgress = new();
}
