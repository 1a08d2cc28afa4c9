namespace Game.Match;

/// <summary>The answer to an identification, with the data that a client needs to read snapshots.</summary>
public class MessageGameServerIdentificationResult : SMessageBase
{
    public bool Success { get; set; }

    /// <summary>The player's state as JSON.</summary>
    public byte[] PlayerState { get; set; } = [];

    /// <summary>The short id of each definition.</summary>
    public Dictionary<string, ushort> DefinitionShortMap { get; } = [];

    /// <summary>A refusal carries no further fields and leaves them unchanged.</summary>
    public override void Deserialize(SNetworkReader reader)
    {
        Success = reader.ReadBoolean();
        if (!Success)
            return;
        PlayerState = reader.ReadBlock();
        DefinitionShortMap.Clear();
        for (var left = reader.ReadInt32(); left > 0; left--)
            DefinitionShortMap[reader.ReadString()] = reader.ReadUInt16();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(Success);
        if (!Success)
            return;
        writer.WriteBlock(PlayerState);
        writer.Write(DefinitionShortMap.Count);
        foreach (var (definitionID, shortID) in DefinitionShortMap)
        {
            writer.Write(definitionID);
            writer.Write(shortID);
        }
    }
}
