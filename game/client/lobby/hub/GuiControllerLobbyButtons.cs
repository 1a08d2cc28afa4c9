using Core.EventSystem;
using Engine;
using EngineCore.GuiSystem;
using Game.Client;

namespace Client;

/// <summary>The hub's battle button, and the elements that the tutorial can point at.</summary>
public class GuiControllerLobbyButtons : GuiControllerElem
{
    public static class Keys
    {
        public const string Battle = "Main_Button_ToBattle";
        public const string BattleSelection = "Main_Button_ToBattle_ContextSelection";
        public const string FirstSlotSelection = "Main_Slot_First_ContextSelection";
        public const string SecondSlotSelection = "Main_Slot_Second_ContextSelection";
        public const string ThirdSlotSelection = "Main_Slot_Third_ContextSelection";
    }

    public GameEvent<GameEventArgs> IntentGoToBattle { get; } = new();

    protected override void CustomInit()
    {
        ComponentContainer.AddClick(Keys.Battle, () => IntentGoToBattle.Dispatch(this, GameEventArgs.Empty));
        foreach (var key in new[] { Keys.BattleSelection, Keys.FirstSlotSelection, Keys.SecondSlotSelection, Keys.ThirdSlotSelection })
            ComponentContainer.RegisterComponent(key, Container.Make<GuiControllerComponentContextSelections>());
    }
}
