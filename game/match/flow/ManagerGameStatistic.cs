/*
 * Keeps battle statistics per character in observable dictionaries. After Initialize, damage and
 * death events feed the damage, death and frag counts, until Dispose ends the subscriptions. Time
 * on tasks and spent consumables come in through public methods that callers use directly. The
 * getters read the same dictionaries, and the event handlers build each new total from them.
 */
using ApplicationSystems;
using Engine;
using EngineCore.Aggregators;
using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>Counts what each character did in a battle. Whoever has nothing to count has no entry.</summary>
public class ManagerGameStatistic(ManagerNetworkModelGlobalGameData globalGameData) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    public NotifierDictionary<ID, uint> CharactersDealDamage { get; } = [];

    public NotifierDictionary<ID, ushort> CharactersDeaths { get; } = [];

    public NotifierDictionary<ID, ushort> CharactersFrags { get; } = [];

    public NotifierDictionary<ID, uint> CharacterReceiveDamage { get; } = [];

    /// <summary>Seconds on points under capture.</summary>
    public NotifierDictionary<ID, float> CharacterTaskTime { get; } = [];

    /// <summary>By the definition of the item.</summary>
    public NotifierDictionary<ID, Dictionary<string, int>> PlayerCharacterConsumablesSpent { get; } = [];

    public void Initialize()
    {
        _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnCharacterDie, HandleCharacterDie);
        _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnCharacterTakeDamage, HandleCharacterTakeDamage);
    }

    /// <summary>The counts stay.</summary>
    public void Dispose() => _subscribeAggregator.Unsubscribe();

    public ushort GetCharacterFrags(ID id) => CharactersFrags.GetSafe(id);

    public ushort GetCharacterDeaths(ID id) => CharactersDeaths.GetSafe(id);

    public uint GetCharacterDealDamage(ID id) => CharactersDealDamage.GetSafe(id);

    public uint GetCharacterReceiveDamage(ID id) => CharacterReceiveDamage.GetSafe(id);

    /// <summary>Whole seconds.</summary>
    public ushort GetCharacterTaskTime(ID id) => (ushort)CharacterTaskTime.GetSafe(id);

    /// <summary>
    /// A character who spent nothing gets a new empty dictionary, which is not stored, so reading
    /// adds no entry.
    /// </summary>
    public IReadOnlyDictionary<string, int> GetPlayerCharacterConsumableSpent(ID id) => PlayerCharacterConsumablesSpent.GetSafe(id) ?? [];

    /// <summary>
    /// Adds up fractions of seconds: 0.4 and 0.8 make 1.2, and only GetCharacterTaskTime cuts that
    /// to 1. Rounding each step here would lose short stays.
    /// </summary>
    public void AddCharacterTaskTime(ID characterID, float taskTime) => CharacterTaskTime[characterID] = CharacterTaskTime.GetSafe(characterID) + taskTime;

    public void PlayerCharacterUseConsumable(ID characterID, string definitionItem, int count)
    {
        // Only the first use touches the outer dictionary; later ones change the inner one in
        // place.
        if (!PlayerCharacterConsumablesSpent.TryGetValue(characterID, out var spent))
            PlayerCharacterConsumablesSpent.Add(characterID, spent = []);
        // An item not yet spent counts as 0, so uses of 2 and then 3 give 2 and then 5.
        spent[definitionItem] = spent.GetValueOrDefault(definitionItem) + count;
    }

    void HandleCharacterTakeDamage(object sender, GameEventTakeDamageCharacterArgs args)
    {
        // One hit is booked twice: 30 damage raises the dealer's total and the target's by 30. A
        // character who hurts itself appears in both.
        CharactersDealDamage[args.DealerID] = GetCharacterDealDamage(args.DealerID) + args.Damage;
        CharacterReceiveDamage[args.TargetID] = GetCharacterReceiveDamage(args.TargetID) + args.Damage;
    }

    void HandleCharacterDie(object sender, GameEventDieCharacterArgs args)
    {
        // Adding 1 to a ushort gives an int, hence the cast back. The first death goes from 0 to 1
        // and creates the entry.
        CharactersDeaths[args.Target] = (ushort)(GetCharacterDeaths(args.Target) + 1);
        CharactersFrags[args.Killer] = (ushort)(GetCharacterFrags(args.Killer) + 1);
    }
}
