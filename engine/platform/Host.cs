namespace Engine;

/// <summary>
/// What a world gets from outside: time, content, and the screen, speaker and devices if there are any.
/// As it is made, everything works without a window.
/// </summary>
public sealed partial class Host
{
    static readonly Folders _temporaryFolders = new("data", Path.Combine(Path.GetTempPath(), "engine"));

    /// <summary>The clock that this world and all that belongs to it reads.</summary>
    public Clock Clock { get; init; } = new MachineClock();

    /// <summary>Templates, scenes and files. Worlds of one process may share one: what it holds never changes.</summary>
    public Library Library { get; init; } = new();

    /// <summary>Where the program keeps its things.</summary>
    public Folders Folders { get; init; } = _temporaryFolders;

    /// <summary>Where messages to whoever started the program go.</summary>
    public MessageConsole Console { get; init; } = new();

    /// <summary>The world's shared random numbers. Tests pass a seeded source.</summary>
    public RandomNumbers Random { get; init; } = new();

    /// <summary>The player's preferences. A host without folders of its own keeps them in memory, so that hosts do not share them.</summary>
    public Preferences Preferences => field ??= new Preferences(Folders == _temporaryFolders ? null : Folders.User, Console);

    /// <summary>Where pictures go.</summary>
    public IScreen Screen { get; init; } = new NoScreen();
}

/// <summary>Where a world is drawn.</summary>
public interface IScreen
{
    /// <summary>Width and height of the window in pixels.</summary>
    System.Numerics.Vector2 Size { get; }

    /// <summary>Draws the world as it stands now. Called once at the end of each step.</summary>
    void Draw(World world);
}
