using App.Network;
using ApplicationSystems;

namespace Game.Match;

/// <summary>A character killed, and how many in a row by now.</summary>
public class MessageBattleEventKillCombo : MessageBattleEventBase
{
    public ID KillerID { get; set; }

    public byte KillCount { get; set; }

    public bool IsFirstBlood { get; set; }

    public override void Deserialize(SNetworkReader reader)
    {
        KillerID = reader.ReadID();
        KillCount = reader.ReadByte();
        IsFirstBlood = reader.ReadBoolean();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(KillerID);
        writer.Write(KillCount);
        writer.Write(IsFirstBlood);
    }
}
