/*
 * Separates what is drawn from the body that physics moves. Add creates the animated model, arms
 * it and ties it to a body. Each fixed step stores the body's last two positions and derives
 * facing, speed and the airborne flag from them; each frame then places the figure between those
 * positions. The figure thus trails the body by up to one fixed step.
 */
namespace Game.DevTools;

/// <summary>Draws a soldier at a body's position, interpolated between fixed steps.</summary>
sealed class WalkingFigure : Component
{
    static readonly AnimatorGraph _graph = MakeGraph();

    Vector3 _from,
        _to;
    float _sinceStep;

    public Transform Body { get; set; } = null!;

    public Animator Animator { get; set; } = null!;

    /// <summary>Runs after the component that moves the body.</summary>
    protected override int Order => 10;

    public static WalkingFigure Add(SceneObject under, string weapon, Transform body)
    {
        var animator = Figures.Add(under, "models/soldier", "SoldierView", _graph);
        Figures.Arm(animator, "PivotWeapon", weapon, "ViewCharacter");
        return animator.Object.Add<WalkingFigure>(figure =>
        {
            figure.Body = body;
            figure.Animator = animator;
        });
    }

    /// <summary>
    /// Both ends start at the body, so the figure does not slide in from the origin.
    /// </summary>
    protected override void Started() => _from = _to = Body.Position;

    protected override void FixedStep()
    {
        _from = _to;
        _to = Body.Position;
        _sinceStep = 0;
        var speed = (_to - _from) / World.FixedDeltaTime;
        var ahead = speed with { Y = 0 };
        // Below 0.2 metres a second the figure keeps its facing, since so small a movement gives
        // no reliable direction. Above it, each step blends the facing 40 percent of the way to
        // the new one.
        if (ahead.Length() > 0.2f)
            Transform.Forward = Vector3.Lerp(Transform.Forward, Vectors.Normalize(ahead), 0.4f) with { Y = 0 };
        Animator.SetFloat("Speed", ahead.Length());
        // Walking on a slope also changes height, but more slowly than a jump.
        Animator.SetBool("InAir", MathF.Abs(speed.Y) > 0.3f + ahead.Length());
    }

    protected override void Frame()
    {
        _sinceStep += World.FrameTime;
        // With a fixed step of 0.02 seconds, 0.005 seconds after it the figure is a quarter of the
        // way. The limit of 1 stops it at the newest position if the next step is late.
        Transform.Position = Vector3.Lerp(_from, _to, MathF.Min(_sinceStep / World.FixedDeltaTime, 1));
    }

    static AnimatorGraph MakeGraph()
    {
        var graph = new AnimatorGraph();
        var layer = graph.AddLayer("Base");
        // The thresholds are in metres a second, like the "Speed" value set in FixedStep. A
        // soldier of speed 5 runs at full input and, slowed to a third by Shift, moves at about
        // 1.67, close to the walk.
        var ground = layer.AddState("Ground", new ClipBlend("Speed").Add(0, "Idle").Add(1.7f, "Walk_F").Add(5, "Run_F"));
        var air = layer.AddState("Air", "Fall", loops: true);
        ground.To(air, 0.15f).When("InAir");
        air.To(ground, 0.1f).Unless("InAir");
        return graph;
    }
}
