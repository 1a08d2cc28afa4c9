/*
 * Wraps one event object that belongs to the message: CopyFromEvent fills it before writing, and
 * CopyToEvent hands its values out after reading. Values are copied both ways, so the message can
 * be reused for the next death without replacing the caller's event object.
 */
namespace Game.Match;

/// <summary>A character died. Snapshots carry the last death of each character in the same form.</summary>
public class MessageBattleEventCharacterDie : MessageBattleEventBase
{
    readonly GameEventDieCharacterArgs _death = new();

    public ID TargetID => _death.Target;

    public void CopyFromEvent(GameEventDieCharacterArgs args) => _death.Copy(args);

    public void CopyToEvent(GameEventDieCharacterArgs args) => args.Copy(_death);

    /// <summary>
    /// The order of the reads must match Serialize, as the fields are written without names or
    /// markers.
    /// </summary>
    public override void Deserialize(SNetworkReader reader)
    {
        _death.Killer = reader.ReadID();
        _death.Target = reader.ReadID();
        _death.WeaponID = reader.ReadID();
        _death.UseWeapon = reader.ReadBoolean();
        _death.ContributionKillPercent = reader.ReadByte();
        _death.HitType = (CharacterHitType)reader.ReadByte();
        _death.IsProjectileKiller = reader.ReadBoolean();
        _death.ProjectileId = reader.ReadID();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(_death.Killer);
        writer.Write(_death.Target);
        writer.Write(_death.WeaponID);
        writer.Write(_death.UseWeapon);
        writer.Write(_death.ContributionKillPercent);
        writer.Write((byte)_death.HitType);
        writer.Write(_death.IsProjectileKiller);
        writer.Write(_death.ProjectileId);
    }
}
