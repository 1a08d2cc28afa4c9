/*
 * Carries the outcome of one numbered command back to the side that sent it. A wrapper fills it
 * through Set; an executor then finds its pending result by Number and copies Result and
 * SyncResultData into it, while a requestor ignores it.
 */
namespace Game.Core.Shared;

/// <summary>The other side's result for one command number.</summary>
public class BatchConfirmArgs : SMessageBase, ISessionMessage
{
    public string SessionKey { get; set; } = "";
    public ContextType ContextType { get; set; }
    public uint Number { get; set; }
    public ExecutionResult Result { get; set; }
    public string SyncResultData { get; set; } = "";

    public BatchConfirmArgs Set(string sessionKey, ContextType contextType, uint number, ExecutionResult result, string syncResultData)
    {
        SessionKey = sessionKey;
        ContextType = contextType;
        Number = number;
        Result = result;
        SyncResultData = syncResultData;
        return this;
    }

    /// <summary>
    /// Arguments are evaluated left to right, so the fields are read in the order of Set's
    /// parameters. That must stay the order in which Serialize writes them.
    /// </summary>
    public override void Deserialize(SNetworkReader reader) =>
        Set(
            reader.ReadString(),
            (ContextType)reader.ReadByte(),
            reader.ReadUInt32(),
            (ExecutionResult)reader.ReadByte(),
            reader.ReadString()
        );

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(SessionKey);
        writer.Write((byte)ContextType);
        writer.Write(Number);
        writer.Write((byte)Result);
        writer.Write(SyncResultData);
    }

    public override string ToString() => $"cmdNumber:{Number} SL:{ContextType} result:{Result} session:{Secret.Hash(SessionKey)}";
}
