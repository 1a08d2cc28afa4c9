/*
 * Checks how CopiedSettings.Load decides between a settings file on disk and the defaults of a
 * newer release. A hash file beside the copy tells whether the copy is still as it was written: an
 * unedited copy is replaced, and an edited one is kept. Settings with Difficulty 1, 2 and 3 stand
 * for three releases.
 */
namespace Tests.Shell;

/// <summary>A file of settings that was copied by one release and is read by the next.</summary>
public sealed class CopiedSettingsTests : IDisposable
{
    /// <summary>
    /// Must be exactly the text that Load writes for Settings(1), which the theory checks. The hash
    /// below belongs to this text, and both have to change together.
    /// </summary>
    const string OldCopy = """{"Difficulty":1}""";
    const string HashOfOldCopy = "83b055a92a24070eecb2dd7a7c94a80b80386696b79538de017d17efd0c6f1f5";

    readonly TemporaryGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// With its hash, an unedited copy moves on to 2 and an edited one stays at 7. Without a hash,
    /// the old copy counts as edited and stays at 1, unless its hash is among those of earlier
    /// copies.
    /// </summary>
    [Theory]
    [InlineData(OldCopy, true, 2)]
    [InlineData("""{"Difficulty":7}""", true, 7)]
    [InlineData(OldCopy, false, 1)]
    [InlineData(OldCopy, false, 2, HashOfOldCopy)]
    public void ANewReleaseReplacesACopyThatNobodyHasEdited(string copy, bool hasHash, int expected, params string[] earlierCopies)
    {
        var file = $"{_game.Config}/Bots";
        CopiedSettings.Load(file, new Settings(1), []);
        Assert.Equal(OldCopy, File.ReadAllText(file));
        File.WriteAllText(file, copy);
        if (!hasHash)
            File.Delete($"{file}.sha256");

        // The second start finds what the first has written.
        for (var start = 0; start < 2; start++)
            Assert.Equal(expected, CopiedSettings.Load(file, new Settings(2), earlierCopies).Difficulty);
        Assert.Equal($$"""{"Difficulty":{{expected}}}""", File.ReadAllText(file));

        // An unedited copy follows the release after that, too.
        Assert.Equal(expected == 2 ? 3 : expected, CopiedSettings.Load(file, new Settings(3), []).Difficulty);
    }

    [Fact]
    public void ACopyWhoseHashCannotBeWrittenIsUsedAndLaterCountsAsEdited()
    {
        var file = $"{_game.Config}/Bots";
        // A folder with the name of the hash file makes writing the hash fail. The copy itself is
        // still written, but without a hash the next release must leave it at 1.
        Directory.CreateDirectory($"{file}.sha256");
        Assert.Equal(1, CopiedSettings.Load(file, new Settings(1), []).Difficulty);
        Assert.Equal(1, CopiedSettings.Load(file, new Settings(2), []).Difficulty);
    }

    sealed record Settings(int Difficulty);
}
