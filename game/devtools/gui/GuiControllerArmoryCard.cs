/*
 * Shows one weapon in the armory's list and reports taps on it. Show registers the components, so
 * it must come before Mark, which only updates the two flags.
 */
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

sealed class GuiControllerArmoryCard : GuiControllerElem
{
    public event Action? IntentChoose;

    public void Show(Arms arms, Sprite picture, bool isOwned)
    {
        ComponentContainer.AddText("name", arms.Name);
        ComponentContainer.AddText("level", $"{arms.Level}");
        ComponentContainer.AddPrice("price", Coin.Sprite, arms.Price);
        ComponentContainer.AddPicture("picture", picture);
        ComponentContainer.AddFlag("isOwned", isOwned);
        ComponentContainer.AddFlag("isChosen");
        // The event is read at the tap, so a handler attached after Show is still called.
        ComponentContainer.AddClick("choose", () => IntentChoose?.Invoke());
    }

    public void Mark(bool isChosen, bool isOwned)
    {
        SetBoolComponent("isChosen", isChosen);
        SetBoolComponent("isOwned", isOwned);
    }
}
