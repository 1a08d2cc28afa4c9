namespace Game.Match;

/// <summary>How a player moves in one tick.</summary>
public record struct BufferedInput(ExactNormalizedVector2 MoveDirection, bool IsJump = false);

/// <summary>The player's most recent inputs. Each is sent several times, which covers packet loss.</summary>
public class MessageInputClientState : SMessageBase
{
    readonly SerializerByteMask _flags = new();

    /// <summary>The tick of the newest input.</summary>
    public ID StateID { get; set; }

    /// <summary>Up to seven inputs of consecutive ticks, oldest first.</summary>
    public List<BufferedInput> Inputs { get; } = [];

    public Vector3 LookDirection { get; set; }

    public bool IsAim { get; set; }

    public override void Deserialize(SNetworkReader reader)
    {
        _flags.StartRead(reader);
        IsAim = _flags.Read();
        StateID = reader.ReadID();
        Inputs.Clear();
        for (var left = reader.ReadByte(); left > 0; left--)
            Inputs.Add(new(reader.ReadExactNormalizedVector2(), _flags.Read()));
        LookDirection = reader.ReadVector3();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        _flags.StartWrite();
        _flags.Write(IsAim);
        foreach (var input in Inputs)
            _flags.Write(input.IsJump);
        _flags.EndWrite(writer);
        writer.Write(StateID);
        writer.Write((byte)Inputs.Count);
        foreach (var input in Inputs)
            writer.Write(input.MoveDirection);
        writer.Write(LookDirection);
    }
}
