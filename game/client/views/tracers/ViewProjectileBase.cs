using EngineCore.Pool;

namespace Game.Views;

/// <summary>The pooled picture of one shot's path.</summary>
public abstract class ViewProjectileBase : EnginePoolableObject
{
    /// <summary>Shows the path between two points of the world.</summary>
    public abstract void Init(Vector3 from, Vector3 to);

    /// <summary>Goes on by some seconds; false when it has ended.</summary>
    public abstract bool Advance(float seconds);

    public abstract void Uninit();

    /// <summary>The sparks where the shot ends, thrown back along its path.</summary>
    public ParticleEmitter? Impact { get; set; }

    protected void ShowImpact(Vector3 from, Vector3 to)
    {
        var back = Vectors.Normalize(from - to);
        // A little before the wall, which would hide half of each particle.
        Impact?.Transform.Set(to + back * 0.15f, Rotations.Look(back));
        Impact?.Play();
    }
}
