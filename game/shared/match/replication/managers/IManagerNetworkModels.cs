using App.Network;
using ApplicationSystems;
using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>Has a place of its own in every snapshot of a battle.</summary>
public interface IManagerNetworkModels
{
    byte ManagerID { get; }
    void Deserialize(SNetworkReader reader);
    void Serialize(SNetworkWriter writer);
    void DeltaDeserialize(SNetworkReader reader);

    /// <summary>Writes the difference to the same manager in an older snapshot.</summary>
    void DeltaSerialize(IManagerNetworkModels from, SNetworkWriter writer);

    void Copy(IManagerNetworkModels source);

    /// <summary>Whether the difference can be counted in its single byte. If not, the reader needs the full form.</summary>
    bool CanDeltaSerialize(IManagerNetworkModels from) => true;

    /// <summary>From now on models that were removed come back as others. Only for stored copies, whose models nobody else holds.</summary>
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

/// <summary>Where a manager stands in a snapshot.</summary>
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
