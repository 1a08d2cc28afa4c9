namespace Game.Match;

/// <summary>One calculator for all of a battle.</summary>
public class ManagerContainerMetaCalculator(IDefinitionHolder definitionHolder) : IInitializable
{
    public UpgradeWeaponCalculator Calculator { get; } = new();

    public void Initialize() => Calculator.SetContent(definitionHolder);
}
