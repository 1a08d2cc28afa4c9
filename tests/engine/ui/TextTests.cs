/*
 * Checks how a label measures, wraps and draws its text, and where a font finds its letters. Say
 * makes a label at size 100 in the tiny test font of 1000 units an em, so ten font units are one
 * pixel: "A" is 60 wide, a space 30, "B" 40. TextSize is read right after a change, while the
 * drawing tests step the world before a Painter reads the picture. The remaining tests cover the
 * built-in font and broken font files.
 */
namespace Tests.EngineLayer;

public class TextTests
{
    readonly Stage _stage = new();

    Label Say(string text, Markup markup = Markup.All, float width = 1000)
    {
        var made = _stage.World.Create("Label", _stage.Canvas.Transform);
        made.Rectangle.Pin(Alignment.LowerLeft, 0, 0, width, 200);
        var label = made.Add<Label>();
        label.Font = TinyFont.Make();
        label.Size = 100;
        label.Text = text;
        label.Markup = markup;
        return label;
    }

    /// <summary>
    /// "AB" is 60 + 40 - 5 for the kerning. With the middle letter at half size, three "A" take 60
    /// + 30 + 60. Both &lt;br&gt; and a line feed end a line, so "AAA" alone gives 180.
    /// </summary>
    [Theory]
    [InlineData("A", 60)]
    [InlineData("A A", 150)]
    [InlineData("AB", 95)] // closer together by a pair's kerning
    [InlineData("A<size=50%>A<size=100%>A", 150)]
    [InlineData("<color=#FF0000>A<color=#00FF00>A", 120)]
    [InlineData("A<br>AAA\nA", 180)]
    [InlineData("A ", 60)] // trailing spaces take no room
    [InlineData("", 0)]
    public void WidthIsThatOfTheLongestLine(string text, float width) => Assert.Equal(width, Say(text).TextSize.X, 0.01f);

    /// <summary>
    /// A tag that is not understood is measured as plain letters, so the size must equal that of
    /// the same text without any markup.
    /// </summary>
    [Theory]
    [InlineData("<size=40>A", Markup.All)]
    [InlineData("<b>A</b>", Markup.All)]
    [InlineData("<color=red>A", Markup.All)]
    [InlineData("<size=90%>A<br>", Markup.Color)] // names may have colours, but no other size
    public void OtherTagsStayText(string text, Markup markup) => Assert.Equal(Say(text, Markup.None).TextSize, Say(text, markup).TextSize);

    [Fact]
    public void LongLinesGoOnBelowAndLongWordsAreCut()
    {
        var label = Say("AA AA AAAAA", width: 250);
        label.Wraps = true;
        // "AA AA" would need 270, so the lines are "AA", "AA", "AAAA" and "A": 240 wide and four
        // times 100 high. At a width of 320 they become "AA AA" and "AAAAA".
        Assert.Equal(new Vector2(240, 400), label.TextSize, new Near(0.01f));
        label.Rectangle.SizeDelta = new Vector2(320, 200);
        Assert.Equal(new Vector2(300, 200), label.TextSize, new Near(0.01f));
    }

    [Fact]
    public void LettersAreLookedForInTheFallbacksInTheirOrder()
    {
        var label = Say("AB");
        var font = label.Font = TinyFont.Make("A");
        var plain = label.TextSize.X;
        // Makes sure that the 100 expected below can come only from the new fallbacks.
        Assert.NotEqual(100, plain, 0.01f);
        _stage.Step();
        var version = _stage.World.CanvasPicture.Version;

        font.Fallbacks = [TinyFont.Make("O"), TinyFont.Make("B"), Font.BuiltIn];
        // The first fallback lacks "B", the second has it: 60 + 40. Kerning does not apply between
        // letters of two fonts, or this would be 95.
        Assert.Equal(100, label.TextSize.X, 0.01f);
        // The label itself was not touched, yet a change to its font must reach the picture.
        Assert.NotEqual(version, _stage.World.CanvasPicture.Version);
        font.Fallbacks = [Font.BuiltIn, TinyFont.Make("B")];
        // The built-in font now comes first and has a "B" of its own, the same that stood in
        // without any fallbacks.
        Assert.Equal(plain, label.TextSize.X);
    }

    [Fact]
    public void EachWorldHasFallbacksOfItsOwn()
    {
        var folder = Directory.CreateTempSubdirectory("fonts");
        File.WriteAllBytes(Path.Combine(folder.FullName, "Main.ttf"), TinyFont.File());
        var library = new Library(folder.FullName);
        var one = new World(new Host { Library = library });
        var other = new World(new Host { Library = library });
        // Both worlds share one library, but a font changed in one must not change in the other.
        one.Resources.Load<Font>("Main")!.Fallbacks = [TinyFont.Make()];
        Assert.Single(one.Resources.Load<Font>("Main")!.Fallbacks);
        Assert.Empty(other.Resources.Load<Font>("Main")!.Fallbacks);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void OutlinesAreFilledWhereTheLettersAre()
    {
        // "A" covers x 5 to 55. "B" starts at 55 because of the kerning, and its square covers
        // 67.5 to 92.5 and is 25 high. "O" starts at 95, with its hole around (125, 45).
        Say("ABO").Alignment = Alignment.LowerLeft;
        _stage.Step();
        var picture = new Painter(_stage.World);
        // The baseline lies 20 above the lower edge; "B" is half a square, "O" has a hole.
        Assert.Equal(1, picture[30, 45].R, 0.02f);
        Assert.Equal(0, picture[30, 15].R, 0.02f);
        Assert.Equal(1, picture[80, 30].R, 0.02f);
        Assert.Equal(0, picture[80, 60].R, 0.02f);
        Assert.Equal(0, picture[125, 45].R, 0.02f);
        Assert.Equal(1, picture[102, 23].R, 0.02f);
    }

    [Fact]
    public void PartsThatShareAnEdgeLeaveNothingBesideIt()
    {
        Say("D").Alignment = Alignment.LowerLeft;
        _stage.Step();
        var picture = new Painter(_stage.World);
        // This point lies in both parts of the "D", where the overlap must stay filled. The shared
        // edge is at x = 55, so 60 is just outside.
        Assert.Equal(1, picture[45, 45].R, 0.02f);
        Assert.Equal(0, picture[60, 45].R, 0.02f);
    }

    [Fact]
    public void TheBuiltInFontHasEveryKeyboardCharacterAndASignForTheRest()
    {
        var label = Say("", Markup.None);
        label.Font = null;
        for (var character = ' '; character <= '~'; character++)
        {
            label.Text = character.ToString();
            // A lone space is trailing and may measure 0.
            Assert.InRange(label.TextSize.X, character == ' ' ? 0 : 10, 100);
        }
        label.Text = "Ж";
        Assert.InRange(label.TextSize.X, 10, 100);
    }

    [Fact]
    public void ABrokenFontIsNamed()
    {
        var file = TinyFont.File();
        // Nothing at all, only zeros, a file cut within its table directory, and one that lacks
        // its last table.
        foreach (var broken in new[] { [], new byte[100], file[..40], file[..^8] })
            Assert.Contains("\"Title\"", Assert.Throws<InvalidDataException>(() => new Font("Title", broken)).Message);
    }
}
