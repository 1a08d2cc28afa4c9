/*
 * Reacts to changes in player activity. When a player goes inactive, his role is disabled and
 * ManagerAI puts a brain on his character, which is created first if he has none; when he becomes
 * active, the brain is removed and the role may be enabled again. _leaverPlayerIDToAiIDMap links
 * each such player to his brain and has to change together with ManagerAI's own list. A death can
 * move a brain to a player's new character, and the end of the match removes all these brains.
 */
using System.Runtime.CompilerServices;

namespace Game.Match;

/// <summary>Lets a brain play the character of an inactive player until he gives an input or the match ends.</summary>
public class ManagerLeaversAISubstitution(
    ManagerPlayersBattle managerPlayers,
    ManagerPlayersActivity managerPlayersActivity,
    ManagerAI managerAI,
    ManagerControllerRoles managerRoles,
    ManagerNetworkModelGlobalGameData globalGameData,
    Container container
) : IInitializable, IDisposable
{
    readonly Dictionary<int, ID> _leaverPlayerIDToAiIDMap = [];
    readonly SubscribeAggregator _subscribeAggregator = new();
    LogicCreateCharacterForPlayerSimple _logicCreateCharacterForPlayer = null!;

    /// <summary>
    /// Fields not set here keep the record's defaults, including an id of 0, which no bot in the
    /// balance file can have. A distance cost of 8 means that a task 40 metres away loses 5 points
    /// of priority. The hit chance runs from 15 percent at 2 metres to 45 percent at 70.
    /// </summary>
    public static DefinitionParamsAi GetBotParam() =>
        new()
        {
            PriorityDistanceCost = 8,
            VisibleAngle = 360,
            HpPercentFindHideaway = 30,
            AdditionalCurrentPriorityModifier = 4,
            AccuracyLowDistance = 15,
            AccuracyHighDistance = 45,
        };

    public void Initialize()
    {
        // Made before the subscriptions, since an activity change can need it at once.
        _logicCreateCharacterForPlayer = container.Make<LogicCreateCharacterForPlayerSimple>();
        _subscribeAggregator.ListenEvent(managerPlayersActivity.OnPlayerChangeActivity, HandleChangePlayerActivity);
        _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnMatchCompleted, HandleMatchCompleted);
    }

    public void Dispose()
    {
        _subscribeAggregator.Unsubscribe();
        // Only the links are dropped here. Brains that still run are also in ManagerAI's list, and
        // its Dispose shuts them down.
        _leaverPlayerIDToAiIDMap.Clear();
    }

    void HandleChangePlayerActivity(object sender, GenericPairEventArgs<int, bool> args)
    {
        if (args.Value)
            LogicActivePlayer(args.Key);
        else
            LogicNotActivePlayer(args.Key);
    }

    void HandleMatchCompleted(object sender, GameEventArgs args)
    {
        // Ends the activity events first, so that no player who leaves after the match gets a new
        // brain.
        _subscribeAggregator.Unsubscribe();
        RemoveAllAI();
    }

    void LogicNotActivePlayer(int playerID)
    {
        // This test comes first because TakeOver adds to the map, and Add throws on a player who
        // is already there.
        if (_leaverPlayerIDToAiIDMap.TryGetValue(playerID, out var aiID))
            Log(LogLevel.Error, $"AI for player: {playerID} already exist. AI id: {aiID}");
        else if (managerRoles.GetRoleByPlayerID(playerID) is not { } role)
            Log(LogLevel.Error, $"not found role for player: {playerID}");
        else if (role.Model.HasCharacter || TryCreateCharacter(playerID))
        {
            TakeOver(role);
            // Subscribed only now, so that the match's rules have dealt with a death before this handler hears of it.
            _subscribeAggregator.UnsubscribeEvent(globalGameData.BattleEvents.OnCharacterDie, HandleCharacterDie);
            // With the earlier subscription removed just before, one death calls the handler once,
            // however many players have left.
            _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnCharacterDie, HandleCharacterDie);
        }
    }

    bool TryCreateCharacter(int playerID)
    {
        // Passed to Log explicitly, so the messages carry the caller's name instead of this
        // helper's.
        const string Operation = nameof(LogicNotActivePlayer);
        if (!managerPlayers.IdPlayersMap.TryGetValue(playerID, out var player))
        {
            Log(LogLevel.Info, $"not player with id: {playerID}", Operation);
            return false;
        }
        Log(LogLevel.Info, $"not found character for player: {playerID}. Start create character", Operation);
        if (_logicCreateCharacterForPlayer.CreateCharacter(player, out var error, out _))
            return true;
        Log(LogLevel.Error, $"Error: {error}", Operation);
        return false;
    }

    void TakeOver(ControllerRole role)
    {
        // An enabled role would overwrite the brain's look and movement on every tick.
        role.ChangeEnabled(false);
        // The role must have a character by now, which LogicNotActivePlayer ensures by its
        // HasCharacter check or by creating one.
        _leaverPlayerIDToAiIDMap.Add(role.Model.OwnerPlayerID, managerAI.CreateAI(role.Character.Value!, GetBotParam()));
    }

    /// <summary>In zombie escape a dead player gets another character. The brain moves on to it, or it would respawn the old one.</summary>
    void HandleCharacterDie(object sender, GameEventDieCharacterArgs args)
    {
        // The arguments are not used: a leaver needs the move if no brain controls his role's
        // current character. One death moves at most one brain, and the return also ends the
        // enumeration, which could not go on after TakeOver adds to the map.
        foreach (var (playerID, aiID) in _leaverPlayerIDToAiIDMap)
        {
            if (managerRoles.GetRoleByPlayerID(playerID) is not { } role || managerAI.IsControlledCharacterAI(role.Character.Value!.ID))
                continue;
            // The old link has to go first, because TakeOver adds the same player id again.
            _leaverPlayerIDToAiIDMap.Remove(playerID);
            managerAI.RemoveAI(aiID);
            TakeOver(role);
            return;
        }
    }

    void LogicActivePlayer(int playerID)
    {
        // Becoming active without having a brain is normal and changes nothing, not even the role.
        if (!_leaverPlayerIDToAiIDMap.Remove(playerID, out var aiID))
            return;
        Log(LogLevel.Info, $"Finded AI for player: {playerID}. AI id: {aiID}. Start remove AI");
        managerAI.RemoveAI(aiID);
        var role = managerRoles.GetRoleByPlayerID(playerID)!;
        // Comes after RemoveAI, so that player and brain do not steer together. If the character
        // is dead, the role stays disabled.
        role.ChangeEnabled(role.Character.Value!.Model.IsAlive);
    }

    void RemoveAllAI()
    {
        // RemoveAI changes only ManagerAI's list, so this map can be enumerated meanwhile and
        // cleared afterwards.
        foreach (var (_, aiID) in _leaverPlayerIDToAiIDMap)
            managerAI.RemoveAI(aiID);
        _leaverPlayerIDToAiIDMap.Clear();
        Log(LogLevel.Info, "remove all ai");
    }

    static void Log(LogLevel level, string message, [CallerMemberName] string operation = "") =>
        LoggerMatch.Log(level, $"{nameof(ManagerLeaversAISubstitution)}.{operation} {message}");
}
