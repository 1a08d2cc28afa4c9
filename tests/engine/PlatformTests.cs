namespace Tests.EngineLayer;

public sealed class PlatformTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly StringWriter _said = new();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    Preferences Preferences() => new(_folder, new MessageConsole(_said, _said));

    [Theory]
    [InlineData("{ \"volume\": ")]
    [InlineData("{ \"volume\": 2, \"volume\": 3 }")]
    [InlineData("[]")]
    public void PreferencesOutliveTheProgramAndABrokenFile(string broken)
    {
        var preferences = Preferences();
        preferences.Set("volume", 7);
        preferences.Set("name", "Ädä \"7\"");
        Assert.Equal((7, "Ädä \"7\"", 3), (Preferences().Get("volume", 1), Preferences().Get("name", ""), Preferences().Get("name", 3)));

        File.WriteAllText(Path.Combine(_folder, "preferences.json"), broken);
        Assert.Equal(1, Preferences().Get("volume", 1));
        Assert.Contains("preferences.json", _said.ToString());
    }

    [Fact]
    public void PreferencesThatCouldNotBeOpenedAreNotOverwritten()
    {
        Preferences().Set("volume", 7);
        Preferences lockedOut;
        using (File.Open(Path.Combine(_folder, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            lockedOut = Preferences();

        lockedOut.Set("name", "new");

        Assert.Equal(7, Preferences().Get("volume", 1));
    }

    [Fact]
    public void TwoWindowsOfAPlayerKeepEachOthersPreferences()
    {
        var first = Preferences();
        var second = Preferences();
        second.Set("language", "Russian");
        first.Set("volume", 7);
        Assert.Equal(("Russian", 7), (Preferences().Get("language", ""), Preferences().Get("volume", 1)));
    }

    [Fact]
    public void TheDeviceKeepsItsId()
    {
        var folders = new Folders(_folder, Path.Combine(_folder, "user"));
        Assert.Equal(Device.Id(folders), Device.Id(folders));
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("javascript:alert(1)")]
    [InlineData("/bin/sh")]
    public void OnlyWebPagesAreOpened(string link) => Assert.False(Device.OpenLink(link));

    [Fact]
    public void ASeedGivesTheSameNumbersEverywhere()
    {
        var random = new RandomNumbers(7);
        Assert.Equal([38, 1, 90, 58], Enumerable.Range(0, 4).Select(_ => random.Int(0, 100)));
        Assert.All(Enumerable.Range(0, 10000), _ => Assert.InRange(random.Int(-2, 2), -2, 1));
        Assert.Equal(5, random.Int(5, 5));
    }

    sealed class Cheats
    {
        [Command("heal")]
        string Heal(int id, float part = 0.5f) => FormattableString.Invariant($"{id} by {part}");
    }

    [Theory]
    [InlineData("heal 3", "3 by 0.5")]
    [InlineData("HEAL 3 0.25", "3 by 0.25")]
    [InlineData("heal", "Usage: heal <id> [part]")]
    [InlineData("heal x", "\"x\" is no Int32. Usage: heal <id> [part]")]
    [InlineData("fly", "There is no command \"fly\". Known:\nheal <id> [part]")]
    public void CommandsAreTyped(string line, string answer)
    {
        var console = new CommandConsole();
        console.Register(new Cheats());
        Assert.Equal(answer, console.Execute(line));
    }
}
