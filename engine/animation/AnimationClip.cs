namespace Engine;

/// <summary>Movement of some objects over time, found by their names. Never changes, so that all worlds share it.</summary>
public sealed class AnimationClip
{
    /// <summary>A clip of some length, of the tracks that move and of texts that are called out on the way.</summary>
    public AnimationClip(string name, float seconds, ClipTrack[] tracks, params ClipEvent[] events)
    {
        if (!(seconds > 0))
            throw new ArgumentException($"The clip \"{name}\" needs a length above 0 seconds, not {seconds}.", nameof(seconds));
        Name = name;
        Seconds = seconds;
        Tracks = tracks;
        Events = events;
    }

    /// <summary>The name it has in its file.</summary>
    public string Name { get; }

    /// <summary>Its length at normal speed.</summary>
    public float Seconds { get; }

    /// <summary>One track for each object that it moves.</summary>
    public IReadOnlyList<ClipTrack> Tracks { get; }

    /// <summary>Texts that the components beside the animator hear on the way.</summary>
    public ReadOnlyMemory<ClipEvent> Events { get; }
}

/// <summary>A text that a clip calls out at a time; see <see cref="IClipListener"/>.</summary>
public readonly record struct ClipEvent(float Seconds, string Text);
