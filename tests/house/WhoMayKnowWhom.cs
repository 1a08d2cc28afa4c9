/*
 * Searches the source text for names that one folder must not use from another. Declared collects
 * the types a set of files defines, Uses reports where such names occur in other files, and
 * Sources and Code supply the files and their text without comments and strings. Types are matched
 * by their simple name alone, without namespaces.
 */
using System.Text.RegularExpressions;

namespace Tests.House;

/// <summary>The walls of the house that the projects do not build themselves: which folder may name what.</summary>
public class WhoMayKnowWhom
{
    /// <summary>
    /// Found once for all tests. If the search fails, they fail with a TypeInitializationException
    /// around the one thrown below.
    /// </summary>
    static readonly string _root = FindRoot();
    static readonly string[] _serverSide = ["game/core", "game/net", "game/app", "game/match", "game/ai", "game/meta", "game/server"];
    static readonly string[] _playerSide = ["game/client", "game/gui", "game/lobby"];

    [Fact]
    public void OnlyTheDesktopAndTheClientNameTheWindowLibrary()
    {
        var guests = Sources("engine", "game", "roles")
            .Where(file => !file.StartsWith("engine/desktop/") && !file.StartsWith("roles/client/"))
            .Where(file => Regex.IsMatch(Code(file), @"\bRaylib(_cs)?\b"));
        Assert.Empty(guests);
    }

    [Fact]
    public void WhatAServerNeedsNeverNamesWhatAPlayerSees()
    {
        var playerTypes = Declared(Sources(_playerSide));
        // A name declared on both sides can't be told apart in the text, so it is taken out and
        // only names unique to the player's side count.
        playerTypes.ExceptWith(Declared(Sources([.. _serverSide, "engine"])));
        Assert.Empty(Uses(Sources(_serverSide), playerTypes));
    }

    /// <summary>
    /// For a type Button, "new Button(" and "Button field" are reported, but "Button(" is not.
    /// Names of a single letter, such as T, don't match.
    /// </summary>
    static IEnumerable<string> Uses(IEnumerable<string> files, HashSet<string> types) =>
        from file in files
        // A name before a bracket is a method, unless something new is made.
        from Match word in Regex.Matches(Code(file), @"(?<=\bnew\s+)[A-Z]\w+\b|\b[A-Z]\w+\b(?!\s*\()")
        where types.Contains(word.Value)
        select $"{file} names {word.Value}";

    /// <summary>
    /// The modifiers must start at the beginning of a line, so indented types nested in others
    /// aren't collected. "public sealed class Door" gives "Door".
    /// </summary>
    static HashSet<string> Declared(IEnumerable<string> files) =>
        [.. from file in files
            from Match type in Regex.Matches(Code(file), @"(?m)^(?:(?:public|internal|static|sealed|abstract|partial|readonly|ref|unsafe)\s+)*(?:class|struct|interface|enum|record(?:\s+struct|\s+class)?)\s+(\w+)")
            select type.Groups[1].Value];

    static IEnumerable<string> Sources(params string[] folders) =>
        from folder in folders
        where Directory.Exists(Path.Combine(_root, folder))
        from file in Directory.EnumerateFiles(Path.Combine(_root, folder), "*.cs", SearchOption.AllDirectories)
        select Path.GetRelativePath(_root, file).Replace('\\', '/');

    /// <summary>The file without comments and texts, which may name anything.</summary>
    static string Code(string file) =>
        Regex.Replace(File.ReadAllText(Path.Combine(_root, file)), @"//[^\n]*|/\*.*?\*/|""(?:\\.|[^""\\\n])*""", " ", RegexOptions.Singleline);

    /// <summary>
    /// Climbs from the folder of the test binaries until one holds the solution file. Above the
    /// topmost folder Parent is null, which ends the loop and leads to the exception.
    /// </summary>
    static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder is not null && !File.Exists(Path.Combine(folder.FullName, "Crossfray.slnx")))
            folder = folder.Parent;
        return folder?.FullName ?? throw new DirectoryNotFoundException("The tests run from inside the repository; no Crossfray.slnx was found above them.");
    }
}
