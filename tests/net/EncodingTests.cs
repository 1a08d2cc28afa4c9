/*
 * Checks the binary form that SNetworkWriter gives to values and SNetworkReader takes back: exact
 * bytes, growth of the buffer, limits of counts, and what happens at the end of a packet. The
 * tests write into _writer and compare the hex of Written, or hand an array to a reader and
 * compare the value or the exception. xUnit makes a new instance of the class for each test, so
 * _writer starts empty. FourNumbers serves as a message of fixed length, 16 bytes.
 */
using App.Network;
using Game.Battle.Net;

namespace Tests.Net;

public class EncodingTests
{
    readonly SNetworkWriter _writer = new();

    string Written => Convert.ToHexString(_writer.ToArray());

    /// <summary>
    /// Values must be read in the order and with the types of the writes, because the bytes carry
    /// neither. Numbers are little-endian: 0x1234 becomes 34 12. A char keeps its low byte, so 'Ж'
    /// (U+0416) is written as 16 and comes back as U+0016. Null text and a null block are written
    /// as count 0 and come back empty, not null. Write(array, 2) puts no count before its bytes, so
    /// the reader has to know that it must ask for 2.
    /// </summary>
    [Fact]
    public void EveryValueHasItsBytesAndComesBack()
    {
        _writer.Write((byte)0xFF);
        _writer.Write((sbyte)-2);
        _writer.Write(true);
        _writer.Write('é');
        _writer.Write('Ж');
        _writer.Write((short)-2);
        _writer.Write((ushort)0x1234);
        _writer.Write(-3);
        _writer.Write(0x12345678u);
        _writer.Write(-4L);
        _writer.Write(0x123456789ABCDEF0ul);
        _writer.Write(1f);
        _writer.Write(new Vector2(1, -1));
        _writer.Write(new Vector3(0, 1, -1));
        _writer.Write("abc");
        _writer.Write((string?)null);
        _writer.WriteBytesFull([7, 8]);
        _writer.WriteBytesFull(null);
        _writer.Write([1, 2, 3], 2);

        Assert.Equal(
            "FF"
                + "FE"
                + "01"
                + "E9"
                + "16"
                + "FEFF"
                + "3412"
                + "FDFFFFFF"
                + "78563412"
                + "FCFFFFFFFFFFFFFF"
                + "F0DEBC9A78563412"
                + "0000803F"
                + "0000803F000080BF"
                + "000000000000803F000080BF"
                + "0300616263"
                + "0000"
                + "02000708"
                + "0000"
                + "0102",
            Written
        );

        var reader = new SNetworkReader(_writer.ToArray());
        Assert.Equal(0xFF, reader.ReadByte());
        Assert.Equal(-2, reader.ReadSByte());
        Assert.True(reader.ReadBoolean());
        Assert.Equal('é', reader.ReadChar());
        Assert.Equal('\u0016', reader.ReadChar());
        Assert.Equal(-2, reader.ReadInt16());
        Assert.Equal(0x1234, reader.ReadUInt16());
        Assert.Equal(-3, reader.ReadInt32());
        Assert.Equal(0x12345678u, reader.ReadUInt32());
        Assert.Equal(-4, reader.ReadInt64());
        Assert.Equal(0x123456789ABCDEF0ul, reader.ReadUInt64());
        Assert.Equal(1f, reader.ReadSingle());
        Assert.Equal(new Vector2(1, -1), reader.ReadVector2());
        Assert.Equal(new Vector3(0, 1, -1), reader.ReadVector3());
        Assert.Equal("abc", reader.ReadString());
        Assert.Equal("", reader.ReadString());
        Assert.Equal([7, 8], reader.ReadBytesAndSize());
        Assert.Equal([], reader.ReadBytesAndSize());
        Assert.Equal([1, 2], reader.ReadBytes(2));
        Assert.Equal(0u, reader.Remaining);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(255, false)]
    public void OnlyOneIsTrue(byte wire, bool value) => Assert.Equal(value, new SNetworkReader([wire]).ReadBoolean());

    /// <summary>
    /// The array is replaced before it is quite full. 63 bytes fit into 64 with one free; the next
    /// byte would take the last place, so a new array of 64 × 1.5 = 96 is made and the 9 goes
    /// there, which leaves shared[63] at 0. With 500 more, 564 bytes and a free one are needed, and
    /// steps of one half lead over 144, 216, 324 and 486 to 729.
    /// </summary>
    [Fact]
    public void OneByteStaysFreeBehindWhatIsWrittenAndTheOldArrayStaysWithItsOtherHolders()
    {
        var shared = new byte[64];
        _writer.ReplaceBuffer(shared);
        _writer.Write(new byte[63], 63);
        Assert.Same(shared, _writer.Buffer);

        _writer.Write((byte)9);
        Assert.Equal(96, _writer.Buffer.Length);
        Assert.Equal(0, shared[63]);

        _writer.Write(new byte[500], 500);
        Assert.Equal(729, _writer.Buffer.Length);
    }

    [Fact]
    public void AHeaderBeforeTheOffsetBelongsToTheBytes()
    {
        // Leaves three bytes for a header, which can be filled in after the body; ToArray returns
        // them too.
        _writer.SetOffset(3);
        _writer.Write((ushort)0x0201);
        _writer.Buffer[0] = 9;
        Assert.Equal("0900000102", Written);
    }

    [Fact]
    public void WhatDoesNotFitItsCountBreaksTheMessageUntilTheNextOneBegins()
    {
        // In UTF-8 'Ж' takes two bytes, so half the letters already reach the limit, which counts
        // bytes and not characters.
        var cyrillic = new string('Ж', SNetworkWriter.MaxStringLength / 2);
        (Action Write, bool Fits)[] cases =
        [
            (() => _writer.Write(new string('a', SNetworkWriter.MaxStringLength - 1)), true),
            (() => _writer.Write(new string('a', SNetworkWriter.MaxStringLength)), false),
            (() => _writer.Write(cyrillic), false),
            (() => _writer.WriteBytesFull(new byte[65535]), true),
            (() => _writer.WriteBytesFull(new byte[65536]), false),
            (() => _writer.Write(new byte[65536], 65535), true),
            (() => _writer.Write(new byte[65536], 65536), false),
        ];

        foreach (var (write, fits) in cases)
        {
            _writer.SeekZero();
            Assert.False(_writer.IsBroken);
            write();
            // A later write that fits must not mend a broken message; the reset comes from
            // SeekZero in the next round.
            _writer.Write(1);
            Assert.Equal(fits, !_writer.IsBroken);
        }
    }

    [Fact]
    public void AReaderEndsWhereThePacketEndsWhateverLiesBehindIt()
    {
        byte[] array = [9, 9, 4, 0, 97, 98, 99, 100];
        (string Name, Action<SNetworkReader> Read)[] cases =
        [
            ("text", r => r.ReadString()),
            ("block", r => r.ReadBytes(5)),
            ("huge block", r => r.ReadBytes(int.MaxValue)),
            ("negative block", r => r.ReadBytes(-1)),
            ("number", r => r.ReadInt64()),
            ("message", r => r.ReadMessage<FourNumbers>()),
        ];

        foreach (var (name, read) in cases)
        {
            var reader = new SNetworkReader();
            // The packet ends before index 6, not 6 bytes after index 2: the text announces 4
            // bytes, of which 2 are inside, though the array holds all four. ReadBytes(5) would
            // also fit into the array, but not into the 4 bytes of the packet.
            reader.ReplaceBuffer(array, 2, 6);
            Assert.True(Record.Exception(() => read(reader)) is IndexOutOfRangeException, name);
        }

        var whole = new SNetworkReader();
        whole.ReplaceBuffer(array, 2);
        Assert.Equal("abcd", whole.ReadString());
        Assert.Throws<IndexOutOfRangeException>(() => whole.ReadByte());
    }

    [Fact]
    public void ATextMayBeLongerThanAnyWriterMakesItButNever65535()
    {
        var bytes = new byte[2 + 65535];
        bytes.AsSpan().Fill((byte)'a');
        bytes[0] = 0x00;
        bytes[1] = 0x80;
        Assert.Equal(32768, new SNetworkReader(bytes).ReadString().Length);

        // The count 65535 is refused although that many bytes follow it.
        bytes[0] = 0xFF;
        bytes[1] = 0xFF;
        Assert.Throws<IndexOutOfRangeException>(() => new SNetworkReader(bytes).ReadString());
    }

    [Fact]
    public void AReceivedMessageCanBeReadAgain()
    {
        _writer.SetOffset(3);
        _writer.Write(
            new FourNumbers
            {
                A = 1,
                B = 2,
                C = 3,
                D = 4,
            }
        );
        var reader = new SNetworkReader();
        reader.ReplaceBuffer(_writer.ToArray(), 3);
        var message = new NetMessage(reader);

        // The body has just 16 bytes, so the second read can succeed only if it starts again at
        // offset 3.
        Assert.Equal(4, message.ReadMessage<FourNumbers>().D);
        Assert.Equal(1, message.ReadMessage<FourNumbers>().A);
    }

    class FourNumbers : SMessageBase
    {
        public int A,
            B,
            C,
            D;

        public override void Serialize(SNetworkWriter writer)
        {
            writer.Write(A);
            writer.Write(B);
            writer.Write(C);
            writer.Write(D);
        }

        public override void Deserialize(SNetworkReader reader)
        {
            A = reader.ReadInt32();
            B = reader.ReadInt32();
            C = reader.ReadInt32();
            D = reader.ReadInt32();
        }
    }
}
