using System.Numerics;

namespace Engine;

public sealed partial class World
{
    readonly List<Tween> _tweens = [];

    /// <summary>Moves a number from one value to another and hands it over in every step. Ends with its owner.</summary>
    public Tween Tween(EngineObject owner, float from, float to, float seconds, Action<float> move) =>
        Tween(owner, seconds, null, part => move(part == 1 ? to : from + (to - from) * part));

    /// <summary>Moves a number from where it is when the delay has passed.</summary>
    public Tween Tween(EngineObject owner, Func<float> from, float to, float seconds, Action<float> move)
    {
        var start = 0f;
        return Tween(owner, seconds, () => start = from(), part => move(part == 1 ? to : start + (to - start) * part));
    }

    /// <summary>Moves a vector from where it is when the delay has passed.</summary>
    public Tween Tween(EngineObject owner, Func<Vector3> from, Vector3 to, float seconds, Action<Vector3> move)
    {
        var start = Vector3.Zero;
        return Tween(owner, seconds, () => start = from(), part => move(part == 1 ? to : start + (to - start) * part));
    }

    /// <summary>Stops all tweens of an owner where they are.</summary>
    public void KillTweens(EngineObject owner)
    {
        foreach (var tween in _tweens)
            if (tween.Owner == owner)
                tween.Kill();
    }

    /// <summary>Jumps to the end of every punch of an object that is still swinging.</summary>
    internal void SettlePunches(Transform transform)
    {
        for (var i = 0; i < _tweens.Count; i++)
            if (_tweens[i] is { IsPunch: true, HasBegun: true } punch && punch.Owner == transform)
                punch.Complete();
    }

    internal Tween Tween(EngineObject owner, float seconds, Action? begin, Action<float> move)
    {
        var tween = new Tween(owner, seconds, begin, move);
        _tweens.Add(tween);
        return tween;
    }

    partial void StepTweens()
    {
        // What begins during this pass first moves in the next.
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            try
            {
                tween.Advance(FrameTime);
            }
            catch (Exception error)
            {
                tween.Kill();
                Report(error, tween.Owner as Component);
            }
        }
        if (count > 0)
            _tweens.RemoveAll(static tween => !tween.IsPlaying);
    }
}
