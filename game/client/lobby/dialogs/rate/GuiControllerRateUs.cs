/*
 * Passes the two answers of the rating dialog, rate and later, from the view's model to its
 * opener, with no other state.
 */
namespace EngineCore.GuiSystem;

public class GuiModelRateUs : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewOnRateClick { get; } = new();
    public GameEvent<GameEventArgs> ViewOnLaterClick { get; } = new();
}

public class GuiControllerRateUs : GuiControllerShooterBase<GuiModelRateUs>
{
    public GameEvent<GameEventArgs> IntentRate => ViewModel.ViewOnRateClick;
    public GameEvent<GameEventArgs> IntentLater => ViewModel.ViewOnLaterClick;
}
