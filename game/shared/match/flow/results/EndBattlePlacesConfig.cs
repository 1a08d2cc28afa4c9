namespace Game.Match;

public enum MatchContributionType
{
    Damage = 0,
    Kills = 1,
    Deaths = 2,
    TaskTime = 3,
}

/// <summary>What makes a place in the result. Only how weights compare counts.</summary>
public class EndBattlePlacesConfig
{
    /// <summary>Of what a character carried.</summary>
    public float EquipWeight = 0.25f;

    /// <summary>Of what it did.</summary>
    public float ContributionWeight = 1;

    /// <summary>What is not here does not count.</summary>
    public Dictionary<MatchContributionType, float> ContributionWeightSettings = new()
    {
        [MatchContributionType.Damage] = 1,
        [MatchContributionType.Kills] = 1,
        [MatchContributionType.Deaths] = -0.5f,
        [MatchContributionType.TaskTime] = 1,
    };
}
