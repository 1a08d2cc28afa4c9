namespace Engine;

/// <summary>A state with the clips of one animator.</summary>
sealed class PlayableState
{
    readonly Animator _animator;
    readonly (AnimationClip Clip, ClipTrack?[] Tracks)[] _clips;
    readonly float[] _weights;
    bool _keepsWeights;

    public PlayableState(Animator animator, AnimatorState state, Skeleton skeleton, IReadOnlyList<AnimationClip> clips)
    {
        _animator = animator;
        State = state;
        var found = new List<(AnimationClip, ClipTrack?[])>();
        foreach (var (_, name) in state.Blend?.Clips ?? [])
        {
            if (clips.FirstOrDefault(clip => clip.Name == name) is { } clip)
                found.Add((clip, skeleton.TracksOf(clip)));
            else
                animator.World.Report(
                    new KeyNotFoundException(
                        $"{animator.Object.Name} has no clip \"{name}\" for its state \"{state.Name}\" and will not animate in it. It has: {string.Join(", ", clips.Select(clip => clip.Name))}."
                    ),
                    animator
                );
        }
        // With a clip missing, the blend positions would no longer match the clips.
        _clips = found.Count == state.Blend?.Clips.Count ? [.. found] : [];
        _weights = new float[_clips.Length];
        if (_weights.Length == 1)
            _weights[0] = 1;
    }

    PlayableState(PlayableState other)
    {
        _animator = other._animator;
        _clips = other._clips;
        _weights = [.. other._weights];
        State = other.State;
    }

    public AnimatorState State { get; }

    /// <summary>The weighted length of the blend at the last evaluation.</summary>
    public double Seconds { get; private set; } = 1;

    /// <summary>Returns the same state for a new start. This one keeps its mixture of clips from now on.</summary>
    public PlayableState Renew()
    {
        _keepsWeights = true;
        return new(this);
    }

    public void CalculateWeights(ReadOnlySpan<double> values)
    {
        if (_clips.Length == 0 || _keepsWeights)
            return;
        if (_clips.Length > 1)
            State.Blend!.CalculateWeights(values, _weights);
        Seconds = 0;
        for (var i = 0; i < _clips.Length; i++)
            Seconds += _weights[i] * _clips[i].Clip.Seconds;
    }

    public void Add(List<Share> shares, double time, float weight)
    {
        var part = (float)(State.Loops ? time - Math.Floor(time) : Math.Min(time, 1));
        for (var i = 0; i < _clips.Length; i++)
            if (_weights[i] * weight > 0.0001f)
                shares.Add(new Share(_clips[i].Tracks, part, _weights[i] * weight));
    }

    /// <summary>Delivers the events of the clip with the highest weight between two times, each once.</summary>
    public void RaiseEvents(double from, double to)
    {
        if (_clips.Length == 0)
            return;
        var strongest = 0;
        for (var i = 1; i < _clips.Length; i++)
            if (_weights[i] > _weights[strongest])
                strongest = i;
        Call(_animator, _clips[strongest].Clip, from, to, State.Loops);
    }

    public static void Call(Component animator, AnimationClip clip, double from, double to, bool loops)
    {
        if (clip.Events.IsEmpty)
            return;
        // A jump over many loops delivers the events of only one.
        from = loops ? Math.Max(from, to - 1) : from;
        var round = loops ? Math.Floor(from) : 0;
        CallRound(animator, clip, from - round, to - round);
        if (loops && to > round + 1)
            CallRound(animator, clip, 0, to - round - 1);
    }

    static void CallRound(Component animator, AnimationClip clip, double from, double to)
    {
        foreach (var call in clip.Events.Span)
        {
            // An event at the very end must fire before the loop restarts.
            var at = Math.Min(call.Seconds / clip.Seconds, 0.9999);
            if (at < from || at >= to)
                continue;
            for (var i = 0; i < animator.Object.Components.Count; i++)
                if (animator.Object.Components[i] is IClipListener listener)
                    listener.ClipEvent(call.Text);
        }
    }
}

/// <summary>Receives the events of clips that an animator or clip player on the same object plays.</summary>
public interface IClipListener
{
    /// <summary>Called when playback passes a clip event.</summary>
    void ClipEvent(string text);
}
