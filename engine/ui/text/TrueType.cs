/*
 * Parses a big-endian TrueType font held in memory and serves glyph numbers, advances, kerning and
 * outlines, with lengths scaled to ems. Read runs the constructor, which locates the tables,
 * checks their sizes and fills the character and kerning dictionaries once; Find, Advance and
 * Kerning afterwards only look values up. Outlines are decoded anew by each call of Trace, which
 * follows composite glyphs by recursion while one path and one counter of parts are handed down.
 * Positions are absolute offsets into the file, and reading past its end throws an exception that
 * Read and Trace turn into InvalidDataException.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Engine;

/// <summary>Reads letters out of a TrueType file: characters, widths, kerning and outlines.</summary>
sealed class TrueType : Typeface
{
    /// <summary>
    /// Counts the glyphs visited in one Trace, the outermost included, so a composite that contains
    /// itself ends in an exception instead of endless recursion.
    /// </summary>
    const int MaxParts = 64;
    const int MaxLines = 4096;

    readonly string _name;
    readonly ReadOnlyMemory<byte> _file;
    readonly Dictionary<int, int> _glyphs = [];
    /// <summary>
    /// The key holds the left glyph in its upper 16 bits and the right one in its lower: the pair
    /// 3, 5 is 3 * 65536 + 5 = 196613. Values are in font units.
    /// </summary>
    readonly Dictionary<int, short> _kerning = [];
    /// <summary>
    /// Ems per font unit: at 2048 units to the em, a width of 1024 becomes 0.5.
    /// </summary>
    readonly float _unit;
    readonly int _glyphCount;
    readonly int _widthCount;
    readonly bool _hasLongPlaces;
    readonly (int Start, int Length) _widths;
    readonly (int Start, int Length) _places;
    readonly (int Start, int Length) _outlines;

    TrueType(string name, ReadOnlyMemory<byte> file)
    {
        _name = name;
        _file = file;
        if (U32(0) is not (0x00010000 or 0x74727565))
            throw new InvalidDataException("it does not begin like a TrueType file");

        var head = Table("head");
        // The lower bound of 1 keeps a header with zero units from causing a division by zero.
        _unit = 1f / Math.Max((int)U16(head.Start + 18), 1);
        _hasLongPlaces = U16(head.Start + 50) != 0;
        _glyphCount = U16(Table("maxp").Start + 4);
        _places = Table("loca");
        _outlines = Table("glyf");
        _widths = Table("hmtx");
        var lines = Table("hhea").Start;
        Ascent = S16(lines + 4) * _unit;
        // The file gives depths below the baseline as negative numbers, so the sign is turned to
        // make Descent positive.
        Descent = -S16(lines + 6) * _unit;
        LineGap = S16(lines + 8) * _unit;
        _widthCount = U16(lines + 34);
        // Advance needs at least one width, and Place is also asked for the entry after the last
        // glyph, hence the + 1: 100 glyphs with short places need 202 bytes. Without this check,
        // reads could run on into a neighbouring table.
        if (_widthCount == 0 || _widths.Length < _widthCount * 4 || _places.Length < (_glyphCount + 1) * (_hasLongPlaces ? 4 : 2))
            throw new InvalidDataException("its tables are too short for its glyph count");
        ReadCharacters(Table("cmap").Start);
        if (TryTable("kern", out var kern))
            ReadKerning(kern.Start);
    }

    public static TrueType Read(string name, ReadOnlyMemory<byte> file)
    {
        try
        {
            return new TrueType(name, file);
        }
        catch (Exception error)
            when (error is InvalidDataException or ArgumentOutOfRangeException or IndexOutOfRangeException or OverflowException)
        {
            // Messages of the parser's own checks are passed on; bounds and overflow errors are
            // all worded as a file that ends too early.
            throw new InvalidDataException(
                $"The font \"{name}\" can't be read: {(error is InvalidDataException ? error.Message : "it ends too early")}.",
                error
            );
        }
    }

    public override int Find(int character) => _glyphs.GetValueOrDefault(character);

    /// <summary>
    /// Glyphs past the last width share it, as in fonts of fixed width: with 3 widths, glyph 10
    /// reads entry 2.
    /// </summary>
    public override float Advance(int glyph) => U16(_widths.Start + Math.Min(glyph, _widthCount - 1) * 4) * _unit;

    public override float Kerning(int left, int right) => _kerning.Count > 0 ? _kerning.GetValueOrDefault(left << 16 | right) * _unit : 0;

    public override GlyphPath Trace(int glyph)
    {
        var path = new GlyphPath();
        try
        {
            var parts = 0;
            // The scale to ems is the outermost transform, so everything below it works in font
            // units.
            Trace(glyph, Matrix3x2.CreateScale(_unit), path, ref parts);
        }
        catch (Exception error) when (error is ArgumentOutOfRangeException or IndexOutOfRangeException)
        {
            throw new InvalidDataException($"The font \"{_name}\" has a broken outline, number {glyph}.", error);
        }
        if (path.Lines.Count > MaxLines)
            throw new InvalidDataException($"The font \"{_name}\" has an outline of {path.Lines.Count} lines, number {glyph}.");
        path.DropSeams();
        return path;
    }

    void Trace(int glyph, Matrix3x2 place, GlyphPath path, ref int parts)
    {
        // The cast turns a negative number into a huge one, so one comparison covers both ends of
        // the range.
        if ((uint)glyph >= _glyphCount || ++parts > MaxParts)
            throw new InvalidDataException($"The font \"{_name}\" has a composite glyph with an invalid reference, {glyph}.");
        var start = Place(glyph);
        var end = Place(glyph + 1);
        // Equal places mark a glyph without an outline, such as a space; the path stays as it is.
        if (end <= start)
            return;
        var at = _outlines.Start + start;
        // A negative count marks a composite. The header is ten bytes: this count and four bounds,
        // which are skipped.
        var contours = S16(at);
        if (contours >= 0)
            TraceContours(at + 10, contours, place, path);
        else
            TraceParts(at + 10, place, path, ref parts);
    }

    /// <summary>
    /// Short places are stored halved: 150 means byte 300.
    /// </summary>
    int Place(int glyph) => _hasLongPlaces ? (int)U32(_places.Start + glyph * 4) : U16(_places.Start + glyph * 2) * 2;

    /// <summary>
    /// Each record's length depends on its flags, so the position must move past every field
    /// present, even one whose value is not used.
    /// </summary>
    void TraceParts(int at, Matrix3x2 place, GlyphPath path, ref int parts)
    {
        const int WordArguments = 1,
            ArgumentsAreOffsets = 2,
            HasScale = 8,
            HasMore = 32,
            HasTwoScales = 64,
            HasMatrix = 128;
        int flags;
        do
        {
            flags = U16(at);
            var part = U16(at + 2);
            at += 4;
            var offset = Vector2.Zero;
            // Arguments that are not offsets leave the part unmoved.
            if ((flags & ArgumentsAreOffsets) != 0)
                offset = (flags & WordArguments) != 0 ? new Vector2(S16(at), S16(at + 2)) : new Vector2((sbyte)U8(at), (sbyte)U8(at + 1));
            at += (flags & WordArguments) != 0 ? 4 : 2;

            var own = Matrix3x2.Identity;
            if ((flags & HasScale) != 0)
            {
                own.M11 = own.M22 = Fraction(at);
                at += 2;
            }
            else if ((flags & HasTwoScales) != 0)
            {
                own.M11 = Fraction(at);
                own.M22 = Fraction(at + 2);
                at += 4;
            }
            else if ((flags & HasMatrix) != 0)
            {
                own.M11 = Fraction(at);
                own.M12 = Fraction(at + 2);
                own.M21 = Fraction(at + 4);
                own.M22 = Fraction(at + 6);
                at += 8;
            }
            own.Translation = offset;
            // Vectors are rows here, so the part's own transform applies first and its parent's
            // after it: an offset of 100 under a scale of 1/1000 moves the part by 0.1 em.
            Trace(part, own * place, path, ref parts);
        } while ((flags & HasMore) != 0);
    }

    void TraceContours(int at, int contours, Matrix3x2 place, GlyphPath path)
    {
        // With no contours, the count below would be read from before the list of ends.
        if (contours == 0)
            return;
        const int OnCurve = 1,
            ShortX = 2,
            ShortY = 4,
            Repeats = 8,
            SameOrPositiveX = 16,
            SameOrPositiveY = 32;
        var ends = at;
        // The list holds the index of each contour's last point: ends 3 and 7 mean 8 points.
        var count = U16(ends + (contours - 1) * 2) + 1;
        at += contours * 2;
        // Skips the hinting instructions, which are preceded by their length.
        at += 2 + U16(at);

        var flags = new byte[count];
        for (var i = 0; i < count; )
        {
            var flag = U8(at++);
            // The byte after a repeating flag counts the extra copies: 3 gives four equal flags. A
            // run past the last point throws, which Trace reports as a broken outline.
            var times = (flag & Repeats) != 0 ? U8(at++) + 1 : 1;
            while (times-- > 0)
                flags[i++] = flag;
        }
        var points = new Vector2[count];
        var value = 0;
        // Coordinates are stored as differences, all of X before all of Y: steps 10, -4, 0 give
        // 10, 6, 6. The Y loop relies on the position where this one stops.
        for (var i = 0; i < count; i++)
            points[i].X = value += Step(flags[i], ShortX, SameOrPositiveX, ref at);
        value = 0;
        for (var i = 0; i < count; i++)
            points[i].Y = value += Step(flags[i], ShortY, SameOrPositiveY, ref at);
        for (var i = 0; i < count; i++)
            points[i] = Vector2.Transform(points[i], place);

        var first = 0;
        for (var contour = 0; contour < contours; contour++)
        {
            var last = U16(ends + contour * 2);
            // An end before the contour's beginning means it has no points, and TraceContour needs
            // at least one.
            if (last >= first)
                TraceContour(points.AsSpan(first..(last + 1)), flags.AsSpan(first..(last + 1)), path);
            first = last + 1;
        }

        static void TraceContour(Span<Vector2> points, Span<byte> flags, GlyphPath path)
        {
            // Between two control points lies an unwritten point of the curve.
            var start =
                (flags[0] & OnCurve) != 0 ? points[0]
                : (flags[^1] & OnCurve) != 0 ? points[^1]
                : (points[0] + points[^1]) / 2;
            var from = start;
            Vector2? control = null;
            for (var i = 0; i < points.Length; i++)
            {
                if ((flags[i] & OnCurve) != 0)
                {
                    Go(points[i]);
                    continue;
                }
                // Two control points in a row end a curve halfway: (0, 4) and (4, 4) meet at (2,
                // 4). Go uses up the old control before the new one is kept.
                if (control is { } before)
                    Go((before + points[i]) / 2);
                control = points[i];
            }
            // Closes the contour, with a curve if a control point is still pending.
            Go(start);

            void Go(Vector2 to)
            {
                if (control is { } over)
                    path.AddCurve(from, over, to);
                else
                    path.AddLine(from, to);
                from = to;
                control = null;
            }
        }
    }

    /// <summary>
    /// A short step is one unsigned byte whose sign comes from the second flag: 20 without that
    /// flag is -20. For a long step the same flag means no change and no bytes; otherwise a signed
    /// 16-bit number follows.
    /// </summary>
    int Step(byte flags, int isShort, int sameOrPositive, ref int at)
    {
        if ((flags & isShort) != 0)
            return (flags & sameOrPositive) != 0 ? U8(at++) : -U8(at++);
        if ((flags & sameOrPositive) != 0)
            return 0;
        at += 2;
        return S16(at - 2);
    }

    void ReadCharacters(int table)
    {
        // The tables for all of Unicode come first, those for its first 65,536 characters next.
        var best = 0;
        var rank = 0;
        for (var i = 0; i < U16(table + 2); i++)
        {
            var platform = U16(table + 4 + i * 8);
            var encoding = U16(table + 6 + i * 8);
            var start = table + (int)U32(table + 8 + i * 8);
            // Matches platform, encoding and format. Format 12 goes to ReadGroups, format 4 to
            // ReadSegments, and the rest is ignored.
            var found = (platform, encoding, U16(start)) switch
            {
                (3, 10, 12) or (0, >= 4, 12) => 2,
                (3, 1, 4) or (0, _, 4) => 1,
                _ => 0,
            };
            // The strict comparison keeps the first of several equally good tables.
            if (found > rank)
            {
                best = start;
                rank = found;
            }
        }
        if (rank == 0)
            throw new InvalidDataException("it has no table of Unicode characters");
        if (rank == 2)
            ReadGroups(best);
        else
            ReadSegments(best);
    }

    void ReadGroups(int at)
    {
        for (var group = 0; group < (int)U32(at + 12); group++)
        {
            var start = at + 16 + group * 12;
            var first = (int)U32(start);
            var last = (int)U32(start + 4);
            var glyph = (int)U32(start + 8);
            // A group maps consecutive characters to consecutive glyphs: 65 to 67 from glyph 10
            // gives 10, 11, 12. The glyph limit also ends an absurdly long range early.
            for (var character = first; character <= last && (uint)glyph < _glyphCount; character++)
                _glyphs[character] = glyph++;
        }
    }

    void ReadSegments(int at)
    {
        // This is twice the number of segments, hence the byte length of each of the four parallel
        // arrays: 3 segments give 6, with starts at 22, deltas at 28 and offsets at 34.
        var size = U16(at + 6);
        var ends = at + 14;
        var starts = at + 16 + size;
        var deltas = at + 16 + size * 2;
        var offsets = at + 16 + size * 3;
        for (var segment = 0; segment < size; segment += 2)
        {
            var offset = U16(offsets + segment);
            // 0xFFFF only closes the list of segments and is no character.
            for (int character = U16(starts + segment); character <= U16(ends + segment) && character < 0xFFFF; character++)
            {
                int glyph = character;
                // The offset counts bytes from its own entry in the offsets array, not from the
                // start of the table.
                if (offset != 0)
                    glyph = U16(offsets + segment + offset + (character - U16(starts + segment)) * 2);
                // A 0 from the glyph array means missing and must not be shifted by the delta. The
                // sum wraps at 65536: character 65 with delta 65500 gives glyph 29.
                if (offset == 0 || glyph != 0)
                    glyph = glyph + U16(deltas + segment) & 0xFFFF;
                if (glyph > 0 && glyph < _glyphCount)
                    _glyphs[character] = glyph;
            }
        }
    }

    void ReadKerning(int table)
    {
        const int Horizontal = 1,
            KindMask = 0xFF07;
        var at = table + 4;
        // A table of another version yields no pairs. The four bytes of a stored pair, read as one
        // number, already form the key that Kerning builds.
        for (var i = 0; U16(table) == 0 && i < U16(table + 2); i++)
        {
            // Pairs of letters that run from left to right; the other kinds are of no use here.
            if ((U16(at + 4) & KindMask) == Horizontal)
                for (var pair = 0; pair < U16(at + 6); pair++)
                    _kerning[(int)U32(at + 14 + pair * 6)] = S16(at + 18 + pair * 6);
            at += U16(at + 2);
        }
    }

    (int Start, int Length) Table(string name) =>
        TryTable(name, out var table) ? table : throw new InvalidDataException($"it has no table \"{name}\"");

    bool TryTable(string name, out (int Start, int Length) table)
    {
        // Packs four ASCII letters the way the file stores them, so "head" becomes 0x68656164; a
        // shorter name would throw.
        var wanted = (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);
        for (var i = 0; i < U16(4); i++)
        {
            var entry = 12 + i * 16;
            if (U32(entry) != wanted)
                continue;
            // Values beyond int throw OverflowException, which Read reports, instead of becoming
            // negative positions.
            table = (checked((int)U32(entry + 8)), checked((int)U32(entry + 12)));
            // Adding as long keeps the sum from wrapping round and slipping under the file's
            // length.
            if (table.Start + (long)table.Length > _file.Length)
                throw new InvalidDataException($"its table \"{name}\" ends too early");
            return true;
        }
        table = default;
        return false;
    }

    byte U8(int at) => _file.Span[at];

    ushort U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(_file.Span[at..]);

    short S16(int at) => BinaryPrimitives.ReadInt16BigEndian(_file.Span[at..]);

    uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(_file.Span[at..]);

    /// <summary>
    /// A signed number with 14 fraction bits: 16384 is 1 and -8192 is -0.5.
    /// </summary>
    float Fraction(int at) => S16(at) / 16384f;
}
