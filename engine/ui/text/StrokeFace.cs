/*
 * Builds glyphs from a table of digit strings instead of a font file. A glyph number is simply the
 * character's code, or 0 for a character outside the table. Find yields that number, then Advance
 * and Trace each look up its string and read it, one for the widest column, the other for the
 * pen's strokes. Both add the same side room, so width and drawing agree.
 */
using System.Numerics;

namespace Engine;

/// <summary>A typeface drawn with a round pen on a grid of five by ten points. Has the characters that every keyboard has.</summary>
sealed class StrokeFace : Typeface
{
    /// <summary>
    /// Six rows, from the baseline at row 2 up to row 8, make 0.7 em.
    /// </summary>
    const float Grid = 0.7f / 6;
    /// <summary>
    /// About 0.099 em, more than the pen's 0.045, so strokes in the outer columns stay within the
    /// advance.
    /// </summary>
    const float SideRoom = 0.85f * Grid;
    const int Baseline = 2;

    // From "!" to "~". A line is a row of points, each its column and its row from below.
    static readonly string[] _letters =
    [
        "0804 02",
        "0806 2826",
        "1218 3238 0444 0646",
        "473818070615354443321203 2129",
        "0248 0708181707 3233434232",
        "42171828270403122244",
        "0806",
        "18070312",
        "08171302",
        "2428 0547 0745",
        "2327 0545",
        "1201",
        "0535",
        "02",
        "0238",
        "120307182837332212",
        "061812",
        "07182837360232",
        "07182837362515 253433221203",
        "22280434",
        "380805253433221203",
        "3728180703122233342505",
        "083812",
        "15060718283736251504031222333425",
        "0312223337281807061535",
        "02 05",
        "1201 15",
        "370533",
        "0434 0636",
        "073503",
        "07182837362524 22",
        "421203071838474434 3436161434",
        "020618384642 0444",
        "02083847463505 3544433202",
        "4738180703123243",
        "02082846442202",
        "48080242 0535",
        "480802 0535",
        "47381807031232434525",
        "0208 4248 0545",
        "0208",
        "4843321203",
        "0208 480542",
        "080242",
        "0208254842",
        "02084248",
        "120307183847433212",
        "02083847463505",
        "120307183847433212 2442",
        "02083847463505 2542",
        "473818070615354443321203",
        "0848 2228",
        "080312324348",
        "082248",
        "0812253248",
        "0248 0842",
        "082548 2522",
        "08480242",
        "18080212",
        "0832",
        "08181202",
        "061826",
        "0141",
        "0817",
        "3632 3526160503122233",
        "0802 0516263533221203",
        "3526160503122233",
        "3832 3526160503122233",
        "043435261605031232",
        "281712 0626",
        "36312000 3526160503122233",
        "0802 0516263532",
        "0602 08",
        "161100 18",
        "0802 360432",
        "080312",
        "0602 05162522 25364542",
        "0602 0516263532",
        "120305162635332212",
        "0600 0516263533221203",
        "3630 3526160503122233",
        "0602 051626",
        "3616051424332202",
        "181322 0626",
        "0603122233 3632",
        "062246",
        "0612243246",
        "0236 0632",
        "0622 4610",
        "06360232",
        "28171605141322",
        "0009",
        "08171625141302",
        "05163546",
    ];

    const string Missing = "0208383202";

    public StrokeFace()
    {
        // Row 9 with the pen's half width reaches 0.86 em, and row 0 reaches 0.28 below the
        // baseline, so both fit.
        Ascent = 0.9f;
        Descent = 0.3f;
    }

    public override int Find(int character) => character is >= ' ' and <= '~' ? character : 0;

    public override float Advance(int glyph)
    {
        // Space has no entry in the table; without this case it would measure as the missing box.
        if (glyph == ' ')
            return 3 * Grid;
        var width = 0;
        var letter = Letter(glyph);
        // Steps over two digits per point but one per blank, so the index always meets a column
        // digit. "A" reaches column 4: 4 * 0.117 + 0.198 = 0.665 em.
        for (var i = 0; i < letter.Length; i += letter[i] == ' ' ? 1 : 2)
            width = Math.Max(width, letter[i] - '0');
        return width * Grid + 2 * SideRoom;
    }

    public override GlyphPath Trace(int glyph)
    {
        var path = new GlyphPath { Pen = 0.045f };
        if (glyph == ' ')
            return path;
        foreach (var line in Letter(glyph).Split(' '))
        {
            var from = Point(line, 0);
            // A lone point becomes a line of no length, a round dot, which AddLine keeps only
            // because Pen is above 0.
            if (line.Length == 2)
                path.AddLine(from, from);
            for (var i = 2; i < line.Length; i += 2)
                path.AddLine(from, from = Point(line, i));
        }
        return path;
    }

    /// <summary>
    /// The entries must stay in character order: "A" is 65 - 33, entry 32.
    /// </summary>
    static string Letter(int glyph) => glyph is > ' ' and <= '~' ? _letters[glyph - '!'] : Missing;

    static Vector2 Point(string line, int at) => new(SideRoom + (line[at] - '0') * Grid, (line[at + 1] - '0' - Baseline) * Grid);
}
