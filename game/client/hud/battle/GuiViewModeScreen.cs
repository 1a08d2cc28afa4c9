namespace EngineCore.GuiSystem;

/// <summary>Binds the two kill feeds and the keyed components of a mode's battle screen.</summary>
public abstract class GuiViewModeScreen<TModel> : GuiViewShooterBase<TModel>
    where TModel : GuiModelModeScreen
{
    public GUIViewKillingBoard KillingBoard { get; set; } = null!;
    public GUIViewKillingBoard KillingBoardBelowCrosshair { get; set; } = null!;
    public GuiComponentedView Components { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(KillingBoard, ViewModel.KillingBoardModel);
        AddInnerView(KillingBoardBelowCrosshair, ViewModel.KillingBoardBelowCrosshairModel);
        AddInnerView(Components, ViewModel.ComponentsContainer);
    }
}

public class GuiViewGameScreenTeamFight : GuiViewModeScreen<GuiModelScreenTeamFight>;

public class GuiViewGameScreenZombieEscape : GuiViewModeScreen<GuiModelScreenZombieEscape>;
