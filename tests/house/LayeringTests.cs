/*
 * Reads the source files as text and the built assemblies by reflection, to find dependencies in
 * the wrong direction. Sources lists the files of some folders, Code strips what may name
 * anything, and the tests search the rest for forbidden names.
 */
using System.Text.RegularExpressions;

namespace Tests.House;

/// <summary>Checks which layer may depend on which.</summary>
public class LayeringTests
{
    static readonly string _root = Path.GetDirectoryName(Library.FindContentFolder())!;

    [Fact]
    public void OnlyTheDesktopNamesTheWindowLibrary()
    {
        // The underscore belongs to a word, so the optional ending is needed to find Raylib_cs as
        // well as Raylib.
        var guests = Sources("engine", "game", "roles")
            .Where(file => !file.StartsWith("engine/desktop/"))
            .Where(file => Regex.IsMatch(Code(file), @"\bRaylib(_cs)?\b"));
        Assert.Empty(guests);
    }

    [Theory]
    [InlineData(typeof(App.Role), "Game.Client", "Game.Server", "Npgsql")]
    [InlineData(typeof(MasterServer.ManagerApplicationMaster), "Game.Client", "Game.DevTools", "Engine.Desktop")]
    [InlineData(typeof(global::Client.ManagerApplicationClient), "Game.Server", "Game.DevTools", "Npgsql")]
    public void AProjectDoesNotReferenceTheOtherSide(Type member, params string[] forbidden) =>
        Assert.Empty(member.Assembly.GetReferencedAssemblies().Select(name => name.Name).Intersect(forbidden));

    [Fact]
    public void TheCoreDoesNotDependOnTheMatch() =>
        Assert.DoesNotContain(Sources("game/shared/core"), file => Code(file).Contains("Game.Match"));

    static IEnumerable<string> Sources(params string[] folders) =>
        from folder in folders
        where Directory.Exists(Path.Combine(_root, folder))
        from file in Directory.EnumerateFiles(Path.Combine(_root, folder), "*.cs", SearchOption.AllDirectories)
        select Path.GetRelativePath(_root, file).Replace('\\', '/');

    /// <summary>The file without comments and texts, which may name anything.</summary>
    static string Code(string file) =>
        Regex.Replace(
            File.ReadAllText(Path.Combine(_root, file)),
            @"//[^\n]*|/\*.*?\*/|""(?:\\.|[^""\\\n])*""",
            " ",
            RegexOptions.Singleline
        );
}
