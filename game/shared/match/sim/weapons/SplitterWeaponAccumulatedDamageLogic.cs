namespace Game.Match;

/// <summary>The stepped charge of a splitter. The client's weapon view runs its own instance.</summary>
public class SplitterWeaponAccumulatedDamageLogic
{
    DefinitionWeaponSplitter _definitionWeaponSplitter = null!;
    int _powerSteps;

    /// <summary>The accumulated charge, from 0 to 1.</summary>
    public NotifierProperty<float> Power { get; } = new();

    /// <summary>What the damage of a shot is multiplied with.</summary>
    public NotifierProperty<float> DamageModifier { get; } = new();

    public NotifierProperty<int> PowerStep { get; } = new();

    public void SetDef(DefinitionWeaponSplitter definition)
    {
        _definitionWeaponSplitter = definition;
        _powerSteps = Math.Clamp(definition.PowerSteps, 1, 100);
    }

    public void Tick(float deltaTime) => SetPower(Power.Value + deltaTime / _definitionWeaponSplitter.TimeReachMaxPower);

    public void DropPower() => SetPower(0);

    void SetPower(float power)
    {
        Power.Value = Math.Clamp(power, 0, 1);
        // Each step is a whole number of percent, so the last one is reached slightly early.
        PowerStep.Value = Math.Min((int)(Power.Value * 100) / (100 / _powerSteps), _powerSteps);
        DamageModifier.Value = float.Lerp(_definitionWeaponSplitter.LowPowerModifier, 1, (float)PowerStep.Value / _powerSteps);
    }
}
