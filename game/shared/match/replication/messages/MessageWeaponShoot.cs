namespace Game.Match;

/// <summary>A weapon fired a single shot. Steady fire is part of the weapon's state.</summary>
public class MessageWeaponShoot : SMessageBase
{
    public ID WeaponID { get; set; }

    public override void Deserialize(SNetworkReader reader) => WeaponID = reader.ReadID();

    public override void Serialize(SNetworkWriter writer) => writer.Write(WeaponID);
}
