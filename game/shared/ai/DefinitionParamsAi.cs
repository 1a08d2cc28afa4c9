using Newtonsoft.Json;

namespace Game.Match;

/// <summary>
/// One bot's balance record: how it sees, reacts and aims, and what it carries. Distances are metres, times seconds, and chances
/// percentages. The JSON names are those of existing balance files.
/// </summary>
public class DefinitionParamsAi
{
    /// <summary>The bot's account id, unique within the balance file.</summary>
    public int id;

    /// <summary>The full width of the view cone, in degrees.</summary>
    public float VisibleAngle = 120;

    /// <summary>Not read by the brain, which turns by the aim curve of its definition.</summary>
    public float RotationSpeed = 120;

    /// <summary>The bounds of the delay before the bot reacts to an enemy, and between its bursts.</summary>
    [JsonProperty("MicroManagmentReactionMin")]
    public float MicroManagementReactionMin = 0.5f;

    [JsonProperty("MicroManagmentReactionMax")]
    public float MicroManagementReactionMax = 1;

    public float ChanceStrafe = 100;

    /// <summary>The path length that costs a tactics task one point of priority; 0 makes distance free.</summary>
    public float PriorityDistanceCost = 3;

    /// <summary>The bounds of the delay between two looks at the team's tactics tasks.</summary>
    [JsonProperty("TacticsManagmentReactionMin")]
    public float TacticsManagementReactionMin = 3;

    [JsonProperty("TacticsManagmentReactionMax")]
    public float TacticsManagementReactionMax = 5;

    /// <summary>The percentage of its health below which the bot runs for cover.</summary>
    [JsonProperty("HpPercentFindHideway")]
    public float HpPercentFindHideaway;

    /// <summary>The priority that a tactics task loses for each bot already performing it.</summary>
    public int AdditionalCurrentPriorityModifier;

    /// <summary>The hit chance goes linearly from the low distance's accuracy to the high distance's.</summary>
    public float LowDistanceForAccuracy = 2;
    public float HighDistanceForAccuracy = 70;
    public float AccuracyLowDistance = 70;
    public float AccuracyHighDistance = 30;

    [JsonProperty("HeadshootChance")]
    public float HeadshotChance = 30;

    public string? FirstInventory;
    public string? SecondInventory;
    public string? Skin;
    public string? Nick;

    /// <summary>The rating by which bots are chosen for a match.</summary>
    public int BaseMMR;
}
