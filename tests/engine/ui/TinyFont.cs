/*
 * Builds a small TrueType file in memory, so that text tests can rely on round numbers. File lays
 * out the glyphs, maps characters to them and hands the tables to Join, which puts the directory
 * in front. Outline encodes a glyph's contours, and Words writes the big-endian 16-bit values that
 * nearly everything here consists of. The characters asked for change only the character map: the
 * glyphs and their numbers stay the same, which is how a font without a certain letter is made.
 */
using System.Buffers.Binary;
using System.Text;

namespace Tests.EngineLayer;

/// <summary>
/// A TrueType file of 1000 units an em: "A" is a square of 500 units, "B" the same square by reference, moved right by 100 and
/// half as large, "O" a round hole in a square, "D" a square in two parts that share some of its right edge. A space is 300 wide, "B"
/// 400, all others 600; "AB" stand 50 closer.
/// </summary>
static class TinyFont
{
    public static Font Make(string characters = " ABOD", string name = "tiny") => new(name, File(characters));

    public static byte[] File(string characters = " ABOD")
    {
        byte[] square = Outline([(50, 0, true), (50, 500, true), (550, 500, true), (550, 0, true)]);
        // A contour count of -1 marks a glyph made of others. It refers to glyph 2, the "A", with
        // offset (100, 0) and scale 0x2000, which is 0.5 with 14 fractional bits. The square's
        // left edge lands at 50 / 2 + 100 = 125.
        byte[] part = [.. Words(-1, 0, 0, 0, 0), .. Words(1 | 2 | 8, 2, 100, 0, 0x2000)];
        // The inner contour runs against the outer one, which makes it a hole. Its four off-curve
        // corners bend it into a round shape.
        byte[] ring = Outline(
            [(50, 0, true), (50, 500, true), (550, 500, true), (550, 0, true)],
            [
                (300, 50, true),
                (500, 50, false),
                (500, 250, true),
                (500, 450, false),
                (300, 450, true),
                (100, 450, false),
                (100, 250, true),
                (100, 50, false),
            ]
        );
        // Both contours run the same way, so their overlap stays filled. They share the edge x =
        // 550 from y = 100 to 400.
        byte[] twofold = Outline(
            [(50, 0, true), (50, 500, true), (550, 500, true), (550, 0, true)],
            [(300, 100, true), (300, 400, true), (550, 400, true), (550, 100, true)]
        );
        // The position is the glyph number: 0 stands for missing characters, 1 is the space, then
        // "A", "B", "O" and "D". The character map, "hmtx", "kern" and the reference in "B" depend
        // on this order.
        byte[][] outlines = [square, [], square, part, ring, twofold];

        var places = new List<short>();
        var body = new List<byte>();
        foreach (var outline in outlines)
        {
            // Short offsets count in units of two bytes, so a glyph must start at an even place.
            places.Add((short)(body.Count / 2));
            body.AddRange(outline);
            if (body.Count % 2 == 1)
                body.Add(0);
        }
        // One more offset than glyphs, since a glyph's length is the distance to the next offset.
        // The space has length 0.
        places.Add((short)(body.Count / 2));

        // One segment a character, and the last one that the format wants.
        var segments = characters
            .Select(character => ((int)character, " ABOD".IndexOf(character) + 1))
            .OrderBy(segment => segment)
            .Append((0xFFFF, 0))
            .ToArray();
        var count = segments.Length;
        // A format 4 map: last characters, a zero, first characters, deltas, range offsets. First
        // and last are equal in a segment of one. The delta is added modulo 65536: "A" is 65, and
        // -63 leads to glyph 2.
        byte[] map =
        [
            .. Words(0, 1, 3, 1, 0, 12, 4, 16 + count * 8, 0, count * 2, 0, 0, 0),
            .. Words([.. segments.Select(segment => segment.Item1)]),
            .. Words(0),
            .. Words([.. segments.Select(segment => segment.Item1)]),
            .. Words([.. segments.Select(segment => segment.Item2 - segment.Item1)]),
            .. Words(new int[count]),
        ];
        return Join(
            new()
            {
                ["cmap"] = map,
                ["glyf"] = [.. body],
                ["head"] = Words(1, 0, 1, 0, 0, 0, 0x5F0F, 0x3CF5, 0, 1000, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1000, 1000, 0, 8, 2, 0, 0),
                ["hhea"] = Words(1, 0, 800, -200, 0, 600, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 6),
                ["hmtx"] = Words(600, 50, 300, 0, 600, 50, 400, 100, 600, 50, 600, 50),
                ["kern"] = Words(0, 1, 0, 20, 1, 1, 6, 0, 0, 2, 3, -50),
                ["loca"] = Words([.. places]),
                ["maxp"] = Words(1, 0, 6),
            }
        );
    }

    static byte[] Outline(params (int X, int Y, bool IsOnCurve)[][] contours)
    {
        var points = contours.SelectMany(contour => contour).ToArray();
        // The index of a contour's last point, counted through the whole glyph: contours of 4 and
        // 8 points give 3 and 11.
        var ends = contours.Select((_, i) => contours.Take(i + 1).Sum(contour => contour.Length) - 1).ToArray();
        // Coordinates are stored as differences from the point before, also across contours. The
        // square's x values 50, 50, 550, 550 become 50, 0, 500, 0.
        int[] Steps(Func<(int X, int Y, bool), int> of) => [.. points.Select((point, i) => of(point) - (i == 0 ? 0 : of(points[i - 1])))];
        return
        [
            .. Words(contours.Length, 0, 0, 0, 0),
            .. Words(ends),
            .. Words(0),
            .. points.Select(point => (byte)(point.IsOnCurve ? 1 : 0)),
            .. Words(Steps(point => point.X)),
            .. Words(Steps(point => point.Y)),
        ];
    }

    /// <summary>
    /// The sorted dictionary keeps the directory in order of the table names, as the format asks.
    /// </summary>
    static byte[] Join(SortedDictionary<string, byte[]> tables)
    {
        var start = 12 + tables.Count * 16;
        List<byte> head = [.. Words(1, 0, tables.Count, 0, 0, 0)],
            body = [];
        foreach (var (name, table) in tables)
        {
            head.AddRange(Encoding.ASCII.GetBytes(name));
            // Checksum, offset and length take two words apiece. The upper words are fixed at 0,
            // so the file must stay below 65536 bytes. The offset has to be taken before the table
            // is added to the body.
            head.AddRange(Words(0, 0, 0, start + body.Count, 0, table.Length));
            body.AddRange(table);
        }
        return [.. head, .. body];
    }

    static byte[] Words(params int[] words)
    {
        var bytes = new byte[words.Length * 2];
        for (var i = 0; i < words.Length; i++)
            BinaryPrimitives.WriteUInt16BigEndian(bytes.AsSpan(i * 2), (ushort)words[i]);
        return bytes;
    }

    static byte[] Words(short[] words) => Words(Array.ConvertAll(words, word => (int)word));
}
