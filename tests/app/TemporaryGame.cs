using Core.ErrorHandling;
using Role = App.Role;

namespace Tests.Shell;

/// <summary>A temporary game: a content folder to write into, a user's folder, and worlds that use them.</summary>
sealed class TemporaryGame : ICrashReports, IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("game").FullName;
    readonly List<World> _worlds = [];

    public StringWriter Console { get; } = new();
    public ManualClock Clock { get; } = new();
    public List<string> CrashReports { get; } = [];
    public string User => $"{_folder}/user";
    public string Config => $"{_folder}/config";

    /// <summary>The world of one run of the game, with the content as it is now.</summary>
    public World Start()
    {
        Directory.CreateDirectory($"{_folder}/content");
        var console = new MessageConsole(Console, Console);
        var world = new World(
            new Host
            {
                Library = Role.OpenLibrary($"{_folder}/content"),
                Folders = new Folders($"{_folder}/data", User),
                Clock = Clock,
                Console = console,
            }
        );
        _worlds.Add(world);
        return world;
    }

    public TemporaryGame With(string file, string text) => With(file, System.Text.Encoding.UTF8.GetBytes(text));

    public TemporaryGame With(string file, byte[] bytes)
    {
        StoredFile.Write($"{_folder}/{file}", bytes);
        return this;
    }

    public void SendCrashReport(string error, string stacktrace) => CrashReports.Add(error);

    public void Dispose()
    {
        _worlds.ForEach(world => world.Dispose());
        Directory.Delete(_folder, recursive: true);
    }
}
