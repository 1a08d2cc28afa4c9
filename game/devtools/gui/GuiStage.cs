using Core.ErrorHandling;
using EngineCore.CoroutineSystem;
using EngineCore.Pool;
using Game.Sound;

namespace Game.DevTools;

/// <summary>A GUI without the rest of the client, for developer scenes and tests. The client's templates must be registered.</summary>
public sealed class GuiStage : IDisposable
{
    readonly World _world;
    readonly SoundManager? _ownSounds;

    public GuiStage(World world)
    {
        _world = world;
        var errorHandler = new ErrorHandler();
        errorHandler.OnErrorProcessFinished += (_, args) => world.Report(args.Exception);
        var coroutineManager = new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(world) };
        coroutineManager.OnError += (_, exception) => world.Report(exception);
        var container = Container = new Container();
        container.Given(world);
        container.Given<IErrorHandler>(errorHandler);
        container.Given<ICoroutineManager>(coroutineManager);
        container.Given(new PoolManager());
        // Without its files every text shows its key.
        var localization = new ManagerLocalization(world);
        container.Given(localization);
        if (world.Host.Library.Load<string>("Localization/Keys") is not null)
        {
            localization.Initialize();
        }
        if (SoundManager.Of(world) is null)
        {
            _ownSounds = SoundRoot.Create(world);
            container.Inject(_ownSounds);
            _ownSounds.Initialize();
        }
        Root = GuiRoot.Bind(container, world);
        GuiManager = container.Resolve<GUIManager>();
        Screens = container.Resolve<IGuiManager>();
    }

    /// <summary>What screens are injected from. Bind the services that a screen needs before opening it.</summary>
    public Container Container { get; }

    public GUIManager GuiManager { get; }

    public IGuiManager Screens { get; }

    public EngineGuiSceneObjectReferences Root { get; }

    /// <summary>True if a text can be read on some screen.</summary>
    public bool IsSeen(string text) => Find(text) is not null;

    /// <summary>Taps the position of a text. Anything in front of it receives the tap.</summary>
    public void Tap(string text) => Tap(MiddleOf(Find(text) ?? throw new ArgumentException($"No screen says \"{text}\".")));

    /// <summary>Taps the translation of a text key.</summary>
    public void TapKey(string key) => Tap(Container.Resolve<ManagerLocalization>().GetTranslate(key));

    /// <summary>Taps the frontmost image that shows a picture of the content, such as "lobby/back".</summary>
    public void TapPicture(string picture) =>
        Tap(MiddleOf(FindPicture(picture) ?? throw new ArgumentException($"No screen shows \"{picture}\".")));

    public Image? FindPicture(string picture)
    {
        var sprite = _world.Resources.Load<Sprite>("pictures/" + picture);
        List<Image> images = [];
        Root.Object.GetAllBelow(images);
        return images.FindLast(image => image.Sprite is not null && image.Sprite == sprite);
    }

    /// <summary>The pixel in the middle of a piece.</summary>
    public static Vector2 MiddleOf(Drawable piece)
    {
        var middle = piece.Rectangle.ToWorld(new Vector3(piece.Rectangle.Area.Center, 0));
        return new Vector2(middle.X, middle.Y);
    }

    public void Tap(Vector2 pixel)
    {
        _world.Input.Feed.Touch(0, TouchPhase.Began, pixel);
        _world.Input.Feed.Touch(0, TouchPhase.Ended, pixel);
    }

    /// <summary>Replaces the text of the frontmost text field by typing.</summary>
    public void Type(string text)
    {
        List<TextField> fields = [];
        Root.Object.GetAllBelow(fields);
        fields[^1].Text = "";
        _world.Pointers.Selected = fields[^1];
        foreach (var letter in text)
            _world.Input.Feed.Type(letter);
    }

    /// <summary>Pulls what lies under a text upwards.</summary>
    public void Drag(string text, float units)
    {
        var label = Find(text) ?? throw new ArgumentException($"No screen says \"{text}\".");
        var from = MiddleOf(label);
        var by = new Vector2(0, units * label.Rectangle.Canvas!.ScaleFactor);
        _world.Input.Feed.Touch(0, TouchPhase.Began, from);
        _world
            .Tween(Root, 0, 1, 0.4f, part => _world.Input.Feed.Touch(0, TouchPhase.Moved, from + by * part))
            .Then(() => _world.Input.Feed.Touch(0, TouchPhase.Ended, from + by));
    }

    public void Dispose()
    {
        GuiManager.CloseAll();
        _ownSounds?.Dispose();
        _ownSounds?.Object.Destroy();
        Root.Object.Destroy();
    }

    /// <summary>Finds the frontmost label with this text.</summary>
    Label? Find(string text)
    {
        List<Label> labels = [];
        Root.Object.GetAllBelow(labels);
        return labels.FindLast(label => label.Text.Equals(text, StringComparison.OrdinalIgnoreCase));
    }
}
