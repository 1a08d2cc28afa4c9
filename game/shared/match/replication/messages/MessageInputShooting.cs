namespace Game.Match;

/// <summary>A shot, or the end of shooting.</summary>
public class MessageInputShooting : SMessageBase
{
    readonly SerializerByteMask _flags = new();

    public Vector3 Direction { get; set; }

    public Vector3 ShootingPosition { get; set; }

    public bool IsShooting { get; set; }

    /// <summary>The battle time that the shooter saw, for lag compensation. It is sent only with shots.</summary>
    public float VisibleWorldTime { get; set; }

    public override void Deserialize(SNetworkReader reader)
    {
        Direction = reader.ReadVector3();
        ShootingPosition = reader.ReadVector3();
        _flags.StartRead(reader);
        IsShooting = _flags.Read();
        VisibleWorldTime = IsShooting ? reader.ReadSingle() : 0;
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(Direction);
        writer.Write(ShootingPosition);
        _flags.StartWrite();
        _flags.Write(IsShooting);
        _flags.EndWrite(writer);
        if (IsShooting)
            writer.Write(VisibleWorldTime);
    }
}
