/*
 * Carries the killer, the count and the first-blood flag in a fixed order that both methods must
 * keep. A read overwrites all three, so a reused message keeps nothing from the previous kill.
 */
namespace Game.Match;

/// <summary>Reports a kill and the length of the killer's streak.</summary>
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
