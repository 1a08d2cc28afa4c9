using EngineCore.Pool;

namespace EngineCore.GuiSystem;

/// <summary>Builds the GUI canvas with its layers, and binds the GUI services.</summary>
public static class GuiRoot
{
    // The layers from back to front. Scopes are behind the controls and errors are in front of everything.
    static readonly UILayers[] _layers =
    [
        UILayers.Layer3D,
        UILayers.Aim,
        UILayers.Screen,
        UILayers.Widget,
        UILayers.Dialog,
        UILayers.ContextSelections,
        UILayers.Tutorial,
        UILayers.Loading,
        UILayers.Error,
    ];

    /// <summary>Builds the canvas and binds <see cref="GUIManager"/> and <see cref="IGuiManager"/>. The container must know the pools and the error handler.</summary>
    public static EngineGuiSceneObjectReferences Bind(Container container, World world)
    {
        var references = Create(world);
        var coroutineManager = new CoroutineManager { TimeProvider = ScreenTimeProvider.Of(world) };
        coroutineManager.OnError += (_, exception) => container.Resolve<IErrorHandler>().Process(exception);
        var ofScreens = new Container(container);
        ofScreens.Given<ICoroutineManager>(coroutineManager);
        var spawner = new EngineGuiViewSpawner(container.Resolve<PoolManager>(), references.Object);
        var guiManager = new GUIManager(
            new GUIManagerContext(spawner, new ResourceStorageGuiResourceLoader(world), new EngineGuiVisualizer(references), ofScreens)
        );
        container.Given(guiManager);
        container.Given<IGuiManager>(new GuiManagerComponents(guiManager));
        return references;
    }

    /// <summary>Creates the canvas, which survives scene loads.</summary>
    public static EngineGuiSceneObjectReferences Create(World world)
    {
        var root = world.Create("GUI");
        root.Keep();
        var references = root.Add<EngineGuiSceneObjectReferences>();
        var canvas = root.AddChild("Canvas");
        canvas.Add<Canvas>();
        for (var i = 0; i < _layers.Length; i++)
        {
            var isOnCanvas = _layers[i] != UILayers.Layer3D;
            var layer = (isOnCanvas ? canvas : root).AddChild($"Layer{_layers[i]}");
            if (isOnCanvas)
                layer.Rectangle.Stretch();
            references.OrderSettings.Add(new DrawOrderSettings(_layers[i], _layers.Length - i, layer.Transform));
        }
        references.InputBlocker = AddCover(canvas, "InputBlocker", Color.Clear);
        references.FadeBackground = AddCover(canvas, "FadeBackground", HouseStyle.Shade);
        references.FadeBackground.CatchesPointer = false;
        references.FadeBackground.Object.Add<Appearing>(appearing => appearing.FromScale = 1);
        return references;
    }

    static Image AddCover(SceneObject canvas, string name, Color color)
    {
        var cover = canvas.AddChild(name);
        cover.Rectangle.Stretch();
        cover.Active = false;
        return cover.Add<Image>(image => image.Color = color);
    }
}
