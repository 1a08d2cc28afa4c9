namespace Client.Views;

/// <summary>Something that the hands switch on and off with the aim. It accepts either call in either state.</summary>
public interface IAimViewMyWeaponComponent
{
    NotifierProperty<bool> IsAim { get; }

    void Aim();

    void Unaim();
}

/// <summary>A gate that a single-shot weapon asks before each shot.</summary>
public interface IShootingSuccessorViewMyWeapon
{
    bool CanShooting { get; }
}

/// <summary>A shooting logic that fires one shot at a time.</summary>
public interface IClientLogicSlowShooting
{
    /// <summary>Raised after each shot has been sent.</summary>
    GameEvent<GameEventArgs> OnShoot { get; }
}

public interface IClientLogicCalculateTrajectoryThrowGrenade
{
    /// <summary>The throw as it would be now.</summary>
    ThrowData ThrowData { get; }
}

/// <summary>The grenade leaves with the velocity <c>Direction * ThrowPower + AdditionalPower</c>.</summary>
public readonly record struct ThrowData(Vector3 Position, Vector3 Direction, Vector3 AdditionalPower, float ThrowPower);
