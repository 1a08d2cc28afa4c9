/*
 * Listens for deaths in the battle and dispatches them as kill entries to two boards: the common
 * one, and the player's own, which gets kills the player made while alive. SetMyTeam and
 * SetMyCharacter supply the point of view, and ShowKillings starts the subscriptions.
 */
using Game.Utilities;

namespace Game.Match;

/// <summary>Turns deaths into entries of the kill feeds.</summary>
public class ManagerClientKillingBoard(
    ManagerNetworkModelGlobalGameData globalGameData,
    ManagerNetworkModelsCharacters characters,
    ManagerNetworkModelsWeapons weapons
) : IDisposable
{
    const string NO_NAME_NICK = "no_name";

    readonly SubscribeAggregator _subscriber = new();
    /// <summary>
    /// One instance is refilled for each death and passed to both boards, so a listener that wants
    /// to keep the values must copy them.
    /// </summary>
    readonly GameEventSimpleArg<GUIKillingInfo> _args = new(new GUIKillingInfo());
    GUIModelKillingBoard? _commonBoard;
    GUIModelKillingBoard? _myBoard;
    TeamNumber _myTeam;
    ID _myCharacterID;

    public void Dispose() => StopShowKillings();

    public void SetKillingBoardModel(GUIModelKillingBoard common, GUIModelKillingBoard my)
    {
        _commonBoard = common;
        _myBoard = my;
    }

    public void SetMyTeam(TeamNumber team) => _myTeam = team;

    public void SetMyCharacter(ID id) => _myCharacterID = id;

    /// <summary>
    /// Needs SetMyCharacter first, with a character that is already in the models, because its
    /// state is looked up here. Stopping first keeps a second call from doubling the subscriptions.
    /// A change of that state clears the player's board.
    /// </summary>
    public void ShowKillings()
    {
        StopShowKillings();
        _subscriber.ListenEvent(globalGameData.BattleEvents.OnCharacterDie, HandleDeath);
        _subscriber.ListenEvent(characters.Models[_myCharacterID].State, (_, _) => _myBoard?.OnClear.Dispatch(this, GameEventArgs.Empty));
    }

    public void StopShowKillings() => _subscriber.Unsubscribe();

    void HandleDeath(object sender, GameEventDieCharacterArgs death)
    {
        var info = _args.value;
        if (!TryDescribe(death.Killer, info.KillerPlayer) || !TryDescribe(death.Target, info.DeadPlayer))
            return;
        if (!weapons.Models.TryGetValue(death.WeaponID, out var weapon))
        {
            LoggerClientCommon.LogError($"{GetType().Name}. Not found weapon with id: {death.WeaponID}");
            return;
        }
        info.WeaponDefinitionID = weapon.DefinitionID;
        info.IsMeKiller = death.Killer == _myCharacterID;
        info.IsMeTarget = death.Target == _myCharacterID;
        info.Contribution = death.ContributionKillPercent;
        _commonBoard?.OnKill.Dispatch(this, _args);

        // The death screen names the player's killer in this place.
        if (info is { IsMeKiller: true, IsMeTarget: false } && characters.Models[_myCharacterID].IsAlive)
            _myBoard?.OnKill.Dispatch(this, _args);
    }

    bool TryDescribe(ID id, GUIPlayerInfo player)
    {
        if (!characters.Models.TryGetValue(id, out var character))
            return false;
        player.Name = globalGameData.CharacterNicks.GetSafe(id) ?? NO_NAME_NICK;
        // A player without a team of their own sees the battle from the side of the first team.
        player.Union = Utils.Match.GetUnionType(character.Team.Value, _myTeam == TeamNumber.Default ? TeamNumber.First : _myTeam);
        return true;
    }
}
