/*
 * Picks which animator state of a layer plays, moves it and its fading predecessors through time,
 * and blends them into the skeleton's pose. Advance looks for an open transition, Take uses up its
 * triggers, and Enter appends the new state to the shared stack of playing states, which runs from
 * oldest to newest. Move then advances that stack and drops what is fully covered. Mix only reads
 * the stack, so it shows the result of the last Advance.
 */
namespace Engine;

/// <summary>One layer of one animator: the state that plays, and those that still fade out below it.</summary>
sealed class LayerPlayer
{
    /// <summary>
    /// Counts the current state too, so at most three older ones fade below it.
    /// </summary>
    const int MaxFading = 4;

    readonly Animator _animator;
    readonly AnimatorLayer _layer;
    readonly Skeleton _skeleton;
    /// <summary>
    /// Null lets the layer move every bone.
    /// </summary>
    readonly bool[]? _mask;
    readonly Dictionary<AnimatorState, PlayableState> _states = [];
    readonly Playing[] _playing = new Playing[MaxFading];
    int _count;

    struct Playing
    {
        public PlayableState State;

        /// <summary>The normalised time: 1 is the state's end.</summary>
        public double Time;

        /// <summary>The cross-fade weight over the older states, from 0 to 1.</summary>
        public double Fade;
        public float FadeSeconds;
    }

    public LayerPlayer(Animator animator, AnimatorLayer layer, Skeleton skeleton, IReadOnlyList<AnimationClip> clips)
    {
        _animator = animator;
        _layer = layer;
        _skeleton = skeleton;
        _mask = layer.Below is { } below ? skeleton.Below(below) : null;
        foreach (var state in layer.States)
            _states.Add(state, new PlayableState(animator, state, skeleton, clips));
    }

    public float Weight { get; set; } = 1;

    public AnimatorState? Current => _count > 0 ? _playing[_count - 1].State.State : null;

    /// <summary>Advances the layer. However long the time, each state is entered a few times at most.</summary>
    public void Advance(double seconds, ReadOnlySpan<double> values, Span<bool> used)
    {
        if (_layer.States.Count == 0)
            return;
        if (_count == 0)
            Enter(_layer.States[0], 0);
        if (FindWay(values, atEnd: false) is { } now)
            Take(now, used);
        // Transitions that wait for the end split the step. At Time 0.75 of a 2 s state, 0.5 s
        // remain: a step of 0.8 s moves 0.5, takes the transition and spends 0.3 in the next
        // state. The counter stops states that end at once from chaining forever.
        for (var max = _layer.States.Count; max > 0 && FindWay(values, atEnd: true) is { } next; max--)
        {
            ref var current = ref _playing[_count - 1];
            // The length of a blend depends on its weights, so they must be current before Seconds
            // is read.
            current.State.CalculateWeights(values);
            // A looping state may be past 1 already; then nothing remains and the transition is
            // taken at once.
            var untilEnd = Math.Max(0, (1 - current.Time) * current.State.Seconds);
            if (untilEnd > seconds)
                break;
            Move(untilEnd, values);
            seconds -= untilEnd;
            Take(next, used);
        }
        Move(seconds, values);
    }

    /// <summary>
    /// Returns the first open transition, those from anywhere before the state's own. One from
    /// anywhere into the current state needs a trigger, or a lasting condition would restart it
    /// again and again.
    /// </summary>
    AnimatorTransition? FindWay(ReadOnlySpan<double> values, bool atEnd)
    {
        var current = Current!;
        foreach (var way in _layer.FromAnywhere)
            if (way.WaitsForEnd == atEnd && (way.To != current || way.HasTrigger) && way.IsOpen(values))
                return way;
        foreach (var way in current.Transitions)
            if (way.WaitsForEnd == atEnd && way.IsOpen(values))
                return way;
        return null;
    }

    void Take(AnimatorTransition way, Span<bool> used)
    {
        way.ConsumeTriggers(used);
        Enter(way.To, way.BlendSeconds, way.StartTime);
    }

    /// <summary>
    /// The state must belong to this layer, or the lookup in _states throws. Hooks run last, so
    /// Current is already the new state even in Exit.
    /// </summary>
    public void Enter(AnimatorState state, float fadeSeconds, double time = 0)
    {
        var before = Current;
        // When full, the oldest state is dropped and the next one becomes the opaque base.
        if (_count == MaxFading)
        {
            Array.Copy(_playing, 1, _playing, 0, MaxFading - 1);
            _count--;
        }
        // A blend that still fades out would leap with the parameters of the new one.
        if (state.Blend?.X is not null && Array.FindIndex(_playing, 0, _count, playing => playing.State == _states[state]) >= 0)
            _states[state] = _states[state].Renew();
        _playing[_count++] = new Playing
        {
            State = _states[state],
            Time = time,
            FadeSeconds = fadeSeconds,
        };
        if (before is not null)
            foreach (var hook in before.Hooks)
                hook.Exit(_animator);
        foreach (var hook in state.Hooks)
            hook.Enter(_animator);
    }

    void Move(double seconds, ReadOnlySpan<double> values)
    {
        for (var i = 0; i < _count; i++)
            _playing[i].State.CalculateWeights(values);
        // Kept from before the step, so that events are raised for exactly the stretch passed.
        var before = _playing[_count - 1].Time;
        for (var i = 0; i < _count; i++)
        {
            ref var playing = ref _playing[i];
            playing.Time += seconds / playing.State.Seconds;
            playing.Fade = playing.FadeSeconds > 0 ? Math.Min(1, playing.Fade + seconds / playing.FadeSeconds) : 1;
        }
        for (var i = _count - 1; i > 0; i--)
            if (_playing[i].Fade >= 1)
            {
                // A fully faded-in state replaces the older ones.
                Array.Copy(_playing, i, _playing, 0, _count - i);
                _count -= i;
                break;
            }
        // A copy, so a hook that enters another state doesn't change the time handed to the
        // remaining hooks.
        var current = _playing[_count - 1];
        current.State.RaiseEvents(before, current.Time);
        foreach (var hook in current.State.State.Hooks)
            hook.Update(_animator, (float)current.Time);
    }

    /// <summary>Blends this layer over the pose of the lower layers.</summary>
    public void Mix(List<Share> scratch)
    {
        scratch.Clear();
        var left = (double)Weight;
        // Newest first, each state takes its eased share of what is left. With Weight 1 and Fade
        // 0.25, the newest gets 0.156 and a single older one 0.844.
        for (var i = _count - 1; i >= 0 && left > 0.0001; i--)
        {
            ref var playing = ref _playing[i];
            // The lowest one has nothing to fade over.
            var fade = i == 0 ? 1 : playing.Fade * playing.Fade * (3 - 2 * playing.Fade);
            playing.State.Add(scratch, playing.Time, (float)(left * fade));
            left -= left * fade;
        }
        if (scratch.Count > 0)
            _skeleton.Mix(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(scratch), _mask);
    }
}
