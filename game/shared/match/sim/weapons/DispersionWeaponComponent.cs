namespace Game.Match;

public class CrosshairModel
{
    /// <summary>Half the angle of the spread, in degrees.</summary>
    public NotifierProperty<float> DispersionAngle { get; } = new();

    /// <summary>0 when the weapon has settled, 1 when it spreads as far as it can.</summary>
    public NotifierProperty<float> DispersionProgress { get; } = new();

    public NotifierProperty<bool> IsMoving { get; } = new();

    public NotifierProperty<bool> IsAim { get; } = new();

    /// <summary>The definition of the current weapon.</summary>
    public DefinitionWeapon? WeaponDefinition { get; set; }
}

/// <summary>
/// The current weapon's spread, which grows while moving and shrinks while standing. Server and client calculate it alike.
/// </summary>
public class DispersionWeaponComponent
{
    const float FAULT = 0.00001f;

    public CrosshairModel Model { get; } = new();

    public void SetWeaponDefinition(DefinitionWeapon definition) => Model.WeaponDefinition = definition;

    public void SetAim(bool aim) => Model.IsAim.Value = aim;

    public void SetIsMoving(bool isMoving) => Model.IsMoving.Value = isMoving;

    /// <summary>Sets the spread directly, ignoring aiming and the curve.</summary>
    public void SetDispersionProgress(float value)
    {
        Model.DispersionProgress.Value = value;
        if (Model.WeaponDefinition is { } weapon)
            SetAngle(weapon.DispersionSettings, value);
    }

    public void Tick(float deltaTime)
    {
        if (Model.WeaponDefinition is not { } weapon)
            return;
        var settings = Model.IsAim.Value ? weapon.DispersionZoomSettings : weapon.DispersionSettings;
        var (seconds, way, curve) = Model.IsMoving.Value
            ? (settings.TimeTransitionDispersionAngleStaticToMovable, 1, settings.StaticToMoveAngleBehaviour)
            : (settings.TimeDispersionStabilization, -1, settings.StabilizationBehaviour);
        var step = seconds > FAULT ? deltaTime / seconds : 1;
        Model.DispersionProgress.Value = Math.Clamp(Model.DispersionProgress.Value + way * step, 0, 1);
        SetAngle(settings, curve.At(Model.DispersionProgress.Value));
    }

    public Vector3 GetDispersedDirection(Vector3 direction, RandomNumbers random) =>
        Disperse(direction, Model.DispersionAngle.Value, random);

    /// <summary>Rotates a direction randomly by at most the angle, horizontally and vertically.</summary>
    public static Vector3 Disperse(Vector3 direction, float angle, RandomNumbers random)
    {
        if (angle == 0)
            return direction;
        var yaw = random.Float(-angle, angle);
        var deviation = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(random.Float(-angle, angle), yaw));
        return Vector3.Transform(deviation, Rotations.Look(direction)) * direction.Length();
    }

    void SetAngle(WeaponDispersionSettings settings, float part) =>
        Model.DispersionAngle.Value = float.Lerp(settings.AngleStaticDispersion, settings.AngleMovableDispersion, Math.Clamp(part, 0, 1));
}
