namespace Game.Match;

/// <summary>A manager of replicated models, with its own section in every snapshot.</summary>
public interface IManagerNetworkModels
{
    byte ManagerID { get; }
    void Deserialize(SNetworkReader reader);
    void Serialize(SNetworkWriter writer);
    void DeltaDeserialize(SNetworkReader reader);

    /// <summary>Writes the delta against the same manager in the baseline snapshot.</summary>
    void DeltaSerialize(IManagerNetworkModels from, SNetworkWriter writer);

    void Copy(IManagerNetworkModels source);

    /// <summary>Whether the delta's record count fits into one byte. If not, a full snapshot is needed.</summary>
    bool CanDeltaSerialize(IManagerNetworkModels from) => true;

    /// <summary>Enables reuse of removed models. Use it only for stored snapshots, whose models nobody else references.</summary>
    void ReuseModels() { }
}

/// <summary>Creates and removes the models of one kind of entity.</summary>
public interface IManagerNetworkModelEntities
{
    NotifierDictionary<ID, ModelNetworkBase> BaseModels { get; }
    ModelNetworkBase CreateModel(string definitionID, ID id);
    bool RemoveModel(ID id);
}

public interface IManagerNetworkModelMatches
{
    ModelNetworkBase BaseModel { get; }
}

/// <summary>The id of a manager's section in a snapshot.</summary>
public enum NetworkManagersID : byte
{
    ManagerWeapons = 0,
    ManagerGlobalGameData = 1,
    ManagerCharacters = 2,
    ManagerRole = 3,
    ManagerCapturePoints = 4,
    ManagerRespawn = 5,
    ManagerMatchCapturePoint = 6,
    ManagerMatchTeamFight = 7,
    ManagerMatchResult = 8,
    ManagerMatchZombieEscape = 9,
    ManagerProjectiles = 10,
    ManagerMapObjects = 11,
}
