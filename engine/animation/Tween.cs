namespace Engine;

/// <summary>An animated value. It ends silently when its owner is destroyed.</summary>
public sealed class Tween
{
    readonly Action? _begin;
    readonly Action<float> _move;
    readonly float _seconds;
    Func<float, float> _ease;
    Curve? _curve;
    Action? _completed;
    float _time;

    internal Tween(EngineObject owner, float seconds, Action? begin, Action<float> move)
    {
        Owner = owner;
        _seconds = seconds;
        _begin = begin;
        _move = move;
        _ease = Engine.Ease.GetFunc(EaseType.QuadOut);
    }

    /// <summary>The object that owns the tween.</summary>
    public EngineObject Owner { get; }

    /// <summary>True until it has reached its end, was killed, or lost its owner; during its delay too.</summary>
    public bool IsPlaying
    {
        get => field && Owner.Exists();
        private set;
    } = true;

    /// <summary>Waits some seconds before it begins. Where it starts from is looked up then.</summary>
    public Tween Delay(float seconds)
    {
        _time = -seconds;
        return this;
    }

    /// <summary>Sets the easing; the default is quadratic ease-out.</summary>
    public Tween Ease(EaseType type)
    {
        _ease = Engine.Ease.GetFunc(type);
        _curve = null;
        return this;
    }

    /// <summary>Moves along a curve from time 0 to 1, where 0 is the start value and 1 the end value.</summary>
    public Tween Ease(Curve curve)
    {
        _curve = curve;
        return this;
    }

    /// <summary>Called once when it reaches its end, also through <see cref="Complete"/>, never when it is killed.</summary>
    public Tween Then(Action completed)
    {
        _completed += completed;
        return this;
    }

    /// <summary>Stops it where it is.</summary>
    public void Kill() => IsPlaying = false;

    /// <summary>Jumps to its end.</summary>
    public void Complete()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Begin();
        // Some easing functions miss 1 by a hair; a curve may end anywhere on purpose.
        _move(_curve?.At(1) ?? 1);
        _completed?.Invoke();
    }

    internal bool IsPunch { get; set; }

    internal bool HasBegun { get; private set; }

    internal void Advance(float seconds)
    {
        _time += seconds;
        if (_time < 0 || !IsPlaying)
            return;
        if (_time >= _seconds)
        {
            Complete();
            return;
        }
        Begin();
        var part = _time / _seconds;
        _move(_curve?.At(part) ?? _ease(part));
    }

    void Begin()
    {
        if (HasBegun)
            return;
        _begin?.Invoke();
        HasBegun = true;
    }
}
