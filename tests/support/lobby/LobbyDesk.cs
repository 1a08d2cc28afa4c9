using Game.Client;
using Game.DevTools;
using Tests.Shop;

namespace Tests.Lobby;

/// <summary>A <see cref="LobbyStage"/> in a world without a window, on a manual clock. Disposing it fails if anything has thrown.</summary>
public sealed class LobbyDesk : IDisposable
{
    static readonly Library _library = OpenLibrary();

    public LobbyDesk(Language language = Language.English)
    {
        World = new(
            new Host
            {
                Library = _library,
                Clock = new ManualClock(),
                Console = new(TextWriter.Null, TextWriter.Null),
            }
        );
        World.Error += (error, _) => Errors.Add(error);
        World.Host.Preferences.Set("currentLangKey", $"{language}");
        TestPrices.Set(World);
        Stage = new(World);
    }

    public World World { get; }
    public LobbyStage Stage { get; }
    public ModelPlayerState Player => Stage.PlayerState;
    public ModelPreset Preset => Player.presets[0];

    /// <summary>What has been thrown. A test takes out those that it expects.</summary>
    public List<Exception> Errors { get; } = [];

    public T Get<T>()
        where T : class => Stage.Get<T>();

    /// <summary>Starts the hub as for a player who has been asked for his name before.</summary>
    public LogicControllerLobby StartHub()
    {
        World.Host.Preferences.Set(LogicControllerNickNameChange.OpenDialogPrefsKey, 1);
        var hub = Stage.Start<LogicControllerLobby>();
        Step();
        return hub;
    }

    public void Step(float seconds = 0.3f)
    {
        for (var left = seconds; left > 0.001f; left -= 0.1f)
            World.Step(0.1);
    }

    /// <param name="text">A text key, or a text that has none.</param>
    public bool IsSeen(string text) => Stage.Gui.IsSeen(Stage.Translate(text));

    /// <summary>Taps and waits long enough that the next tap is none of a double click.</summary>
    /// <inheritdoc cref="IsSeen"/>
    public void Tap(string text)
    {
        Stage.Gui.TapKey(text);
        Step(0.6f);
    }

    /// <inheritdoc cref="Tap"/>
    public void TapPicture(string picture)
    {
        Stage.Gui.TapPicture(picture);
        Step(0.6f);
    }

    /// <summary>Taps twice where a picture is, as fast as a hand does.</summary>
    public void DoubleTapPicture(string picture) => DoubleTap(GuiStage.MiddleOf(Stage.Gui.FindPicture(picture)!));

    /// <inheritdoc cref="DoubleTapPicture"/>
    public void DoubleTap(Vector2 pixel)
    {
        for (var tap = 0; tap < 2; tap++)
        {
            Stage.Gui.Tap(pixel);
            Step(0.2f);
        }
        Step(0.5f);
    }

    public void Press(Key key)
    {
        World.Input.Feed.Set(key, true);
        Step(0.1f);
        World.Input.Feed.Set(key, false);
        Step();
    }

    public int CountOpen(ViewDescription view) => Stage.Gui.GuiManager.History.Count(screen => screen.ViewDescription == view);

    /// <summary>The active components of a type in the whole world.</summary>
    public List<T> FindAll<T>()
        where T : Component
    {
        List<T> found = [];
        World.FindAll(found);
        return found;
    }

    public void Dispose()
    {
        Stage.Dispose();
        World.Dispose();
        Assert.Empty(Errors);
    }

    static Library OpenLibrary()
    {
        var library = Role.OpenLibrary(Library.FindContentFolder()!);
        ManagerApplicationClient.Register(library);
        return library;
    }
}
