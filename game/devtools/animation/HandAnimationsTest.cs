/*
 * Turns keys into flags and values of the hands' animator. Reload, Jump and Activate go through
 * Begin, which raises a flag and notes when it is due to fall; Frame lets End lower it once that
 * game time has come. Running, aiming and shooting have no timer and follow the held keys frame by
 * frame. HandAnimator must be set before Started, which already takes the weapon out.
 */
namespace Game.DevTools;

/// <summary>Works the animator of the player's hands: R reloads, G takes the weapon out, Space jumps, W runs, the mouse aims and shoots.</summary>
public sealed class HandAnimationsTest : Component
{
    readonly Busy _reloading = new("IsReload"),
        _jumping = new("Jumped"),
        _activating = new("IsActivate");

    public Animator HandAnimator { get; set; } = null!;

    public float ReloadTime { get; set; } = 2;

    public float JumpTime { get; set; } = 2;

    public float ActivateTime { get; set; } = 1.2f;

    /// <summary>A timed action and the animator flag that is set during it.</summary>
    sealed record Busy(string Parameter)
    {
        public double Until = double.NegativeInfinity;
        public bool IsOn;
    }

    public void Reload() => Begin(_reloading, ReloadTime);

    public void Jump() => Begin(_jumping, JumpTime);

    public void Activate() => Begin(_activating, ActivateTime);

    void Begin(Busy action, float seconds)
    {
        // A repeated press neither restarts nor prolongs the action: pressed at 10 and again at
        // 11, a reload of 2 seconds still ends at 12.
        if (action.IsOn)
            return;
        action.IsOn = true;
        action.Until = World.GameTime + seconds;
        HandAnimator.SetBool(action.Parameter, true);
    }

    void End(Busy action)
    {
        if (!action.IsOn || World.GameTime < action.Until)
            return;
        action.IsOn = false;
        HandAnimator.SetBool(action.Parameter, false);
    }

    protected override void Started() => Activate();

    protected override void Frame()
    {
        // Ending comes before the keys are read, so a press in the very frame an action runs out
        // can begin it again.
        End(_reloading);
        End(_jumping);
        End(_activating);
        var input = World.Input;
        if (input.IsPressed(Key.R))
            Reload();
        if (input.IsPressed(Key.G))
            Activate();
        if (input.IsPressed(Key.Space))
            Jump();
        HandAnimator.SetFloat("Run", input.IsHeld(Key.W) ? 1 : 0);
        HandAnimator.SetBool("isAiming", input.IsHeld(Key.MouseRight));
        HandAnimator.SetBool("IsShooting", input.IsHeld(Key.MouseLeft));
    }
}
