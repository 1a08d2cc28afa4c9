/*
 * Places new screens under their layer's root and keeps the input blocker and the fade image
 * behind the screens that ask for them. It listens to the history between CustomInit and
 * CustomUninit. UpdateBackground searches the whole history afresh, so it needs no record of
 * earlier screens.
 */
using EngineCore.Utils;

namespace EngineCore.GuiSystem;

public class EngineGuiVisualizer(EngineGuiSceneObjectReferences references) : AbstractGUIVisualizer(references)
{
    protected override void CustomInit()
    {
        HistoryModel.OnAddHistory += HandleAddHistory;
        HistoryModel.OnRemoveHistory += HandleRemoveHistory;
        HistoryModel.OnAllHistoryClear += UpdateBackground;
    }

    protected override void CustomUninit()
    {
        HistoryModel.OnAddHistory -= HandleAddHistory;
        HistoryModel.OnRemoveHistory -= HandleRemoveHistory;
        HistoryModel.OnAllHistoryClear -= UpdateBackground;
    }

    void HandleAddHistory(DialogHistoryContainer entry)
    {
        var transform = entry.View.Object.Transform;
        transform.SetParent(SceneObjectReference.GetRoot(entry.ShowOptions.Layer), keepWorld: false);
        // Screens in the 3D layer keep their own local transform and leave the background as it
        // is.
        if (entry.ShowOptions.Layer == UILayers.Layer3D)
            return;
        transform.LocalPosition = Vector3.Zero;
        transform.LocalScale = Vector3.One;
        transform.LocalRotation = Quaternion.Identity;
        // Must come before UpdateBackground, which places the covers relative to this view.
        transform.SetLast();
        UpdateBackground();
    }

    void HandleRemoveHistory(DialogHistoryContainer entry, int index) => UpdateBackground();

    void UpdateBackground()
    {
        // Puts the highest order, the rearmost layer, first. FindLast relies on this: with Screen
        // at 7 and Dialog at 5, a match in Dialog comes later and replaces one in Screen.
        references.OrderSettings.Sort(static (a, b) => b.Order.CompareTo(a.Order));
        PutBehind(references.InputBlocker, FindLast(static options => options.BlockOtherArea));
        PutBehind(references.FadeBackground, FindLast(static options => options.FadeBackground));
    }

    /// <summary>Finds the newest matching screen on the frontmost layer that has one.</summary>
    DialogHistoryContainer? FindLast(Func<ShowDialogOptions, bool> asks)
    {
        DialogHistoryContainer? found = null;
        foreach (var settings in references.OrderSettings)
        foreach (var entry in HistoryModel.HistoryLayersMap[settings.Layer].History)
            if (asks(entry.ShowOptions))
                found = entry;
        return found;
    }

    static void PutBehind(Image image, DialogHistoryContainer? entry)
    {
        // Without a matching screen the image stays where it is and is only hidden.
        if (entry is not null)
            TransformExtensions.SetTransformAfterOrBefore(image.Transform, entry.View.Object.Transform, isBefore: true);
        image.Object.Active = entry is not null;
    }
}
