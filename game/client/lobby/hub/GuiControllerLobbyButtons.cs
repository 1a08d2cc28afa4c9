/*
 * Connects two keyed components with the hub: a click on the first becomes the battle intent, the
 * second holds a context selection. The view must use the same keys, or the link between them
 * breaks.
 */
using Game.Client;

namespace Client;

/// <summary>The hub's battle button, which the tutorial can point at.</summary>
public class GuiControllerLobbyButtons : GuiControllerElem
{
    public static class Keys
    {
        public const string Battle = "Main_Button_ToBattle";
        public const string BattleSelection = "Main_Button_ToBattle_ContextSelection";
    }

    public GameEvent<GameEventArgs> IntentGoToBattle { get; } = new();

    protected override void CustomInit()
    {
        ComponentContainer.AddClick(Keys.Battle, () => IntentGoToBattle.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.RegisterComponent(Keys.BattleSelection, Container.Make<GuiControllerComponentContextSelections>());
    }
}
