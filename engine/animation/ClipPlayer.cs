namespace Engine;

/// <summary>Plays single clips on the objects below its own, when it is told to.</summary>
public sealed class ClipPlayer : Component, IAnimated
{
    readonly List<Share> _shares = [];
    Skeleton? _skeleton;
    AnimationClip? _clip;
    double _time;

    /// <summary>The clips it knows; the first one is the default.</summary>
    public IReadOnlyList<AnimationClip> Clips
    {
        get;
        set
        {
            field = value;
            _skeleton = null;
            _clip = null;
        }
    } = [];

    /// <summary>True if a clip begins again at its end.</summary>
    public bool Loops { get; set; }

    /// <summary>True from <see cref="Play()"/> until the clip's end or <see cref="Stop"/>.</summary>
    public bool IsPlaying => _clip is not null;

    /// <summary>Plays the default clip from its beginning; does nothing if there is none.</summary>
    public void Play() => Start(Clips.Count > 0 ? Clips[0] : null);

    /// <summary>Plays a clip from its beginning; fails for a name it does not know.</summary>
    public void Play(string clip) =>
        Start(
            Clips.FirstOrDefault(known => known.Name == clip)
                ?? throw new KeyNotFoundException(
                    $"{Object.Name} has no clip \"{clip}\". It has: {string.Join(", ", Clips.Select(known => known.Name))}."
                )
        );

    /// <summary>Stops where it is.</summary>
    public void Stop() => _clip = null;

    void Start(AnimationClip? clip)
    {
        _clip = clip;
        _time = 0;
    }

    void IAnimated.Step(float seconds)
    {
        if (_clip is not { } clip)
            return;
        _skeleton ??= new Skeleton(Transform, Clips);
        var before = _time;
        _time += seconds / clip.Seconds;
        if (_time >= 1 && !Loops)
            _clip = null;
        _shares.Clear();
        _shares.Add(new Share(_skeleton.TracksOf(clip), (float)(Loops ? _time - Math.Floor(_time) : Math.Min(_time, 1)), 1));
        _skeleton.ResetToRestPose();
        _skeleton.Mix(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_shares), null);
        _skeleton.Write();
        PlayableState.Call(this, clip, before, _time, Loops);
    }

    /// <inheritdoc/>
    protected internal override void Enabled() => World.JoinAnimated(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.LeaveAnimated(this);
}
