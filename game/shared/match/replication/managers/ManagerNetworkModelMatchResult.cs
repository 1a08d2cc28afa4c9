/*
 * Sends the outcome of a match, which counts only once MatchIsCompleted is set. Full and delta
 * forms both start with that flag; while it is false nothing follows, and the readers and Copy
 * change nothing. Afterwards a full snapshot carries all fields, while a delta adds one flag per
 * group of fields and then only the groups that differ from the baseline. FindChangedPlayers
 * selects the players for both forms, and WritePlayers and ReadPlayers share one record layout.
 * The readers and Copy set MatchIsCompleted last, so that whoever reacts to it finds the data in
 * place.
 */
namespace Game.Match;

public enum MatchResult
{
    Draw = 0,
    Win = 1,
    Defeat = 2,
}

/// <summary>The replicated match result. It takes one byte per snapshot until the match is over.</summary>
public class ManagerNetworkModelMatchResult : IManagerNetworkModels
{
    /// <summary>
    /// Backs the result of FindChangedPlayers; a second call overwrites the list that a caller may
    /// still hold.
    /// </summary>
    readonly List<int> _changedPlayers = [];
    readonly SerializerByteMask _deltaChecker = new();

    public byte ManagerID => (byte)NetworkManagersID.ManagerMatchResult;

    /// <summary>By the id of the player or bot.</summary>
    public NotifierDictionary<int, ModelPlayerEndBattle> Players { get; } = [];

    public bool IsDraw { get; set; }

    public TeamNumber WinnerTeam { get; set; }

    public NotifierProperty<bool> MatchIsCompleted { get; } = new();

    /// <summary>Seconds before the room closes.</summary>
    public NotifierProperty<byte> Timer { get; } = new();

    /// <summary>
    /// The draw flag takes precedence, so WinnerTeam counts only when IsDraw is false.
    /// </summary>
    public MatchResult GetMatchResultForTeam(TeamNumber team) =>
        IsDraw ? MatchResult.Draw
        : team == WinnerTeam ? MatchResult.Win
        : MatchResult.Defeat;

    /// <summary>
    /// Scans the players and yields the id of the first one with this place, not the model. If none
    /// matches, the id is 0, so callers must check the returned flag.
    /// </summary>
    public bool TryGetPlayerModelForPlace(byte place, out int playerID)
    {
        foreach (var (id, player) in Players)
        {
            if (player.Place != place)
                continue;
            playerID = id;
            return true;
        }
        playerID = 0;
        return false;
    }

    public void Serialize(SNetworkWriter writer)
    {
        writer.Write(MatchIsCompleted.Value);
        if (!MatchIsCompleted.Value)
            return;
        writer.Write(IsDraw);
        writer.Write((byte)WinnerTeam);
        WritePlayers(FindChangedPlayers(null), writer);
        writer.Write(Timer.Value);
    }

    /// <summary>
    /// A message without completion leaves this object as it was; it does not reset a match that is
    /// already completed.
    /// </summary>
    public void Deserialize(SNetworkReader reader)
    {
        if (!reader.ReadBoolean())
            return;
        IsDraw = reader.ReadBoolean();
        WinnerTeam = (TeamNumber)reader.ReadByte();
        ReadPlayers(reader);
        Timer.Value = reader.ReadByte();
        MatchIsCompleted.Value = true;
    }

    /// <summary>
    /// The flags go before the values because the reader needs them to know which values follow.
    /// For example, if only the timer went from 10 to 9, the flags are true, false, false, false,
    /// true, and the one value after them is 9.
    /// </summary>
    public void DeltaSerialize(IManagerNetworkModels from, SNetworkWriter writer)
    {
        var older = (ManagerNetworkModelMatchResult)from;
        _deltaChecker.StartWrite();
        _deltaChecker.Write(MatchIsCompleted.Value);
        if (!MatchIsCompleted.Value)
        {
            _deltaChecker.EndWrite(writer);
            return;
        }
        var changedPlayers = FindChangedPlayers(older);
        var isDraw = IsDraw != older.IsDraw;
        var team = WinnerTeam != older.WinnerTeam;
        var players = changedPlayers.Count > 0;
        var timer = Timer.Value != older.Timer.Value;
        _deltaChecker.Write(isDraw);
        _deltaChecker.Write(team);
        _deltaChecker.Write(players);
        _deltaChecker.Write(timer);
        _deltaChecker.EndWrite(writer);
        if (isDraw)
            writer.Write(IsDraw);
        if (team)
            writer.Write((byte)WinnerTeam);
        if (players)
            WritePlayers(changedPlayers, writer);
        if (timer)
            writer.Write(Timer.Value);
    }

    /// <summary>
    /// Reads the flags in the order they were written. A field whose flag is false keeps its
    /// current value, so this object must already hold the baseline's state.
    /// </summary>
    public void DeltaDeserialize(SNetworkReader reader)
    {
        _deltaChecker.StartRead(reader);
        if (!_deltaChecker.Read())
            return;
        if (_deltaChecker.Read())
            IsDraw = reader.ReadBoolean();
        if (_deltaChecker.Read())
            WinnerTeam = (TeamNumber)reader.ReadByte();
        if (_deltaChecker.Read())
            ReadPlayers(reader);
        if (_deltaChecker.Read())
            Timer.Value = reader.ReadByte();
        MatchIsCompleted.Value = true;
    }

    /// <summary>
    /// Merges players by id into models that this manager owns, and keeps players that the source
    /// lacks.
    /// </summary>
    public void Copy(IManagerNetworkModels source)
    {
        var other = (ManagerNetworkModelMatchResult)source;
        if (!other.MatchIsCompleted.Value)
            return;
        IsDraw = other.IsDraw;
        WinnerTeam = other.WinnerTeam;
        foreach (var (id, player) in other.Players)
        {
            // A new player is added only after its values are copied, so it is complete when it
            // appears in the dictionary.
            var isKnown = Players.TryGetValue(id, out var known);
            known ??= new();
            known.Copy(player);
            if (!isKnown)
                Players.Add(id, known);
        }
        Timer.Value = other.Timer.Value;
        MatchIsCompleted.Value = true;
    }

    /// <summary>Lists the players that differ from the baseline, or all if there is none. The list is valid until the next call.</summary>
    List<int> FindChangedPlayers(ManagerNetworkModelMatchResult? older)
    {
        var changed = _changedPlayers;
        changed.Clear();
        foreach (var (id, player) in Players)
            if (older is null || !older.Players.TryGetValue(id, out var past) || !player.IsEqual(past))
                changed.Add(id);
        return changed;
    }

    /// <summary>
    /// Writes whole records even in a delta: a player picked as changed is sent with all these
    /// fields. Their order must match ReadPlayers, since the records contain no names or markers.
    /// </summary>
    void WritePlayers(List<int> ids, SNetworkWriter writer)
    {
        writer.Write((byte)ids.Count);
        foreach (var id in ids)
        {
            var player = Players[id];
            writer.Write(id);
            writer.Write(player.CharacterID);
            writer.Write(player.PlayerName);
            writer.Write(player.FragCount);
            writer.Write(player.DeadCount);
            writer.Write(player.TaskTime);
            writer.Write(player.IsBot);
            writer.Write(player.DealDamages);
            writer.Write((byte)player.Team);
            writer.Write(player.Place);
            writer.Write(player.Likes.Value);
            writer.Write(player.CanBeLiked.Value);
            writer.Write(player.LikeTaken.Value);
            writer.Write(player.LikesComboIndex.Value);
            writer.Write(player.PostCombatReward.RewardForFrags);
            writer.Write(player.PostCombatReward.RewardForDamages);
            writer.Write(player.PostCombatReward.RewardForTaskTime);
            writer.Write(player.PostCombatReward.RewardMatchComplete);
            writer.Write(player.PostCombatReward.RewardTotal);
            writer.Write(player.PostCombatReward.RewardMMR);
        }
    }

    /// <summary>
    /// Updates known players in place, so references to their models stay valid, and adds unknown
    /// ones once they are filled.
    /// </summary>
    void ReadPlayers(SNetworkReader reader)
    {
        for (var left = reader.ReadByte(); left > 0; left--)
        {
            var id = reader.ReadInt32();
            var isKnown = Players.TryGetValue(id, out var player);
            player ??= new();
            player.CharacterID = reader.ReadID();
            player.PlayerName = reader.ReadString(player.PlayerName);
            player.FragCount = reader.ReadUInt16();
            player.DeadCount = reader.ReadUInt16();
            player.TaskTime = reader.ReadUInt16();
            player.IsBot = reader.ReadBoolean();
            player.DealDamages = reader.ReadUInt32();
            player.Team = (TeamNumber)reader.ReadByte();
            player.Place = reader.ReadByte();
            player.Likes.Value = reader.ReadByte();
            player.CanBeLiked.Value = reader.ReadBoolean();
            player.LikeTaken.Value = reader.ReadBoolean();
            player.LikesComboIndex.Value = reader.ReadByte();
            // Object initialisers run in written order, so these reads must stay in the order in
            // which WritePlayers writes the rewards.
            player.PostCombatReward = new()
            {
                RewardForFrags = reader.ReadUInt32(),
                RewardForDamages = reader.ReadUInt32(),
                RewardForTaskTime = reader.ReadUInt32(),
                RewardMatchComplete = reader.ReadUInt32(),
                RewardTotal = reader.ReadUInt32(),
                RewardMMR = reader.ReadInt32(),
            };
            if (!isKnown)
                Players.Add(id, player);
        }
    }
}
