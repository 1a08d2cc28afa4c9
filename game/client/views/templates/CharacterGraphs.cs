using static Client.Views.ViewCharacterAnimatorParams;

namespace Client.Views;

/// <summary>
/// The animator graphs of soldiers and zombies. The base layer moves the whole body; the upper layer replaces the movement of the arms and
/// hands.
/// </summary>
static class CharacterGraphs
{
    const string BlendX = "BlendX";
    const string BlendY = "BlendY";
    const string TurnRate = "TurnRate";
    const string SlowYaw = "SlowYaw";
    const string TurnBack = "TurnBack";

    public static AnimatorGraph Soldier { get; } = MakeSoldier();

    public static AnimatorGraph Zombie { get; } = MakeZombie();

    static AnimatorGraph MakeSoldier()
    {
        var upper = AddLayers(out var graph, out var carry);
        var reload = upper.AddState("Reload", "Reload");
        var throwing = upper.AddState("Throw", "Throw");
        var fire = upper.AddState("Fire", "Shoot_Loop", loops: true);
        var shot = upper
            .AddState("Shot", "Shoot_Once")
            .Hook(new ResetAnimatorParamsBehaviour(REPEAT_SHOOTING_TRIGGER_PROPERTY_NAME) { ResetOnEnter = true });
        var grenade = upper.AddState("Grenade", "Hold_Grenade", loops: true);
        carry.To(grenade, 0.2f).When(HOLDS_GRENADE_PROPERTY_NAME);
        grenade.To(carry, 0.2f).Unless(HOLDS_GRENADE_PROPERTY_NAME);
        upper.FromAny(reload, 0.15f).When(RELOAD_PROPERTY_NAME);
        // The server reports a throw after the grenade has left, so skip the wind-up.
        upper.FromAny(throwing, 0.08f).On(THROW_GRENADE_PROPERTY_NAME).StartingAt(0.3f);
        reload.To(carry, 0.15f).Unless(RELOAD_PROPERTY_NAME);
        // A character that has switched back to a gun ends the throw at once.
        throwing.To(carry, 0.2f).Unless(HOLDS_GRENADE_PROPERTY_NAME);
        throwing.To(grenade, 0.2f).AtEnd();
        carry.To(fire, 0.05f).Is(SHOOTING_TYPE_PROPERTY_NAME, (int)WeaponShootingType.MachinegunLoop);
        fire.To(carry, 0.2f).IsNot(SHOOTING_TYPE_PROPERTY_NAME, (int)WeaponShootingType.MachinegunLoop);
        carry.To(shot, 0.03f).Is(SHOOTING_TYPE_PROPERTY_NAME, (int)WeaponShootingType.PumpGun);
        shot.To(shot, 0.03f).On(REPEAT_SHOOTING_TRIGGER_PROPERTY_NAME);
        shot.To(carry, 0.2f).AtEnd();
        return graph;
    }

    static AnimatorGraph MakeZombie()
    {
        var upper = AddLayers(out var graph, out var carry);
        var attack = upper.AddState("Attack", "Attack", loops: true);
        carry.To(attack, 0.08f).When(ATTACK_PROPERTY_NAME);
        attack.To(carry, 0.2f).Unless(ATTACK_PROPERTY_NAME);
        graph.Declare(SHOOTING_TYPE_PROPERTY_NAME, ParameterKind.Int);
        graph.Declare(REPEAT_SHOOTING_TRIGGER_PROPERTY_NAME, ParameterKind.Trigger);
        return graph;
    }

    /// <summary>Returns the layer of the upper body. In its first state the base layer shows through.</summary>
    static AnimatorLayer AddLayers(out AnimatorGraph graph, out AnimatorState carry)
    {
        graph = new();
        graph.Declare(MOVE_X_DIRECTION_PROPERTY_NAME, ParameterKind.Float);
        graph.Declare(MOVE_Y_DIRECTION_PROPERTY_NAME, ParameterKind.Float);
        graph.Declare(SlowYaw, ParameterKind.Float);
        var body = graph.AddLayer(BASE_LAYER_NAME);
        var idle = body.AddState("Idle", new ClipBlend(TurnRate).Add(-1, "Walk_L").Add(0, "Idle").Add(1, "Walk_R"))
            .Hook(new StepWhileTurning());
        var move = body.AddState("Move", MakeSteps()).Hook(new TurnLegs());
        var jump = body.AddState("Jump", "Jump");
        var fall = body.AddState("Fall", "Fall", loops: true);
        var land = body.AddState("Land", "Land");
        var dead = body.AddState("Dead", "Death_Back");
        body.FromAny(dead, 0.3f).When(IS_DEAD_PROPERTY_NAME);
        dead.To(idle, 0).Unless(IS_DEAD_PROPERTY_NAME);
        foreach (var grounded in (AnimatorState[])[idle, move, land])
            grounded.To(jump, 0.06f).When(JUMP_PROPERTY_NAME);
        foreach (var airborne in (AnimatorState[])[jump, fall])
            airborne.To(land, 0.06f).Unless(JUMP_PROPERTY_NAME);
        jump.To(fall, 0.15f).AtEnd();
        idle.To(move, 0.12f).When(IS_MOVING_PROPERTY_NAME);
        land.To(move, 0.15f).When(IS_MOVING_PROPERTY_NAME);
        land.To(idle, 0.15f).AtEnd();
        move.To(idle, 0.18f).Unless(IS_MOVING_PROPERTY_NAME);
        move.To(move, 0.15f).On(TurnBack);
        var upper = graph.AddLayer(UPPER_BODY_LAYER_NAME, below: "Spine");
        carry = upper.AddState("Carry");
        return upper;
    }

    /// <summary>The walk clips lie on a circle of radius 0.5, the run clips on one of radius 1.</summary>
    static ClipBlend MakeSteps()
    {
        string[] sides = ["F", "FR", "R", "BR", "B", "BL", "L", "FL"];
        var blend = new ClipBlend(BlendX, BlendY).Add(0, 0, "Idle");
        for (var i = 0; i < sides.Length; i++)
        {
            var (x, y) = MathF.SinCos(i * MathF.Tau / sides.Length);
            blend.Add(x / 2, y / 2, "Walk_" + sides[i]).Add(x, y, "Run_" + sides[i]);
        }
        return blend;
    }

    /// <summary>Plays steps while the character turns on the spot.</summary>
    sealed class StepWhileTurning : StateHook
    {
        /// <summary>Degrees a second at which the steps are full ones.</summary>
        const float FullRate = 120;
        const float MaxPart = 0.75f;

        /// <summary>
        /// How fast a slower yaw follows the character's own, a second. The steps depend on the distance between them, so that no foot
        /// twitches when the character corrects its aim.
        /// </summary>
        const float YawRate = 8;

        /// <summary>How fast the steps begin and die down, a second.</summary>
        const float StepRate = 15;

        public override void Enter(Animator animator)
        {
            animator.SetFloat(TurnRate, 0);
            animator.SetFloat(SlowYaw, GetYaw(animator));
        }

        public override void Update(Animator animator, float normalizedTime)
        {
            var seconds = animator.World.FrameTime;
            var behind = MathF.IEEERemainder(GetYaw(animator) - animator.GetFloat(SlowYaw), 360);
            animator.SetFloat(SlowYaw, animator.GetFloat(SlowYaw) + behind * (1 - MathF.Exp(-YawRate * seconds)));
            var rate = Math.Clamp(behind * YawRate / FullRate, -MaxPart, MaxPart);
            animator.SetFloat(TurnRate, float.Lerp(animator.GetFloat(TurnRate), rate, 1 - MathF.Exp(-StepRate * seconds)));
        }

        /// <summary>The character's own yaw. A rotating parent, such as the lobby's turntable, does not count.</summary>
        static float GetYaw(Animator animator)
        {
            var forward = Vector3.Transform(Vector3.UnitZ, animator.Transform.LocalRotation);
            return float.RadiansToDegrees(MathF.Atan2(forward.X, forward.Z));
        }
    }

    /// <summary>A character changes its direction within one tick; its legs take a moment longer, or they would jump.</summary>
    sealed class TurnLegs : StateHook
    {
        const float Rate = 16;

        public override void Enter(Animator animator)
        {
            animator.ResetTrigger(TurnBack);
            Follow(animator, 1);
        }

        public override void Update(Animator animator, float normalizedTime)
        {
            // Legs that swing from one side to another through all steps between them would leap, so they begin anew.
            var way = new Vector2(
                animator.GetFloat(MOVE_X_DIRECTION_PROPERTY_NAME) - animator.GetFloat(BlendX),
                animator.GetFloat(MOVE_Y_DIRECTION_PROPERTY_NAME) - animator.GetFloat(BlendY)
            );
            if (way.Length() > 0.9f)
                animator.SetTrigger(TurnBack);
            else
                Follow(animator, 1 - MathF.Exp(-Rate * animator.World.FrameTime));
        }

        static void Follow(Animator animator, float part)
        {
            animator.SetFloat(BlendX, float.Lerp(animator.GetFloat(BlendX), animator.GetFloat(MOVE_X_DIRECTION_PROPERTY_NAME), part));
            animator.SetFloat(BlendY, float.Lerp(animator.GetFloat(BlendY), animator.GetFloat(MOVE_Y_DIRECTION_PROPERTY_NAME), part));
        }
    }
}
