/*
 * Draws letters with both typefaces and examines the painted pixels and the measured widths. Write
 * puts a label on the one canvas of the world, and the first test lays the letters out as a grid,
 * steps the world, paints it and reads each cell. TextTests uses Letters too, so that the texts
 * may use just the letters that are drawn here.
 */
using Tests.EngineLayer;

namespace Tests.Content;

public class TypefaceTests
{
    /// <summary>
    /// A letter that is new in a translation must be added here, and the drawing test then covers
    /// it. The letters are taken one char at a time, so each must fit in a single char.
    /// </summary>
    internal const string Letters =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯабвгдеёжзийклмнопрстуфхцчшщъыьэюя"
        + "ЄІЇҐЎЉЊЂЋЏєіїґўљњђћџÀÁÂÃÄÅÆÇÈÉÊËÌÍÎÏÐÑÒÓÔÕÖØÙÚÛÜÝÞßàáâãäåæçèéêëìíîïðñòóôõöøùúûüýþÿĄąĆćČčĎďĐđĘęĚěĞğİıŁłŃńŇňŐőŒœŘřŚśŞşŠšŤťŮůŰűŹźŻżŽžȘșȚț"
        + "ŢţŸẞЍѝЅѕĂăĀāĒēĖėĢģĪīĮįĶķĻļĽľĹĺŅņŔŕŪūŲųЃЈЌѓјќΑΒΓΔΕΖΗΘΙΚΛΜΝΞΟΠΡΣΤΥΦΧΨΩΆΈΉΊΌΎΏΪΫαβγδεζηθικλμνξοπρςστυφχψωάέήίόύώϊϋ"
        + ".,:;…!?¡¿'\"‘’“”„«»‹›()[]{}-–—/\\|*#%&@§©®™№°·•+−=×÷±<>≤≥~^_$¢€£¥₽₴₺←↑→↓▲▼◀▶✓✕★";

    readonly World _world = new(
        new Host
        {
            Clock = new ManualClock(),
            Library = new Library(Library.FindContentFolder()!),
            Screen = new NoScreen { Size = new Vector2(1280, 720) },
        }
    );

    /// <summary>
    /// The first call creates the canvas and later ones find it again.
    /// </summary>
    Label Write(string text, string font, float x = 0, float y = 0)
    {
        var place = _world.Create(text, (_world.Find<Canvas>() ?? _world.Create("Canvas").Add<Canvas>()).Transform);
        place.Rectangle.Pin(Alignment.LowerLeft, x, y, 37, 42);
        return place.Add<Label>(label =>
        {
            label.Text = text;
            label.Font = _world.Resources.Load<Font>(font);
            label.Size = 32;
            label.Alignment = Alignment.MiddleCenter;
        });
    }

    [Theory]
    [InlineData("fonts/Crossfray")]
    [InlineData("fonts/CrossfrayBold")]
    public void EveryLetterIsDrawnAndStaysInItsPlace(string font)
    {
        const int Columns = 27,
            Width = 47,
            Height = 42;
        // Index 28 falls in column 1 of row 1, so its label starts at x = 6 + 47 = 53 and y = 42.
        // The screen of 1280 by 720 holds 17 rows of 27, which is room for 459 letters.
        for (var i = 0; i < Letters.Length; i++)
            Write(Letters[i].ToString(), font, 6 + i % Columns * Width, i / Columns * Height);
        _world.Step(0.02);
        var picture = new Painter(_world, Color.Black);
        for (var i = 0; i < Letters.Length; i++)
        {
            var left = i % Columns * Width;
            var low = i / Columns * Height;
            var most = 0f;
            for (var y = 0; y < Height; y++)
            {
                for (var x = 6; x < Width - 6; x++)
                    most = MathF.Max(most, picture[left + x, low + y].R);
                // Columns 2 and 44 of the cell lie outside the label and must stay black in each
                // row, or the letter has run into its neighbor's space.
                Assert.True(
                    picture[left + 2, low + y].R + picture[left + Width - 3, low + y].R == 0,
                    $"{Letters[i]} leaves its place in {font}."
                );
            }
            Assert.True(most > 0.9f, $"{Letters[i]} is not seen in {font}.");
        }
    }

    [Theory]
    [InlineData("fonts/Crossfray")]
    [InlineData("fonts/CrossfrayBold")]
    public void FiguresAreOfEqualWidth(string font)
    {
        var width = Write("00:00", font).TextSize.X;
        // Together with "00:00" these times contain all ten digits.
        foreach (var time in new[] { "11:11", "24:17", "39:58", "06:40" })
            Assert.Equal(width, Write(time, font).TextSize.X, 0.001f);
    }
}
