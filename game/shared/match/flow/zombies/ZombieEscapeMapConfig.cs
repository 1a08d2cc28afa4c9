namespace Game.Match;

/// <summary>What the levels of zombie escape are made of: paths of templates that have a <see cref="MapPart"/>.</summary>
public class ZombieEscapeMapConfig
{
    public const string Path = "ZombieEscapeMapConfig";

    const string Parts = "parts/";

    public List<string> StartMapPart = ["parts/EscapeStart"];

    public List<string> MapParts = ["parts/EscapeContainers", "parts/EscapeBridge", "parts/EscapeBendRight", "parts/EscapeBendLeft"];

    public List<string> EndMapPart = ["parts/EscapeEnd"];

    /// <summary>The length in metres after which the end section is added.</summary>
    public int MaxLevelLength = 600;

    public static void Register(Library library)
    {
        library.AddSettings(Path, _ => new ZombieEscapeMapConfig());
        foreach (var path in library.Paths.Where(path => path.StartsWith(Parts)).ToArray())
            library.AddTemplate(path, part => MapPart.Furnish(part, library.Load<Model>(path)!));
    }
}
