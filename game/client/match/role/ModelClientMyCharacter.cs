namespace Game.Match;

/// <summary>The state of first-person play. Input writes it; the hands and the weapon view follow it.</summary>
public class ModelClientMyCharacter : IModel
{
    public ID ID => default;
    public ModelWeapon WeaponModel { get; set; } = null!;
    public NotifierProperty<WeaponInfo> LevelWeaponInfo { get; } = new();
    public NotifierProperty<DefinitionWeapon> CurrentWeaponDef { get; } = new();
    public NotifierProperty<ModelCharacter> CurrentCharacter { get; } = new();

    /// <summary>The weapon really fires. The shooting logic sets it at each fixed step.</summary>
    public NotifierProperty<bool> IsShooting { get; } = new();

    /// <summary>The fire control is held.</summary>
    public NotifierProperty<bool> InputShooting { get; } = new(TypeDispatchEventMode.Always);

    public NotifierProperty<bool> IsReload { get; } = new();

    /// <summary>The player wants to aim. A reload or a weapon change clears it.</summary>
    public NotifierProperty<bool> InputAim { get; } = new();

    /// <summary>The game time until which the player counts as aiming because of his last shot, whatever he holds by then.</summary>
    public double AimsUntil { get; set; }

    /// <summary>The weapon is zoomed in.</summary>
    public NotifierProperty<bool> IsAim { get; } = new();

    /// <summary>The deflection of the move control, from 0 to 1.</summary>
    public NotifierProperty<float> MoveForce { get; } = new();

    public NotifierProperty<bool> IsMoving { get; } = new();
}
