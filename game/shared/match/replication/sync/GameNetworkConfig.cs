namespace Game.Match;

/// <summary>The battle's network settings, shared by server and clients. Times are in seconds.</summary>
public class GameNetworkConfig
{
    /// <summary>The length of a simulation step.</summary>
    public float FixedDeltaTime = World.FixedDeltaTime;

    /// <summary>The longest rewind of lag compensation.</summary>
    public float ServerTimeStoredWorldTime = 1.2f;

    /// <summary>The target interpolation delay.</summary>
    public float ClientTimeInterpolationBufferGameStates = 0.1f;

    /// <summary>The longest interpolation delay.</summary>
    public float ClientMaxTimeInterpolationBuffer = 0.5f;

    /// <summary>
    /// The playback speed by the ratio of the current interpolation delay to the target. Playback slows down before the buffer runs dry.
    /// </summary>
    public Curve ClientBehaviourInterpolationSpeed = Curve.Straight((0, 0), (0.7f, 0.9f), (1.2f, 1.05f), (3, 1.5f));

    /// <summary>How long the server waits for the master to announce a player.</summary>
    public float TimeoutServerIdentification = 7;

    /// <summary>How long a client waits for the answer to its identification.</summary>
    public float TimeoutClientIdentification = 10;

    /// <summary>The number of snapshots that the server keeps as delta baselines.</summary>
    public int DeltaCompressionBufferSize = 60;

    /// <summary>The shortest time between two full snapshots to one client.</summary>
    public float MinTimeResendToClientFullGameWorld = 3;

    /// <summary>The allowed spread of clock samples by ping, in ascending order of ping.</summary>
    public List<PingDispersionSettings> PingDispersionTable = [new(0, 0.0005f), new(100, 0.001f), new(200, 0.002f)];
}

public record PingDispersionSettings(int PingMS, float DispersionValue);
