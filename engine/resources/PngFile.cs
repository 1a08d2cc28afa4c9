/*
 * Decodes a PNG into four bytes a pixel in two stages. The constructor reads only the header, so
 * the size is known cheaply and an unsupported layout is refused early. ReadPixels then gathers
 * the compressed chunks, unpacks them row by row, lets Restore undo each row's filter and widens
 * the pixels to red, green, blue and alpha. It keeps no result, so each call decodes again.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>Reads PNG pictures with 8 bits a channel that are not interlaced, as all drawing tools save them.</summary>
sealed class PngFile
{
    static readonly byte[] _signature = [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];

    readonly byte[] _file;
    readonly int _kind;
    readonly int _channels;

    public PngFile(byte[] file)
    {
        // 33 bytes are the signature (8) and the whole header chunk (4 length, 4 type, 13 data, 4
        // checksum), so the fixed offsets read below lie inside the file.
        if (file.Length < 33 || !file.AsSpan(0, 8).SequenceEqual(_signature))
            throw new InvalidDataException("This is not a PNG file.");
        _file = file;
        Width = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(16));
        Height = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(20));
        _kind = file[25];
        // Bytes per pixel in the unpacked rows; a palette picture has one, the index. 0 marks an
        // unknown kind, which is refused below.
        _channels = _kind switch
        {
            0 or 3 => 1,
            2 => 3,
            4 => 2,
            6 => 4,
            _ => 0,
        };
        if (_channels == 0 || file[24] != 8 || file[28] != 0)
            throw new InvalidDataException("Only non-interlaced pictures with 8 bits per channel are supported; export it again.");
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Four bytes a pixel, the upper row first.</summary>
    public byte[] ReadPixels()
    {
        // The compressed data may be split over several IDAT chunks that form a single stream, so
        // they are joined before unpacking.
        using var packed = new MemoryStream();
        ReadOnlySpan<byte> palette = [],
            alphas = [];
        for (var at = 8; at + 12 <= _file.Length; )
        {
            var length = BinaryPrimitives.ReadInt32BigEndian(_file.AsSpan(at));
            var data = _file.AsSpan(at + 8, length);
            switch (System.Text.Encoding.ASCII.GetString(_file, at + 4, 4))
            {
                case "IDAT":
                    packed.Write(data);
                    break;
                case "PLTE":
                    palette = data;
                    break;
                case "tRNS":
                    alphas = data;
                    break;
            }
            // The length counts only the data; 12 more bytes hold the length itself, the type and
            // the checksum.
            at += length + 12;
        }
        packed.Position = 0;
        using var unpacked = new ZLibStream(packed, CompressionMode.Decompress);
        var pixels = new byte[Width * Height * 4];
        var row = new byte[Width * _channels];
        // Starts as zeros, which is what the filters expect above the first row. Afterwards the
        // two buffers swap, so it holds the last restored row.
        var above = new byte[row.Length];
        for (var y = 0; y < Height; y++)
        {
            var filter = unpacked.ReadByte();
            unpacked.ReadExactly(row);
            Restore(row, above, filter);
            for (var x = 0; x < Width; x++)
            {
                var from = row.AsSpan(x * _channels, _channels);
                var to = pixels.AsSpan((y * Width + x) * 4, 4);
                to[3] = 255;
                switch (_kind)
                {
                    case 3:
                        palette.Slice(from[0] * 3, 3).CopyTo(to);
                        // The transparency list may be shorter than the palette; colours beyond
                        // its end keep the 255 set above.
                        if (from[0] < alphas.Length)
                            to[3] = alphas[from[0]];
                        break;
                    // Grey fills all three colours. Kind 4 has a second byte for alpha; for kind 0
                    // the rest is empty and alpha stays 255.
                    case 0 or 4:
                        to[..3].Fill(from[0]);
                        from[1..].CopyTo(to[3..]);
                        break;
                    default:
                        from.CopyTo(to);
                        break;
                }
            }
            (row, above) = (above, row);
        }
        return pixels;
    }

    /// <summary>Undoes a row's PNG filter.</summary>
    void Restore(byte[] row, byte[] above, int filter)
    {
        // Works in place from left to right, because the bytes to the left must already be
        // restored when they are used.
        for (var i = 0; i < row.Length; i++)
        {
            var left = i >= _channels ? row[i - _channels] : 0;
            var corner = i >= _channels ? above[i - _channels] : 0;
            // The sum wraps at 256, as the format demands: 200 with a left neighbour of 100 gives
            // 44.
            row[i] += (byte)(
                filter switch
                {
                    0 => 0,
                    1 => left,
                    2 => above[i],
                    3 => (left + above[i]) / 2,
                    4 => Nearest(left, above[i], corner),
                    _ => throw new InvalidDataException("The picture is damaged."),
                }
            );
        }
    }

    /// <summary>
    /// Picks the neighbour closest to left + above - corner. With 50, 60 and 40 the guess is 70,
    /// the distances are 20, 10 and 30, and above wins. On a tie left goes before above and above
    /// before corner; another order would garble the picture.
    /// </summary>
    static int Nearest(int left, int above, int corner)
    {
        var guess = left + above - corner;
        var toLeft = Math.Abs(guess - left);
        var toAbove = Math.Abs(guess - above);
        var toCorner = Math.Abs(guess - corner);
        return toLeft <= toAbove && toLeft <= toCorner ? left
            : toAbove <= toCorner ? above
            : corner;
    }
}
