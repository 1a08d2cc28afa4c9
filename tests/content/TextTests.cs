/*
 * Compares the localization files line by line: the same line number in Keys, English and a
 * language belongs to one text. Languages takes the first column of Langs and gives the theory one
 * run for each entry. The permitted letters come from TypefaceTests.
 */
using System.Text.RegularExpressions;

namespace Tests.Content;

public class TextTests
{
    static readonly Library _library = new(Library.FindContentFolder()!);

    /// <summary>
    /// Only line feeds at the very end are cut; an empty line further up stays, so the numbering
    /// holds.
    /// </summary>
    static string[] Lines(string file) => _library.Load<string>("Localization/" + file)!.Replace("\r", "").TrimEnd('\n').Split('\n');

    public static TheoryData<string> Languages => [.. Lines("Langs").Select(line => line.Split('\t')[0])];

    [Theory]
    [MemberData(nameof(Languages))]
    public void EveryTextIsThereAndTakesTheSameValues(string language)
    {
        var keys = Lines("Keys");
        var english = Lines("English");
        var texts = Lines(language);
        Assert.Equal(keys.Length, texts.Length);
        Assert.Equal(keys.Length, keys.Distinct().Count());
        for (var i = 0; i < keys.Length; i++)
        {
            Assert.True(texts[i].Trim().Length > 0, $"{keys[i]} has no text in {language}.");
            Assert.Equal(Values(english[i]), Values(texts[i]));
            Assert.True(
                texts[i].All(letter => letter is ' ' or '\u00A0' or '\u202F' || TypefaceTests.Letters.Contains(letter)),
                $"The typeface lacks a letter of {keys[i]} in {language}."
            );
        }

        // The placeholders are sorted, so "{1} of {0}" agrees with "{0}: {1}", but one used twice
        // must be used twice in both.
        static IEnumerable<string> Values(string text) => Regex.Matches(text, @"\{\d+\}").Select(match => match.Value).Order();
    }
}
