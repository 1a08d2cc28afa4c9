using App.Network;
using ApplicationSystems;

namespace Game.Match;

/// <summary>What one character did to another since the last message of the kind.</summary>
public class MessageBattleEventCharacterTakeDamage : MessageBattleEventBase
{
    readonly SerializerByteMask _serializerByte = new();

    public ID DealerID { get; set; }

    public ID TargetID { get; set; }

    /// <summary>255 stands for all that is more.</summary>
    public byte Damage { get; set; }

    public CharacterHitType HitType { get; set; }

    /// <summary>Adds another hit of the same dealer on the same target. One hit on the head makes it a hit on the head.</summary>
    public void AddHit(GameEventTakeDamageCharacterArgs hit)
    {
        Damage = (byte)Math.Min(Damage + hit.Damage, byte.MaxValue);
        if (hit.HitType == CharacterHitType.Head)
            HitType = CharacterHitType.Head;
    }

    public override void Deserialize(SNetworkReader reader)
    {
        DealerID = reader.ReadID();
        TargetID = reader.ReadID();
        Damage = reader.ReadByte();
        _serializerByte.StartRead(reader);
        var isBody = _serializerByte.Read();
        var isHead = _serializerByte.Read();
        HitType =
            isBody ? CharacterHitType.Body
            : isHead ? CharacterHitType.Head
            : CharacterHitType.Nothing;
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(DealerID);
        writer.Write(TargetID);
        writer.Write(Damage);
        _serializerByte.StartWrite();
        _serializerByte.Write(HitType == CharacterHitType.Body);
        _serializerByte.Write(HitType == CharacterHitType.Head);
        _serializerByte.EndWrite(writer);
    }
}
