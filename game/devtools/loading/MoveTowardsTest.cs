namespace Game.DevTools;

/// <summary>
/// Opens a bundle file anew for each key: Q gives a label the bundle's font, W makes or destroys its model, I lists what it holds.
/// </summary>
public sealed class MoveTowardsTest : Component
{
    Font? _ownFont;

    /// <summary>The path of the bundle file.</summary>
    public string BundleName { get; set; } = "";

    /// <summary>The name of the font and of the model in the bundle, without an extension.</summary>
    public string AssetName { get; set; } = "";

    public Label Label { get; set; } = null!;
    public SceneObject? Made { get; private set; }

    protected override void Started() => _ownFont = Label.Font;

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Q))
            Label.Font = Load<Font>(Reopen(), ".ttf");
        if (World.Input.IsPressed(Key.W))
            ToggleModel();
        if (World.Input.IsPressed(Key.I))
            foreach (var path in Reopen().Paths)
                World.Host.Console.Error(path);
    }

    void ToggleModel()
    {
        var wasMade = Made is not null;
        var bundle = Reopen();
        if (wasMade)
            return;
        Made = World.Create(AssetName);
        Load<Model>(bundle, ".glb").AddTo(Made);
    }

    /// <summary>A bundle is unloaded by letting go of everything that came from it.</summary>
    Bundle Reopen()
    {
        Label.Font = _ownFont;
        Made?.Destroy();
        Made = null;
        return World.Host.Library.OpenBundle(File.ReadAllBytes(BundleName))
            ?? throw new InvalidDataException($"{BundleName} is no bundle.");
    }

    T Load<T>(Bundle bundle, string extension)
        where T : class =>
        bundle.Load<T>(AssetName + extension) ?? throw new FileNotFoundException($"{BundleName} has no {AssetName}{extension}.");
}
