/*
 * Registers the armory's layout under View, the key with which ArmoryScene opens it. The layout
 * holds no data: elements name the values they show, the conditions for being seen or usable, and
 * the actions they raise. Whatever stands behind the screen must offer the same keys. Tabs and
 * list choose a weapon on the left, and the panel on the right shows one weapon closely.
 */
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>Tabs with a kind of weapon each, the list of the chosen kind, and one weapon that is looked at more closely.</summary>
static class ArmoryScreen
{
    public static readonly ViewDescription View = new("GUI/Developer/Armory");

    public static void Register(Library library) =>
        library.AddScreen(
            View,
            screen =>
            {
                screen.AddBackdrop();
                var head = screen.AddRow().Sized(400, HouseStyle.Control).At(Alignment.UpperLeft, HouseStyle.Edge, HouseStyle.Wide);
                head.AddMark();
                head.AddText("Armory", TextStyle.Title);
                var tools = screen
                    .AddRow(alignment: Alignment.MiddleRight)
                    .Sized(600, HouseStyle.Control)
                    .At(Alignment.UpperRight, HouseStyle.Edge, HouseStyle.Wide);
                tools.AddPrice("purse");
                tools.AddIconButton('★').Raises("ranking");
                tools.AddButton("Profile", ButtonKind.Plain, 150).Raises("profile");

                screen.AddTabs().Sized(460, HouseStyle.Control).At(Alignment.UpperLeft, HouseStyle.Edge, 116).Shows("kinds");
                screen.AddIconButton('▲').At(Alignment.UpperLeft, 500, 116).Raises("sort");
                // The width equals that of ArmoryCard, and 480 units show between four and five
                // cards of 104. Items ask for "card", which is mapped to the template here, so
                // ArmoryCard must be registered as well.
                screen.AddList("weapons", 460, 480, ("card", ArmoryCard.Template)).At(Alignment.UpperLeft, HouseStyle.Edge, 208);

                var details = screen.AddPanel().Sized(400, 0).At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Edge);
                details.AddText(TextStyle.Title).Shows("name");
                AddStrength(details, "Damage", "damage");
                AddStrength(details, "Rate of fire", "rate");
                AddStrength(details, "Range", "range");
                // isOwned swaps the lower part of the panel: the offer and the price button for a
                // weapon still to be bought, "Equip" for one that is owned.
                var offer = details.AddRow(32).SeenUnless("isOwned");
                offer.AddText("Offer ends in", TextStyle.Small).Growing();
                offer.AddText().ShowsTimeUntil("offerEnd");
                // canPay only decides whether the button can be used; a price too high for the
                // purse stays in view.
                details.AddPriceButton("price").Raises("buy").SeenUnless("isOwned").UsableIf("canPay");
                details.AddButton("Equip").Raises("equip").SeenIf("isOwned").UsableIf("canEquip");
            }
        );

    static void AddStrength(SceneObject details, string title, string key)
    {
        var line = details.AddRow(28);
        line.AddText(title, TextStyle.Small).Growing();
        // One key stands for two values: "damage" fills the bar, and "damagePoints" is the number
        // that counts. A new line needs both.
        line.AddText().Counts(key + "Points");
        details.AddBar().FillsAlong(key);
    }
}
