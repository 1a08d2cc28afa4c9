/*
 * Feeds the stored control layout into the element models of a screen: each layout that the
 * followed setting delivers replaces the whole dictionary, whose events make the bound view rebind
 * its controls.
 */
using Client;

namespace EngineCore.GuiSystem;

/// <summary>Keeps the element models of one screen in step with the player's stored layout.</summary>
public class GuiControllerLayoutAggregator : GuiControllerShooterBase<GuiModelLayoutAggregator>
{
    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    public void ChangeJoystickType(JoystickType type) => ViewModel.Layout.JoystickType.Value = type;

    public void ChangeOrientation(ElementsOrientation orientation) => ViewModel.Orientation.Value = orientation;

    protected override void CustomInit() => SubscribeAggregator.Follow(_managerSettings.ControlSettings.Layout, ChangeLayout);

    void ChangeLayout(LayoutModel? layout)
    {
        // A listening view refills the dictionary with defaults during the clear, so the loop
        // writes through the indexer, which accepts ids that are already there.
        ViewModel.Layout.Elements.Clear();
        foreach (var stored in layout?.Elements ?? [])
            if (stored?.ID is { } id)
                ViewModel.Layout.Elements[id] = new GuiModelUIElement(stored);
    }
}
