namespace Game.Match;

/// <summary>
/// Waits between two shots. For a listed weapon the delay in seconds is its shots per second (not the reciprocal) plus a random addition,
/// which suits slow weapons only. Other weapons keep the last delay.
/// </summary>
public sealed class WaitDelayWeapons(Parameter<float> currentDelay) : AiAction
{
    protected override void Execute()
    {
        if (Bot.CurrentActiveWeapon is not { } weapon)
            End(false);
        else if (GetAddition(weapon.Model.DefinitionID) is var (min, max))
            currentDelay.Value = weapon.LevelWeaponInfo.AttackPerSeconds + Random.Float(min, max);
    }

    protected override void Update()
    {
        if (Elapsed >= currentDelay.Value)
            End(true);
    }

    static (float Min, float Max)? GetAddition(string definitionID) =>
        definitionID switch
        {
            "Def_Weapon_Hawk" => (0.7f, 1.5f),
            "Def_Weapon_GrandpaCarabine" => (0, 0.4f),
            "Def_Weapon_Separator" => (0.5f, 1),
            "Def_Weapon_Nightmare" => (0, 0.3f),
            "Def_Weapon_AK47" => (0.1f, 0.4f),
            "Def_Weapon_Splitter" => (1, 3),
            _ => null,
        };
}
