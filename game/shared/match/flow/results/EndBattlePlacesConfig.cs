namespace Game.Match;

public enum MatchContributionType
{
    Damage = 0,
    Kills = 1,
    Deaths = 2,
    TaskTime = 3,
}

/// <summary>The weights that decide the places in the result. Only their ratios matter.</summary>
public class EndBattlePlacesConfig
{
    /// <summary>The weight of a character's equipment. It counts less than one kill, so it only decides between nearly equal contributions.</summary>
    public float EquipWeight = 0.02f;

    /// <summary>The weight of a character's contribution.</summary>
    public float ContributionWeight = 1;

    /// <summary>The weight of each kind of contribution; missing kinds are ignored.</summary>
    public Dictionary<MatchContributionType, float> ContributionWeightSettings = new()
    {
        [MatchContributionType.Damage] = 1,
        [MatchContributionType.Kills] = 1,
        [MatchContributionType.Deaths] = -0.5f,
        [MatchContributionType.TaskTime] = 1,
    };
}
