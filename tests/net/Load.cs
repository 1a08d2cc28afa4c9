/*
 * Sends Number, Length and then Length bytes computed by Content, which the receiver computes
 * again, so a foreign or surplus byte ends in an InvalidDataException.
 */
using App.Network;

namespace Tests.Net;

/// <summary>A message of any length whose content shows whether it arrived whole.</summary>
public sealed class Load : SMessageBase
{
    public int Number;
    public int Length;

    public Load() { }

    public Load(int number, int length)
    {
        Number = number;
        Length = length;
    }

    public override void Serialize(SNetworkWriter writer)
    {
        writer.Write(Number);
        writer.Write(Length);
        for (var i = 0; i < Length; i++)
            writer.Write(Content(i));
    }

    /// <summary>Throws when the content is not what was sent.</summary>
    public override void Deserialize(SNetworkReader reader)
    {
        Number = reader.ReadInt32();
        Length = reader.ReadInt32();
        for (var i = 0; i < Length; i++)
            if (reader.ReadByte() != Content(i))
                throw new InvalidDataException($"Byte {i} of message {Number} is wrong.");
        if (reader.Remaining != 0)
            throw new InvalidDataException($"Message {Number} has {reader.Remaining} bytes too many.");
    }

    /// <summary>
    /// Number and position both go in, so a byte from another message or place normally differs.
    /// Bits 24 to 31 of the product are kept: byte 0 is 0x00 in message 0 and 0x28 in message 1.
    /// </summary>
    byte Content(int i) => (byte)((Number * 31 + i) * 2654435761 >> 24);
}
