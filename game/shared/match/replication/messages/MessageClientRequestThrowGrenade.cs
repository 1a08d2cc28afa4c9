/*
 * Carries a client's request to throw a grenade as three vectors: position, direction and
 * additional force. They are sent unlabelled, so both methods must keep the same order.
 */
namespace Game.Match;

public class MessageClientRequestThrowGrenade : SMessageBase
{
    public Vector3 Position { get; set; }

    public Vector3 Direction { get; set; }

    /// <summary>The thrower's own velocity.</summary>
    public Vector3 AdditionalForce { get; set; }

    public override void Deserialize(SNetworkReader reader)
    {
        Position = reader.ReadVector3();
        Direction = reader.ReadVector3();
        AdditionalForce = reader.ReadVector3();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(Position);
        writer.Write(Direction);
        writer.Write(AdditionalForce);
    }
}
