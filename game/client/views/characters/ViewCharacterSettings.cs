namespace Client.Views;

/// <summary>How a character's body moves when its weapon fires.</summary>
public enum WeaponShootingType
{
    Nothing,
    MachinegunLoop,
    PumpGun,
}

public record ShootingTypeSettings(WeaponShootingType Type, int ShootingTypeForAnimator);

/// <summary>What a character view knows about its animation clips.</summary>
public class ViewCharacterSettings
{
    /// <summary>The speed, in metres a second, at which the feet don't slide in the walk clips.</summary>
    public float WalkingSpeed { get; init; } = 1.7f;

    /// <summary>The speed, in metres a second, at which the feet don't slide in the run clips.</summary>
    public float RunningSpeed { get; init; } = 5;

    /// <summary>Degrees a second.</summary>
    public float RotationSpeed { get; init; } = 1800;

    /// <summary>Seconds of the reload clip at normal speed.</summary>
    public float ReloadTime { get; init; } = 1;

    /// <summary>Seconds in which the left hand takes its grip again at the end of a reload.</summary>
    public float InterpolationTimeWeightIKAtReload { get; init; } = 0.3f;

    public ShootingTypeSettings[] ShootingSettings { get; init; } =
    [.. Enum.GetValues<WeaponShootingType>().Select(type => new ShootingTypeSettings(type, (int)type))];

    public ShootingTypeSettings GetShootingTypeSettings(WeaponShootingType type)
    {
        foreach (var settings in ShootingSettings)
            if (settings.Type == type)
                return settings;
        throw new NotImplementedException($"{GetType().Name}. Not found shooting type: {type}");
    }
}
