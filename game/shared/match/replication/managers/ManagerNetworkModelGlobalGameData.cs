/*
 * Writes a full snapshot and a delta with one routine, WriteChanges: without a baseline it lists
 * all nicknames and deaths, with one only those that are new or differ. Both forms therefore have
 * the same layout, and Deserialize reads either by merging the entries into the two dictionaries.
 * Copy takes over both dictionaries from another manager. The remaining properties and events stay
 * local: no method here writes or copies them.
 */
namespace Game.Match;

/// <summary>Battle data that belongs to no single entity. Only the nicknames and deaths are replicated.</summary>
public class ManagerNetworkModelGlobalGameData : IManagerNetworkModels
{
    /// <summary>
    /// Scratch list shared by Copy and WriteChanges, which clear it before each use, so its content
    /// must not be relied on across calls.
    /// </summary>
    readonly List<ID> _idBuffer = [];
    readonly MessageBattleEventCharacterDie _messageBattleEventCharacterDie = new();

    public byte ManagerID => (byte)NetworkManagersID.ManagerGlobalGameData;

    public NotifierDictionary<ID, string> CharacterNicks { get; } = [];

    /// <summary>The last death of each character that died.</summary>
    public Dictionary<ID, GameEventDieCharacterArgs> CharactersDieInfo { get; } = [];

    public CustomEvent<DateTime> ClientTimeStartTransitionToGame { get; } = new();

    public CustomEvent<DateTime> ClientTimeBattleLoad { get; } = new();

    /// <summary>Raised when the connection to the game server is lost and cannot be restored.</summary>
    public GameEvent<GameEventArgs> OnCriticalDisconnectGameServer { get; } = new();

    public CustomEvent<GameEventArgs> OnShowStartBattleScreen { get; } = new();

    public GameEvent<GameEventArgs> OnLeaveBattle { get; } = new();

    // The own player's figures, as the server last reported them.

    public uint DealDamage { get; set; }

    public ushort Deaths { get; set; }

    public ushort Frags { get; set; }

    public ushort TaskTime { get; set; }

    /// <summary>The consumables spent, by definition id.</summary>
    public Dictionary<string, ushort> ConsumableSpent { get; } = [];

    public GlobalBattleEvents BattleEvents { get; } = new();

    public void Serialize(SNetworkWriter writer) => WriteChanges(null, writer);

    public void DeltaSerialize(IManagerNetworkModels from, SNetworkWriter writer) =>
        WriteChanges((ManagerNetworkModelGlobalGameData)from, writer);

    /// <summary>
    /// A delta has the layout of a full snapshot, just with fewer entries, so one reader serves
    /// both.
    /// </summary>
    public void DeltaDeserialize(SNetworkReader reader) => Deserialize(reader);

    /// <summary>Reads the entries; those missing from the message are kept.</summary>
    public void Deserialize(SNetworkReader reader)
    {
        for (var left = reader.ReadByte(); left > 0; left--)
        {
            var id = reader.ReadID();
            CharacterNicks[id] = reader.ReadString(CharacterNicks.GetSafe(id));
        }
        for (var left = reader.ReadByte(); left > 0; left--)
        {
            // The target's id is known only once the record is read, so the record goes through
            // the shared message first and is then copied into that target's entry.
            _messageBattleEventCharacterDie.Deserialize(reader);
            _messageBattleEventCharacterDie.CopyToEvent(GetDeath(_messageBattleEventCharacterDie.TargetID));
        }
    }

    public void Copy(IManagerNetworkModels source)
    {
        var other = (ManagerNetworkModelGlobalGameData)source;
        foreach (var (id, nick) in other.CharacterNicks)
            CharacterNicks[id] = nick;
        // The ids are collected first so that no entry is removed while the dictionary is being
        // enumerated. Deaths get no such pass, so one that the source lacks stays.
        var removed = _idBuffer;
        removed.Clear();
        foreach (var (id, _) in CharacterNicks)
            if (!other.CharacterNicks.ContainsKey(id))
                removed.Add(id);
        foreach (var id in removed)
            CharacterNicks.Remove(id);
        // Copies the values into this manager's own object, so both managers keep separate death
        // objects.
        foreach (var (id, death) in other.CharactersDieInfo)
            GetDeath(id).Copy(death);
    }

    /// <summary>
    /// For example, with ten nicknames of which one differs from the baseline, the count is 1 and
    /// one id and name follow; with a null baseline the count is 10.
    /// </summary>
    void WriteChanges(ManagerNetworkModelGlobalGameData? older, SNetworkWriter writer)
    {
        var changed = _idBuffer;
        changed.Clear();
        foreach (var (id, nick) in CharacterNicks)
            if (older is null || !older.CharacterNicks.TryGetValue(id, out var past) || nick != past)
                changed.Add(id);
        writer.Write((byte)changed.Count);
        foreach (var id in changed)
        {
            writer.Write(id);
            writer.Write(CharacterNicks[id]);
        }

        changed.Clear();
        foreach (var (id, death) in CharactersDieInfo)
            if (older is null || !older.CharactersDieInfo.TryGetValue(id, out var past) || !death.IsEqual(past))
                changed.Add(id);
        writer.Write((byte)changed.Count);
        foreach (var id in changed)
        {
            _messageBattleEventCharacterDie.CopyFromEvent(CharactersDieInfo[id]);
            _messageBattleEventCharacterDie.Serialize(writer);
        }
    }

    GameEventDieCharacterArgs GetDeath(ID target)
    {
        if (!CharactersDieInfo.TryGetValue(target, out var death))
            CharactersDieInfo[target] = death = new();
        return death;
    }
}
