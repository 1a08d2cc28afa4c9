/*
 * Writes a zip file with a font and a model and has a MoveTowardsTest load both from it by key.
 * Build packs the bundle before it hands the path to the component, then registers the steps.
 * These depend on each other: the first W makes the model and unloads the font that Q loaded, and
 * the second W destroys the model. Destroyed deletes the file.
 */
using System.IO.Compression;

namespace Game.DevTools;

/// <summary>Packs a font and a chest into a temporary bundle and loads them from it.</summary>
[SceneGroup(SceneGroup.Tools)]
sealed class BundlesScene : DeveloperScene
{
    /// <summary>
    /// Both entries share this name and differ in their extension; World.Find also looks for the
    /// model under it.
    /// </summary>
    const string Asset = "sample";

    readonly string _file = Path.Combine(Path.GetTempPath(), $"crossfray-{Guid.NewGuid():N}.bundle");

    protected override void Build()
    {
        var content = Library.FindContentFolder()!;
        // The block disposes the archive before the steps load from it; a zip file gets its
        // central directory on disposal and can't be read before.
        using (var bundle = ZipFile.Open(_file, ZipArchiveMode.Create))
        {
            bundle.CreateEntryFromFile(Path.Combine(content, "fonts", "CrossfrayBold.ttf"), Asset + ".ttf");
            bundle.CreateEntryFromFile(Path.Combine(content, "models", "chest3.glb"), Asset + ".glb");
        }
        AddDaylight();
        AddCamera(new Vector3(1.6f, 1.5f, 2.8f), new Vector3(0, 0.3f, 0));
        Shapes.Add(Object, Shapes.Box, "#8C8577", new Vector3(0, -0.05f, 0), new Vector3(3, 0.1f, 3));
        var room = Widgets.AddStage(Object, hasBackdrop: false);
        var panel = Widgets.AddPanel(room, "Q: the font    W: the model    I: the contents", 0, 0, 848, 110);
        var label = Widgets.AddText(panel, "This line takes the bundle's font", 14, 40, 820, 56, 36);
        label.Font = null;
        var log = LogPanel.Add(room, 0, 552, 848, 120);
        var test = Object.Add<MoveTowardsTest>(test =>
        {
            test.BundleName = _file;
            test.AssetName = Asset;
            test.Label = label;
        });

        KeyStep("I: list the contents", Key.I);
        Check("Both are listed", () => log.Has(Asset + ".ttf") && log.Has(Asset + ".glb"));
        KeyStep("Q: load the font", Key.Q);
        Check("The line has it", () => label.Font is not null);
        KeyStep("W: make the model", Key.W);
        Check("The font is unloaded", () => test.Made is not null && label.Font is null);
        KeyStep("W: destroy it", Key.W);
        Check("It is gone", () => World.Find(Asset) is null);
    }

    protected override void Destroyed() => File.Delete(_file);
}
