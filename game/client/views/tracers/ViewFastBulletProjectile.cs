namespace Game.Views;

/// <summary>A bullet that flies from the muzzle to where it hits and lingers until its trail has faded.</summary>
public class ViewFastBulletProjectile : ViewProjectileBase
{
    /// <summary>A squared distance.</summary>
    const float FLOAT_FAULT = 0.001f;

    bool _hasArrived;
    float _timer;

    public Vector3 From { get; private set; }

    public Vector3 To { get; private set; }

    public float LifeTimeAfterMoveCompleted { get; set; } = 0.3f;

    /// <summary>Metres a second.</summary>
    public float MoveSpeed { get; set; }

    public TrailRenderer Trail { get; set; } = null!;

    /// <summary>
    /// The bullet itself, along the object's forward axis. It is seen in the frame of the shot, when there is no trail yet.
    /// </summary>
    public Renderer Streak { get; set; } = null!;

    public override void Init(Vector3 from, Vector3 to)
    {
        From = from;
        To = to;
        Transform.Set(from, Rotations.Look(to - from));
        _timer = LifeTimeAfterMoveCompleted;
        _hasArrived = false;
        Trail.IsEnabled = true;
        Streak.IsEnabled = true;
    }

    public override bool Advance(float seconds)
    {
        Transform.Position = Vectors.MoveTowards(Transform.Position, To, MoveSpeed * seconds);
        if (Vector3.DistanceSquared(Transform.Position, To) >= FLOAT_FAULT)
            return true;
        if (!_hasArrived)
        {
            _hasArrived = true;
            Streak.IsEnabled = false;
            ShowImpact(From, To);
        }
        _timer -= seconds;
        return _timer >= 0;
    }

    public override void Uninit()
    {
        Trail.IsEnabled = false;
        Streak.IsEnabled = false;
    }
}
