namespace Game.Match;

/// <summary>A weapon that charges while its holder aims.</summary>
public class DefinitionWeaponSplitter : DefinitionWeaponSlowShooting
{
    /// <summary>Seconds from no charge to a full one.</summary>
    public float TimeReachMaxPower = 2.5f;

    /// <summary>The share of the damage that a shot without charge does.</summary>
    public float LowPowerModifier = 0.2f;

    /// <summary>The number of steps from that share to the full damage, 1 to 100.</summary>
    public int PowerSteps = 3;

    public override Type GetControllerType() => typeof(ControllerWeaponSplitter);
}
