using System.Numerics;

namespace Engine;

/// <summary>
/// Animates the objects below its own with a state graph of clips. While disabled it leaves their pose alone; <see cref="Advance"/> still
/// works.
/// </summary>
public sealed class Animator : Component, IAnimated
{
    readonly List<Share> _shares = [];
    readonly HashSet<string> _missing = [];
    AnimatorGraph? _graph;
    double[] _values = [];
    bool[] _used = [];
    Skeleton? _skeleton;
    LayerPlayer[] _layers = [];
    IkSolver? _ik;

    /// <summary>The state graph. Assigning another restarts the animator.</summary>
    public AnimatorGraph? Graph
    {
        get => _graph;
        set
        {
            _graph = value;
            _values = new double[value?.Parameters.Count ?? 0];
            _used = new bool[_values.Length];
            _skeleton = null;
        }
    }

    /// <summary>The clips that the graph refers to, usually those of one model. Assigning others restarts the animator.</summary>
    public IReadOnlyList<AnimationClip> Clips
    {
        get;
        set
        {
            field = value;
            _skeleton = null;
        }
    } = [];

    /// <summary>The bones used for inverse kinematics; without them goals do nothing.</summary>
    public IkBones? IkBones
    {
        get;
        set
        {
            field = value;
            _skeleton = null;
        }
    }

    /// <summary>How fast it plays: 1 is normal.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Sets a bool.</summary>
    public void SetBool(string name, bool value) => Set(name, ParameterKind.Bool, value ? 1 : 0);

    /// <summary>Sets an int.</summary>
    public void SetInt(string name, int value) => Set(name, ParameterKind.Int, value);

    /// <summary>Sets a float.</summary>
    public void SetFloat(string name, float value) => Set(name, ParameterKind.Float, value);

    /// <summary>Sets a trigger. It stays set until a transition uses it up.</summary>
    public void SetTrigger(string name) => Set(name, ParameterKind.Trigger, 1);

    /// <summary>Takes a trigger back.</summary>
    public void ResetTrigger(string name) => Set(name, ParameterKind.Trigger, 0);

    /// <summary>The value of a bool; false if there is none.</summary>
    public bool GetBool(string name) => Find(name, ParameterKind.Bool) is var place and >= 0 && _values[place] != 0;

    /// <summary>The value of an int; 0 if there is none.</summary>
    public int GetInt(string name) => Find(name, ParameterKind.Int) is var place and >= 0 ? (int)_values[place] : 0;

    /// <summary>The value of a float; 0 if there is none.</summary>
    public float GetFloat(string name) => Find(name, ParameterKind.Float) is var place and >= 0 ? (float)_values[place] : 0;

    void Set(string name, ParameterKind kind, double value)
    {
        if (Find(name, kind) is not (var place and >= 0))
            return;
        _values[place] = value;
        // A trigger that a state hook sets again is not consumed.
        _used[place] = false;
    }

    int Find(string name, ParameterKind kind)
    {
        var place = _graph?.Find(name, kind) ?? -1;
        if (place < 0)
            Miss(name, kind.ToString().ToLowerInvariant());
        return place;
    }

    void Miss(string name, string kind)
    {
        if (_missing.Add(name))
            World.Report(new KeyNotFoundException($"The animator of {Object.Name} has no {kind} \"{name}\"."), this);
    }

    /// <summary>Sets a layer's blend weight, from 0 to 1.</summary>
    public void SetLayerWeight(string layer, float weight)
    {
        if (FindLayer(layer) is { } found)
            found.Weight = Math.Clamp(weight, 0, 1);
    }

    /// <summary>The name of the state that a layer plays, or null.</summary>
    public string? GetState(string layer) => FindLayer(layer)?.Current?.Name;

    LayerPlayer? FindLayer(string name)
    {
        Bind();
        for (var i = 0; i < _layers.Length; i++)
            if (_graph!.Layers[i].Name == name)
                return _layers[i];
        Miss(name, "layer");
        return null;
    }

    /// <summary>
    /// Jumps to a state at a normalised time and poses the bones. Without a layer, the first one that has the state is used.
    /// </summary>
    public void Show(string state, float normalizedTime = 0, string? layer = null)
    {
        Bind();
        for (var i = 0; i < _layers.Length; i++)
            if (
                (layer is null || _graph!.Layers[i].Name == layer)
                && _graph!.Layers[i].States.Find(candidate => candidate.Name == state) is { } found
            )
            {
                _layers[i].Enter(found, 0, normalizedTime);
                Advance(0);
                return;
            }
        Miss(state, "state");
    }

    /// <summary>
    /// Advances by some seconds and poses the bones at once. A huge step, such as 2³¹ seconds, finishes whatever is playing and costs no
    /// more than a short one.
    /// </summary>
    public void Advance(float seconds)
    {
        if (AdvanceTime(seconds))
            Pose();
    }

    /// <summary>Lets time pass without moving a bone. False if there is nothing to play.</summary>
    bool AdvanceTime(float seconds)
    {
        if (!Bind())
            return false;
        // An infinite speed times a zero step would give NaN.
        var time = (double)seconds * Speed;
        time = time > 0 ? Math.Min(time, 1e12) : 0;
        foreach (var layer in _layers)
            layer.Advance(time, _values, _used);
        for (var i = 0; i < _used.Length; i++)
            if (_used[i])
            {
                _used[i] = false;
                _values[i] = 0;
            }
        return true;
    }

    void Pose()
    {
        _skeleton!.ResetToRestPose();
        foreach (var layer in _layers)
            layer.Mix(_shares);
        _skeleton.Write();
        if (_ik is null)
            return;
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is IPoseListener listener)
                listener.SetGoals(this);
        _ik.Solve();
    }

    bool Bind()
    {
        if (_graph is null)
            return false;
        if (_skeleton is not null)
            return true;
        _skeleton = new Skeleton(Transform, Clips);
        _layers = new LayerPlayer[_graph.Layers.Count];
        for (var i = 0; i < _layers.Length; i++)
            _layers[i] = new LayerPlayer(this, _graph.Layers[i], _skeleton, Clips);
        // Done last: a missing bone throws once, and the clips then play without inverse kinematics.
        _ik = null;
        _ik = IkBones is { } bones ? new IkSolver(Transform, bones) : null;
        return true;
    }

    /// <summary>Turns body and head towards a point of the world: overall weight, and how much of it is the body's and the head's.</summary>
    public void SetLookAt(Vector3 point, float weight, float body, float head) => _ik?.SetLookAt(point, weight * body, weight * head);

    /// <summary>Pulls a hand to a place in the world. Holds until it is set anew; weight 0 leaves the hand to the clips.</summary>
    public void SetGoalPosition(IkGoal goal, Vector3 position, float weight) => _ik?.SetPosition(goal, position, weight);

    /// <summary>Turns a hand to a rotation in the world. Holds until it is set anew; weight 0 leaves the hand to the clips.</summary>
    public void SetGoalRotation(IkGoal goal, Quaternion rotation, float weight) => _ik?.SetRotation(goal, rotation, weight);

    /// <summary>
    /// Pulls and turns a hand to an object. The object is read after the body and the right hand have been solved, so a left hand
    /// stays exactly on a weapon that the right one holds. Holds until it is set anew.
    /// </summary>
    public void SetGoal(IkGoal goal, Transform target, float positionWeight, float rotationWeight) =>
        _ik?.SetTarget(goal, target, positionWeight, rotationWeight);

    void IAnimated.Step(float seconds)
    {
        if (AdvanceTime(seconds) && Transform.Position.Y < World.OutOfSight)
            Pose();
    }

    /// <summary>Binds the bones while they are still in their rest pose.</summary>
    protected internal override void Woken() => Bind();

    /// <inheritdoc/>
    protected internal override void Enabled() => World.JoinAnimated(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.LeaveAnimated(this);
}

/// <summary>Sets the inverse kinematics goals of the animator on the same object, after each pose.</summary>
public interface IPoseListener
{
    /// <summary>
    /// Called after the clips have posed the bones. The look-at moves the hands and what they hold, so a goal on a held weapon is best
    /// taken from the previous frame.
    /// </summary>
    void SetGoals(Animator animator);
}
