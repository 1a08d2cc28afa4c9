/*
 * Names the blackboard entries through which the agent and the tasks of its behaviour tree
 * exchange values. AiAdapterBehaviourTree.SetContent declares the first two groups before Init
 * builds and starts the tree, then coroutines keep the second group current. The agent passes only
 * the string inside a key to the blackboard, so that string is the real identity, and two keys
 * with equal strings would share one value.
 */
namespace Game.Match;

/// <summary>The variables of a bot's blackboard.</summary>
public static class AiKeys
{
    // Written once by the agent, from the bot's balance record.
    public static readonly VariableName MyCharacterID = new("MyCharacterID");
    /// <summary>
    /// The spelling in the string differs from the field's name, so a lookup by text has to use the
    /// string exactly.
    /// </summary>
    public static readonly VariableName MicroReactionMin = new("MicroManagmentReactionMin");
    public static readonly VariableName MicroReactionMax = new("MicroManagmentReactionMax");
    public static readonly VariableName ChanceStrafe = new("ChanceStrafe");
    public static readonly VariableName TacticsReactionMin = new("TacticsManagmentReactionMin");
    public static readonly VariableName TacticsReactionMax = new("TacticsManagmentReactionMax");
    /// <summary>
    /// A percentage: with 30 and a maximum health of 200, the threshold is 60.
    /// </summary>
    public static readonly VariableName HpPercentFindHideaway = new("HpPercentFindHideway");
    public static readonly VariableName PriorityModifier = new("AdditionalCurrentPriorityModifier");
    /// <summary>
    /// These four keys describe one line: with the record's defaults of 70 percent at 2 metres and
    /// 30 percent at 70 metres, the midpoint of 36 metres gives 50 percent.
    /// </summary>
    public static readonly VariableName LowDistance = new("LowDistanceForAccuracy");
    public static readonly VariableName HighDistance = new("HighDistanceForAccuracy");
    public static readonly VariableName AccuracyLowDistance = new("AccuracyLowDistance");
    public static readonly VariableName AccuracyHighDistance = new("AccuracyHighDistance");
    public static readonly VariableName HeadshotChance = new("HeadshootChance");

    // Written by the agent on every tick.
    public static readonly VariableName MaxCharacterHP = new("MaxCharacterHP");
    /// <summary>
    /// Holds 0 until the first pass of BtUpdate, which refreshes it just before it ticks the tree.
    /// </summary>
    public static readonly VariableName CurrentCharacterHP = new("CurrentCharacterHP");
    public static readonly VariableName CharacterPosition = new("CharacterPosition");

    // The tree's own.
    public static readonly VariableName Target = new("Target");
    public static readonly VariableName AimPivot = new("AimPivot");
    public static readonly VariableName ShotDirection = new("ShotDirection");
    public static readonly VariableName ShotDelay = new("ShotDelay");
    public static readonly VariableName IsFighting = new("IsFighting");
    public static readonly VariableName IsUnderFire = new("IsUnderFire");
    public static readonly VariableName WeaponID = new("WeaponID");
    public static readonly VariableName WeaponType = new("WeaponType");
    public static readonly VariableName FavoriteWeaponType = new("FavoriteWeaponType");
    public static readonly VariableName TeamTask = new("TeamTask");
    public static readonly VariableName SpotTask = new("SpotTask");
    public static readonly VariableName Destination = new("Destination");
    public static readonly VariableName Detour = new("Detour");
    public static readonly VariableName Waypoint = new("Waypoint");
    public static readonly VariableName LookPoint = new("LookPoint");
    public static readonly VariableName TurnSpeed = new("TurnSpeed");
}
