using Client;

namespace EngineCore.GuiSystem;

/// <summary>Binds the two kill feeds and the keyed components of a mode's battle screen.</summary>
public abstract class GuiViewModeScreen<TModel> : GuiViewShooterBase<TModel>
    where TModel : GuiModelModeScreen
{
    public GUIViewKillingBoard KillingBoard { get; set; } = null!;
    public GUIViewKillingBoard KillingBoardBelowCrosshair { get; set; } = null!;
    public GuiComponentedView Components { get; set; } = null!;

    /// <summary>Shows the player's name and, in a mode that has it, his health.</summary>
    public Rectangle HealthPanel { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(KillingBoard, ViewModel.KillingBoardModel);
        AddInnerView(KillingBoardBelowCrosshair, ViewModel.KillingBoardBelowCrosshairModel);
        AddInnerView(Components, ViewModel.ComponentsContainer);
        SubscribeAggregator.Follow(ViewModel.Orientation, PlaceHealth);
    }

    // The ammunition takes the other corner.
    void PlaceHealth(ElementsOrientation side) =>
        HealthPanel.Object.At(
            side == ElementsOrientation.Right ? Alignment.LowerLeft : Alignment.LowerRight,
            HudStyle.Margin,
            HudStyle.Bottom
        );
}

public class GuiViewGameScreenTeamFight : GuiViewModeScreen<GuiModelScreenTeamFight>;

public class GuiViewGameScreenZombieEscape : GuiViewModeScreen<GuiModelScreenZombieEscape>;
