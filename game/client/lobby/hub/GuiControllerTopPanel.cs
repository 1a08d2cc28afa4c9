/*
 * Creates two inner controllers on parts of its own model and passes back and settings clicks on
 * as intents. Item lists go to the items bar, while the player bar is exposed so that a screen can
 * listen to its menu intent.
 */
namespace Client;

/// <summary>The strip at the top of the lobby's screens: back button, nickname, resources and settings button.</summary>
public class GuiControllerTopPanel : GuiControllerShooterBase<GuiModelTopPanel>
{
    GuiControllerItemsBar _itemsBar = null!;

    public GameEvent<GameEventArgs> IntentGoToBack { get; } = new();
    public GameEvent<GameEventArgs> IntentOpenSettings { get; } = new();
    public GuiControllerPlayerInfoBar PlayerInfoBar { get; private set; } = null!;

    public void BackButtonShow(bool isShown) => ViewModel.BackButtonToggle.Value = isShown;

    /// <summary>
    /// Needs the items bar, which exists only after CustomInit.
    /// </summary>
    public void SetupItems(List<ModelItem> items) => _itemsBar.SetItems(items);

    protected override void CustomInit()
    {
        _itemsBar = CreateInnerController<GuiControllerItemsBar, GuiModelItemsBar>(ViewModel.ResourceItems);
        PlayerInfoBar = CreateInnerController<GuiControllerPlayerInfoBar, GuiModelPlayerInfoBar>(ViewModel.PlayerInfoBar);
        SubscribeAggregator.Redispatch(ViewModel.ViewOnBackClick, IntentGoToBack);
        SubscribeAggregator.Redispatch(ViewModel.ViewOnSettingsClick, IntentOpenSettings);
    }
}
