using System.Numerics;

namespace Engine;

/// <summary>Throws out small pictures that always face the camera: sparks, smoke, dust. They fly on where they are when the object moves.</summary>
public sealed class ParticleEmitter : Renderer
{
    /// <summary>Seconds for which one play throws out particles.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>True if it begins again after its duration.</summary>
    public bool Loops { get; set; }

    /// <summary>True if it plays as soon as it is enabled.</summary>
    public bool PlaysAtOnce { get; set; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Particles at the very beginning of a play.</summary>
    public int Burst { get; set; }

    /// <summary>The most particles there can be; what is beyond is not thrown out.</summary>
    public int Most { get; init; } = 100;

    /// <summary>Seconds that a particle lives, at least and at most.</summary>
    public Vector2 Life { get; set; } = new(0.5f, 1);

    /// <summary>Metres a second, at least and at most.</summary>
    public Vector2 Speed { get; set; } = new(1, 2);

    /// <summary>Size in metres at birth, at least and at most.</summary>
    public Vector2 Size { get; set; } = new(0.1f, 0.2f);

    /// <summary>How many times its first size a particle has at its end.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>Degrees by which a particle's way may differ from the object's forward direction; 180 goes everywhere.</summary>
    public float Spread { get; set; } = 20;

    /// <summary>Metres around the object within which particles begin.</summary>
    public float Radius { get; set; }

    /// <summary>Metres a second by which gravity speeds particles up each second; negative lets them rise.</summary>
    public float Gravity { get; set; }

    /// <summary>The part of its speed that a particle loses in a second, 0 to 1.</summary>
    public float Drag { get; set; }

    /// <summary>Colours over a particle's life.</summary>
    public Gradient Colors { get; set; } = new(Color.White, Color.White.Fade(0));

    /// <summary>True while it throws out particles or some still live.</summary>
    public bool IsPlaying => throw new NotImplementedException();

    /// <summary>Begins anew, and with it all emitters below this object. Living particles live on.</summary>
    public void Play() => throw new NotImplementedException();

    /// <summary>Throws out no more, and neither do the emitters below. Living particles live out their time.</summary>
    public void Stop() => throw new NotImplementedException();

    /// <inheritdoc/>
    public override Bounds Bounds => throw new NotImplementedException();
}
