namespace Game.Views;

/// <summary>The effect of a hit on a wall or a body, without the shot's path.</summary>
public class ViewImpact : ViewProjectileBase
{
    /// <summary>Longer than any of its particles lives.</summary>
    const float LifeTime = 0.5f;

    float _timer;

    public override void Init(Vector3 from, Vector3 to)
    {
        _timer = LifeTime;
        ShowImpact(from, to);
    }

    public override bool Advance(float seconds)
    {
        _timer -= seconds;
        return _timer >= 0;
    }

    public override void Uninit() { }
}
