namespace Engine;

/// <summary>An immutable animation of objects that are found by name. All worlds can share it.</summary>
public sealed class AnimationClip
{
    /// <summary>Creates a clip from its length, its tracks and its events.</summary>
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

    /// <summary>The clip's length at normal speed.</summary>
    public float Seconds { get; }

    /// <summary>One track for each object that it moves.</summary>
    public IReadOnlyList<ClipTrack> Tracks { get; }

    /// <summary>The events delivered to the components on the animator's object.</summary>
    public ReadOnlyMemory<ClipEvent> Events { get; }
}

/// <summary>A named event at a time in a clip; see <see cref="IClipListener"/>.</summary>
public readonly record struct ClipEvent(float Seconds, string Text);
