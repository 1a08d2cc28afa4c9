namespace Game.Match;

/// <summary>The damage that one character dealt to another since the last such message.</summary>
public class MessageBattleEventCharacterTakeDamage : MessageBattleEventBase
{
    readonly SerializerByteMask _serializerByte = new();

    public ID DealerID { get; set; }

    public ID TargetID { get; set; }

    /// <summary>The damage, capped at 255.</summary>
    public byte Damage { get; set; }

    public CharacterHitType HitType { get; set; }

    /// <summary>Merges another hit of the same dealer on the same target. Any headshot marks the message as a headshot.</summary>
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
