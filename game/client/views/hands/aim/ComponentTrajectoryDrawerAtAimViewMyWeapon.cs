namespace Client.Views;

/// <summary>Draws the flight of a grenade while the player aims it. The line passes through walls.</summary>
public class ComponentTrajectoryDrawerAtAimViewMyWeapon : AbstractComponentViewMyWeapon, IAimViewMyWeaponComponent
{
    IClientLogicCalculateTrajectoryThrowGrenade _throwLogic = null!;

    public Transform TrajectoryStartPivot { get; set; } = null!;

    /// <summary>Its points are in this component's space, one for each physics step of the flight.</summary>
    public LineRenderer Line { get; set; } = null!;

    /// <summary>
    /// Scales the gravity on the drawn line. The number of points times the physics step gives the true flight; a larger value bends the
    /// line down sooner.
    /// </summary>
    public float DrawDistance { get; set; } = 20;

    /// <summary>The rate at which the points glide to the flight.</summary>
    public float LerpSpeed { get; set; } = 10;

    public NotifierProperty<bool> IsAim { get; } = new();

    public void Aim() => Show(true);

    public void Unaim() => Show(false);

    protected override void CustomInit()
    {
        Unaim();
        _throwLogic = ViewMyWeapon.GetCustomComponent<IClientLogicCalculateTrajectoryThrowGrenade>()!;
        EveryFrame(Draw);
    }

    protected override void CustomUninit() => Unaim();

    void Show(bool isShown)
    {
        Line.IsEnabled = isShown;
        IsAim.Value = isShown;
    }

    void Draw()
    {
        if (!IsAim.Value)
            return;
        var data = _throwLogic.ThrowData;
        var stride = (data.Direction * data.ThrowPower + data.AdditionalPower) * World.FixedDeltaTime;
        var fall = World.Physics.Gravity * (DrawDistance / Line.Count * World.FixedDeltaTime);
        var point = TrajectoryStartPivot.Position;
        for (var i = 0; i < Line.Count; i++)
        {
            Line[i] = Vector3.Lerp(Line[i], Transform.ToLocal(point), Math.Min(LerpSpeed * World.FrameTime, 1));
            stride += fall;
            point += stride;
        }
    }
}
