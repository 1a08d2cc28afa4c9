using Engine;

namespace Game.Match;

/// <summary>How a battle keeps its server and its clients together. Both sides use the same values. Times are seconds.</summary>
public class GameNetworkConfig
{
    /// <summary>The length of a simulation step.</summary>
    public float FixedDeltaTime = World.FixedDeltaTime;

    /// <summary>So far back the server can judge a shot.</summary>
    public float ServerTimeStoredWorldTime = 1.2f;

    /// <summary>So far behind the server a client shows the others, if all goes well.</summary>
    public float ClientTimeInterpolationBufferGameStates = 0.1f;

    /// <summary>At most so far behind.</summary>
    public float ClientMaxTimeInterpolationBuffer = 0.5f;

    /// <summary>How fast a client shows the past, by the ratio of its delay to the one it wants. It rather slows down than runs out of it.</summary>
    public Curve ClientBehaviourInterpolationSpeed = Curve.Straight((0, 0), (0.7f, 0.9f), (1.2f, 1.05f), (3, 1.5f));

    /// <summary>So long a client may wait for the master to announce its player.</summary>
    public float TimeoutServerIdentification = 7;

    /// <summary>So long a client waits for the server to accept its player.</summary>
    public float TimeoutClientIdentification = 10;

    /// <summary>States that the server keeps to send differences to.</summary>
    public int DeltaCompressionBufferSize = 60;

    /// <summary>A client gets the whole state at most this often.</summary>
    public float MinTimeResendToClientFullGameWorld = 3;

    /// <summary>How much the measured clock of the server may vary, by ping; the shortest first.</summary>
    public List<PingDispersionSettings> PingDispersionTable = [new(0, 0.0005f), new(100, 0.001f), new(200, 0.002f)];
}

public record PingDispersionSettings(int PingMS, float DispersionValue);
