namespace Game.Match;

public class ConfigTeamFightTacticsCenter
{
    public const string Path = "TeamFightTacticsCenterConfig";

    /// <summary>The radius of each task.</summary>
    public float AroundAreaPoint = 5;

    /// <summary>The largest horizontal distance between a task and its enemy.</summary>
    public float RandomRadiusCharacter = 50;

    /// <summary>A task's lifetime, in seconds of real time.</summary>
    public float MaxTaskLifeTime = 20;

    /// <summary>A team gets another task while it has at most this many.</summary>
    public int MaxTasksCount = 5;
}

public class ConfigCapturePointTacticsCenter
{
    public const string Path = "CapturePointTacticsCenterConfig";

    /// <summary>Added for each enemy on an owned point.</summary>
    public int PriorityDefendTeamCapturePoint = 5;

    public int PriorityAttackEnemyCapturePoint = 5;

    /// <summary>Added for each enemy near an owned point.</summary>
    public int PriorityDefendAroundCapturePoint = 3;

    /// <summary>The distance that counts as near a point.</summary>
    public float AroundAreaCapturePoint = 20;
}
