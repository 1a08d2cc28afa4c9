using System.Numerics;

namespace Engine;

/// <summary>Shows where its object has just been. Empty whenever it is enabled, and after a jump from where pools hide things.</summary>
public sealed class TrailRenderer : Renderer
{
    // Metres between two places that are worth remembering.
    const float Step = 0.05f;

    readonly List<(Vector3 Place, double Time)> _past = [];

    /// <summary>Seconds until a piece of the trail is gone.</summary>
    public float Seconds { get; set; } = 0.5f;

    /// <summary>Width in metres at the object.</summary>
    public float StartWidth { get; set; } = 0.1f;

    /// <summary>Width in metres at the far end.</summary>
    public float EndWidth { get; set; }

    /// <summary>Colours from the object to the far end.</summary>
    public Gradient Colors { get; set; } = new(Color.White, Color.White.Fade(0));

    /// <summary>Metres from the object along the trail to its far end.</summary>
    public float Length
    {
        get
        {
            var length = 0f;
            var at = Transform.Position;
            for (var i = _past.Count - 1; i >= 0; i--)
            {
                length += Vector3.Distance(at, _past[i].Place);
                at = _past[i].Place;
            }
            return length;
        }
    }

    /// <summary>Forgets where the object has been.</summary>
    public void Clear() => _past.Clear();

    /// <inheritdoc/>
    public override Bounds Bounds
    {
        get
        {
            var box = new Bounds(Transform.Position, Transform.Position);
            foreach (var (place, _) in _past)
                box = box.With(place);
            return box.Grown(Math.Max(StartWidth, EndWidth) / 2);
        }
    }

    /// <inheritdoc/>
    protected internal override int Order => 30;

    /// <inheritdoc/>
    protected internal override void Enabled()
    {
        // A pooled trail is positioned only after it is enabled, so recording starts at the end of the step.
        base.Enabled();
        Clear();
    }

    /// <inheritdoc/>
    protected internal override void Late()
    {
        var gone = 0;
        while (gone < _past.Count && _past[gone].Time + Seconds < World.GameTime)
            gone++;
        _past.RemoveRange(0, gone);
        var place = Transform.Position;
        if (place.Y > World.OutOfSight || _past.Count > 0 && _past[^1].Place.Y > World.OutOfSight)
            Clear();
        if (_past.Count == 0 || Vector3.Distance(_past[^1].Place, place) >= Step)
            _past.Add((place, World.GameTime));
    }

    internal override void Draw(DrawList list, in View view)
    {
        if (_past.Count == 0)
            return;
        list.BeginLoose();
        var at = Transform.Position;
        Add(list, at, 0);
        for (var i = _past.Count - 1; i >= 0; i--)
            if (_past[i].Place != at)
                Add(list, _past[i].Place, Math.Clamp((float)((World.GameTime - _past[i].Time) / Seconds), 0, 1));
        list.EndBand();
        list.EndLoose(Material, null, Bounds.Center);
    }

    void Add(DrawList list, Vector3 place, float age) =>
        list.AddToBand(place, StartWidth + (EndWidth - StartWidth) * age, Colors.At(age), age);
}
