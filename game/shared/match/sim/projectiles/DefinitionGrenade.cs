namespace Game.Match;

/// <summary>
/// A thrown grenade. Its components give the fuse time, the selectors for targets in and out of sight, the damage falloff by distance
/// and the damage factor for targets behind cover.
/// </summary>
public class DefinitionGrenade : DefinitionComponented, IValidatedDefinition
{
    public const string RAY_SELECTOR = "raySelector";
    public const string SPHERE_SELECTOR = "sphereSelector";
    public const string NON_VISIBLE_DAMAGE_MODIFIER = "nonVisibleDamageModifier";

    static readonly (string Name, Type Type)[] _requiredComponents =
    [
        (Constants.Components.LIFE_TIME, typeof(DefinitionComponentFloat)),
        (Constants.Components.AOE_POWER_STEPS, typeof(DefinitionAOEPowerSteps)),
        (RAY_SELECTOR, typeof(DefinitionComponentCharacterRaycastSelector)),
        (SPHERE_SELECTOR, typeof(DefinitionComponentCharacterSpherecastSelector)),
        (NON_VISIBLE_DAMAGE_MODIFIER, typeof(DefinitionComponentFloat)),
    ];

    public IEnumerable<string> FindProblems()
    {
        foreach (var (name, type) in _requiredComponents)
            if (!Components.TryGetValue(name, out var component) || !type.IsInstanceOfType(component))
                yield return $"components needs a {type.Name} named \"{name}\".";
            else if (component is DefinitionAOEPowerSteps { PowerSteps: null or [] })
                yield return $"components.{name}.PowerSteps needs at least one step.";
    }
}
