/*
 * Carries the id of one weapon, which is the whole payload in both directions.
 */
namespace Game.Match;

public class MessageWeaponChangeInput : SMessageBase
{
    /// <summary>The weapon to take in hand.</summary>
    public ID WeaponID { get; set; }

    public override void Deserialize(SNetworkReader reader) => WeaponID = reader.ReadID();

    public override void Serialize(SNetworkWriter writer) => writer.Write(WeaponID);
}
