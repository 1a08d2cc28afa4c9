namespace Client.Views;

/// <summary>The names that the hands and their animator graphs share.</summary>
public static class HandAnimatorSettingsNames
{
    public const string Layer = "Base";
    public const string Activate = "IsActivating";
    public const string MoveAndIdle = "MoveForce";
    public const string Shooting = "IsShooting";
    public const string Aim = "IsAiming";
    public const string Reload = "IsReloading";
    public const string Jump = "IsJumping";
    public const string RestartActivate = "RestartActivate";

    /// <summary>True for an automatic weapon, whose shooting clip loops.</summary>
    public const string RepeatFire = "RepeatsFire";

    /// <summary>Plays the clip of a single shot from its beginning.</summary>
    public const string RepeatFireTrigger = "Shot";
}
