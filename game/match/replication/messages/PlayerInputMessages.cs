/*
 * Defines the messages by which a player's wishes travel: movement, shooting, change of weapon,
 * grenades, respawn, start and likes. The readers have no field names to go by, so each
 * Deserialize must take values in exactly the order and width in which its Serialize wrote them.
 * Booleans are packed into a SerializerByteMask, which has to be read before the fields that
 * depend on it.
 */
using System.Numerics;
using ApplicationSystems;
using App.Network;

namespace Game.Match;

/// <summary>How a player moves in one tick.</summary>
public record struct BufferedInput(ExactNormalizedVector2 MoveDirection, bool IsJump = false);

/// <summary>The player's last inputs. Each travels several times, so that a lost message costs nothing.</summary>
public class MessageInputClientState : SMessageBase
{
    /// <summary>
    /// One byte: aim in the lowest bit, then one jump flag per input, which is where the limit of
    /// seven comes from. With aim on and three inputs of which only the second jumps, the mask is 1
    /// + 4 = 5.
    /// </summary>
    readonly SerializerByteMask _flags = new();

    /// <summary>The tick of the newest input.</summary>
    public ID StateID { get; set; }

    /// <summary>Of consecutive ticks, the oldest first; seven at most.</summary>
    public List<BufferedInput> Inputs { get; } = [];

    public Vector3 LookDirection { get; set; }

    public bool IsAim { get; set; }

    public override void Deserialize(SNetworkReader reader)
    {
        _flags.StartRead(reader);
        IsAim = _flags.Read();
        // Dates the whole list: with 100 here and three inputs, they belong to ticks 98, 99 and
        // 100.
        StateID = reader.ReadID();
        // The list lives as long as the message object, so inputs of an earlier reading would
        // otherwise stay in front.
        Inputs.Clear();
        for (var left = reader.ReadByte(); left > 0; left--)
            Inputs.Add(new(reader.ReadExactNormalizedVector2(), _flags.Read()));
        LookDirection = reader.ReadVector3();
    }

    public override void Serialize(SNetworkWriter writer)
    {
        _flags.StartWrite();
        _flags.Write(IsAim);
        // The jumps need a pass of their own, because the finished mask goes out before the
        // directions.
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

/// <summary>A shot, or the end of shooting.</summary>
public class MessageInputShooting : SMessageBase
{
    readonly SerializerByteMask _flags = new();

    public Vector3 Direction { get; set; }

    public Vector3 ShootingPosition { get; set; }

    public bool IsShooting { get; set; }

    /// <summary>The moment of the battle that the shooter saw. Travels with shots only.</summary>
    public float VisibleWorldTime { get; set; }

    public override void Deserialize(SNetworkReader reader)
    {
        Direction = reader.ReadVector3();
        ShootingPosition = reader.ReadVector3();
        _flags.StartRead(reader);
        IsShooting = _flags.Read();
        // The time is in the stream only if the flag is set. Otherwise zero replaces what an
        // earlier reading left.
        VisibleWorldTime = IsShooting ? reader.ReadSingle() : 0;
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(Direction);
        writer.Write(ShootingPosition);
        _flags.StartWrite();
        _flags.Write(IsShooting);
        _flags.EndWrite(writer);
        // Has to match the condition in Deserialize, or everything after this message would be
        // read from the wrong place.
        if (IsShooting)
            writer.Write(VisibleWorldTime);
    }
}

public class MessageWeaponChangeInput : SMessageBase
{
    /// <summary>The weapon to take in hand.</summary>
    public ID WeaponID { get; set; }

    public override void Deserialize(SNetworkReader reader) => WeaponID = reader.ReadID();

    public override void Serialize(SNetworkWriter writer) => writer.Write(WeaponID);
}

public class MessageClientRequestThrowGrenade : SMessageBase
{
    public Vector3 Position { get; set; }

    public Vector3 Direction { get; set; }

    /// <summary>The thrower's own movement.</summary>
    public Vector3 AdditionalForce { get; set; }

    /// <summary>
    /// All three are vectors of equal size, so a changed order would raise no error and only swap
    /// their meaning.
    /// </summary>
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

/// <summary>
/// Carries no data; its arrival is the whole request.
/// </summary>
public class MessageClientRequestRespawn : EmptyMessage;

public class MessageClientRequestStartBattle : EmptyMessage;

/// <summary>A player likes how somebody fought.</summary>
public class MessageLikeCharacter : SMessageBase
{
    public ID CharacterID { get; set; }

    public override void Deserialize(SNetworkReader reader) => CharacterID = reader.ReadID();

    public override void Serialize(SNetworkWriter writer) => writer.Write(CharacterID);
}
