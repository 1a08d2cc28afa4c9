/*
 * Holds one participant's final figures, reward and likes. Results are plain fields, while the
 * like values are notifier properties that can change and be followed after the match. Copy and
 * IsEqual go through the same members, so a new member belongs in both; otherwise copies lose it
 * or comparisons miss its changes.
 */
namespace Game.Match;

/// <summary>One line of the match result.</summary>
public class ModelPlayerEndBattle
{
    public ID CharacterID;
    public string PlayerName = "";
    public ushort FragCount;
    public ushort DeadCount;
    public uint DealDamages;

    /// <summary>Seconds spent on the objective.</summary>
    public ushort TaskTime;

    public bool IsBot;
    public TeamNumber Team;

    /// <summary>From 1; 0 until the places are known.</summary>
    public byte Place;

    /// <summary>
    /// A struct, so a line without a reward holds zeros instead of null.
    /// </summary>
    public ModelPostCombatReward PostCombatReward;

    public NotifierProperty<byte> Likes { get; } = new();

    public NotifierProperty<bool> CanBeLiked { get; } = new();

    public NotifierProperty<bool> LikeTaken { get; } = new();

    public NotifierProperty<byte> LikesComboIndex { get; } = new();

    public void Copy(ModelPlayerEndBattle source)
    {
        CharacterID = source.CharacterID;
        PlayerName = source.PlayerName;
        FragCount = source.FragCount;
        DeadCount = source.DeadCount;
        DealDamages = source.DealDamages;
        TaskTime = source.TaskTime;
        IsBot = source.IsBot;
        Team = source.Team;
        Place = source.Place;
        // Only the value is copied, not the property object, so whoever follows this line's
        // properties stays attached to them.
        Likes.Value = source.Likes.Value;
        CanBeLiked.Value = source.CanBeLiked.Value;
        LikeTaken.Value = source.LikeTaken.Value;
        LikesComboIndex.Value = source.LikesComboIndex.Value;
        PostCombatReward = source.PostCombatReward;
    }

    /// <summary>
    /// Compares contents, including the reward member by member. Equals is not overridden, so
    /// collections still tell lines apart by reference.
    /// </summary>
    public bool IsEqual(ModelPlayerEndBattle other) =>
        CharacterID == other.CharacterID
        && PlayerName == other.PlayerName
        && FragCount == other.FragCount
        && DeadCount == other.DeadCount
        && DealDamages == other.DealDamages
        && TaskTime == other.TaskTime
        && IsBot == other.IsBot
        && Team == other.Team
        && Place == other.Place
        && Likes.Value == other.Likes.Value
        && CanBeLiked.Value == other.CanBeLiked.Value
        && LikeTaken.Value == other.LikeTaken.Value
        && LikesComboIndex.Value == other.LikesComboIndex.Value
        && PostCombatReward == other.PostCombatReward;
}

/// <summary>What a player gets for a match. Bots get nothing.</summary>
public readonly record struct ModelPostCombatReward
{
    public uint RewardForFrags { get; init; }
    public uint RewardForDamages { get; init; }
    public uint RewardForTaskTime { get; init; }
    public uint RewardMatchComplete { get; init; }
    /// <summary>
    /// Stored as given and not summed from the parts above, so whoever fills the reward must set it
    /// too.
    /// </summary>
    public uint RewardTotal { get; init; }

    /// <summary>Change of the rating.</summary>
    public int RewardMMR { get; init; }
}
