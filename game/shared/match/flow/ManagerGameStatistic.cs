/*
 * Keeps running totals per character, fed by the death and damage events and by direct calls for
 * task time and consumables. Since a player may go through several characters in one battle,
 * CountAs links a new character to the entry of the former one. Reads and writes both pass ids
 * through Resolve, so the totals carry on under the first character's id. The dictionaries are
 * therefore keyed by resolved ids, and outside code should prefer the getters.
 */
namespace Game.Match;

/// <summary>Collects each character's battle statistics. Characters with nothing to count have no entry.</summary>
public class ManagerGameStatistic(ManagerNetworkModelGlobalGameData globalGameData) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();
    /// <summary>
    /// Maps a later character to the first one of its chain. CountAs resolves the former id before
    /// storing it: if B counts as A and C then counts as B, C is stored as A. One lookup is thus
    /// enough, however long the chain.
    /// </summary>
    readonly Dictionary<ID, ID> _countedAs = [];

    public NotifierDictionary<ID, uint> CharactersDealDamage { get; } = [];

    public NotifierDictionary<ID, ushort> CharactersDeaths { get; } = [];

    public NotifierDictionary<ID, ushort> CharactersFrags { get; } = [];

    public NotifierDictionary<ID, uint> CharacterReceiveDamage { get; } = [];

    /// <summary>Seconds on points under capture.</summary>
    public NotifierDictionary<ID, float> CharacterTaskTime { get; } = [];

    /// <summary>Each character's item counts, by the item's definition id.</summary>
    public NotifierDictionary<ID, Dictionary<string, int>> PlayerCharacterConsumablesSpent { get; } = [];

    public void Initialize()
    {
        _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnCharacterDie, HandleCharacterDie);
        _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnCharacterTakeDamage, HandleCharacterTakeDamage);
    }

    /// <summary>Stops counting and keeps the statistics.</summary>
    public void Dispose() => _subscribeAggregator.Unsubscribe();

    /// <summary>Counts a player's new character under the entry of the former one.</summary>
    public void CountAs(ID characterID, ID formerID) => _countedAs[characterID] = Resolve(formerID);

    public ushort GetCharacterFrags(ID id) => CharactersFrags.GetSafe(Resolve(id));

    public ushort GetCharacterDeaths(ID id) => CharactersDeaths.GetSafe(Resolve(id));

    public uint GetCharacterDealDamage(ID id) => CharactersDealDamage.GetSafe(Resolve(id));

    public uint GetCharacterReceiveDamage(ID id) => CharacterReceiveDamage.GetSafe(Resolve(id));

    /// <summary>Returns a character's task time in whole seconds.</summary>
    public ushort GetCharacterTaskTime(ID id) => (ushort)CharacterTaskTime.GetSafe(Resolve(id));

    /// <summary>
    /// Gives an empty dictionary when nothing was used, so callers can loop over the result without
    /// a null check.
    /// </summary>
    public IReadOnlyDictionary<string, int> GetPlayerCharacterConsumableSpent(ID id) =>
        PlayerCharacterConsumablesSpent.GetSafe(Resolve(id)) ?? [];

    /// <summary>
    /// Fractions are kept here and cut off only on reading: 12.9 seconds are reported as 12, but
    /// another 0.2 makes it 13.
    /// </summary>
    public void AddCharacterTaskTime(ID characterID, float taskTime) =>
        CharacterTaskTime[Resolve(characterID)] = CharacterTaskTime.GetSafe(Resolve(characterID)) + taskTime;

    public void PlayerCharacterUseConsumable(ID characterID, string definitionItem, int count)
    {
        characterID = Resolve(characterID);
        if (!PlayerCharacterConsumablesSpent.TryGetValue(characterID, out var spent))
            PlayerCharacterConsumablesSpent.Add(characterID, spent = []);
        // The inner dictionary is a plain one, so the outer NotifierDictionary sees the first
        // item's Add but not later changes of a count.
        spent[definitionItem] = spent.GetValueOrDefault(definitionItem) + count;
    }

    ID Resolve(ID characterID) => _countedAs.GetValueOrDefault(characterID, characterID);

    void HandleCharacterTakeDamage(object sender, GameEventTakeDamageCharacterArgs args)
    {
        // The getters resolve the id themselves, but the indexer does not. Without Resolve on the
        // left, a respawned character's damage would go to an entry that no getter reads.
        CharactersDealDamage[Resolve(args.DealerID)] = GetCharacterDealDamage(args.DealerID) + args.Damage;
        CharacterReceiveDamage[Resolve(args.TargetID)] = GetCharacterReceiveDamage(args.TargetID) + args.Damage;
    }

    void HandleCharacterDie(object sender, GameEventDieCharacterArgs args)
    {
        CharactersDeaths[Resolve(args.Target)] = (ushort)(GetCharacterDeaths(args.Target) + 1);
        CharactersFrags[Resolve(args.Killer)] = (ushort)(GetCharacterFrags(args.Killer) + 1);
    }
}
