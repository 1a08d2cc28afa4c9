/*
 * Registers the card that ArmoryScreen's weapon list is built from. The card holds no weapon
 * itself: its parts name the values they show and the action a touch raises, so these keys must
 * match what fills the list.
 */
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>A weapon in the armory's list.</summary>
static class ArmoryCard
{
    public const string Template = "GUI/Developer/ArmoryCard";

    public static void Register(Library library) =>
        library.AddElement(
            Template,
            460,
            104,
            card =>
            {
                card.Paint(HouseStyle.Panel);
                card.AddPicture(196, 90).At(Alignment.MiddleRight, 6, -12).Shows("picture");
                card.AddText(TextStyle.Heading).At(Alignment.UpperLeft, 20, 14).Shows("name");
                // Level and price take the same corner; isOwned decides which of them is seen.
                card.AddText(TextStyle.Small).At(Alignment.LowerLeft, 20, 16).Shows("level", "Level {0}").SeenIf("isOwned");
                card.AddPrice("price").At(Alignment.LowerLeft, 20, 12).SeenUnless("isOwned");
                card.AddChosen().SeenIf("isChosen");
                card.BecomeButton().Raises("choose");
            }
        );
}
