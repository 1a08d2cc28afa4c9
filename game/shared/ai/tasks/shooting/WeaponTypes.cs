namespace Game.Match;

/// <summary>The two kinds of gun that a tree tells apart.</summary>
public static class WeaponTypes
{
    public const string Assault = "assault";
    public const string Sniper = "sniper";

    public static string Classify(IDefinition weapon) => weapon is DefinitionWeaponSlowShooting ? Sniper : Assault;

    /// <summary>Whether a bot can fire it. Grenades derive from slow weapons, but have to be thrown.</summary>
    public static bool IsGun(IDefinition definition) =>
        definition is (DefinitionWeaponFastShooting or DefinitionWeaponSlowShooting) and not DefinitionWeaponGrenadeHandThrower;
}
