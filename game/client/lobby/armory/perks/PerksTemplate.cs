/*
 * Builds the perk icon and the window that describes a perk. Register puts both in the library,
 * and BecomePerkList turns a row or column into a list of those icons, for the window here and for
 * the armory's page. The controls know their controllers only through key constants, so a control
 * stays tied to a value as long as both use the same key.
 */
using Client.Views;
using Keys = EngineCore.GuiSystem.GuiControllerPerksWindow.Keys;

namespace EngineCore.GuiSystem;

static class PerksTemplate
{
    public const float IconSize = 72;

    const string Perk = "GUI/Armory/Perk";

    public static void Register(Library library)
    {
        library.AddElement(Perk, IconSize, IconSize, BuildPerk);
        library.AddScreen<GuiViewPerksWindow>(GUIMap.ViewPerksInfo, BuildWindow);
    }

    /// <summary>Makes a row or column hold perk icons.</summary>
    public static GuiViewElemsContainer BecomePerkList(SceneObject line) =>
        line.Add<GuiViewElemsContainer>(list =>
        {
            list.Container = line;
            // The path is the one that Register gives to the icon, so the two must change
            // together.
            list.ViewList = [new(GuiControllerPerkList.ViewType, line.World.Resources.Require<GuiViewElem>(Perk))];
        });

    static void BuildPerk(SceneObject perk)
    {
        perk.Paint(HouseStyle.Raised).Outline = new(HouseStyle.Line, 1.5f);
        perk.BecomeButton().Raises(GuiControllerPerkElem.Keys.Button);
        perk.AddCover(HouseStyle.Accent.Fade(0.25f)).SeenIf(GuiControllerPerkElem.Keys.IsSelected);
        var icon = perk.AddIcon("lobby/lock", 50).At(Alignment.MiddleCenter);
        icon.Bind<GuiViewComponentImg>(
            GuiControllerPerkElem.Keys.Icon,
            component =>
            {
                component.Image = icon;
                // Keeps the lock, which the icon still holds at this point, as the picture for a
                // perk without a sprite.
                component.SpriteNullValue = icon.Sprite;
            }
        );
        perk.AddChosen().SeenIf(GuiControllerPerkElem.Keys.LockStatus);
    }

    static void BuildWindow(SceneObject screen, GuiViewPerksWindow view)
    {
        view.Content = screen.AddPart("Content");

        // It opens as a screen, so it brings its own shade.
        view.Content.Object.AddOutside(HouseStyle.Shade).Raises(Keys.Close);
        var window = view.Content.Object.AddWindow("key_perks", 640, Keys.Close);
        view.PerkList = BecomePerkList(window.AddRow(IconSize));
        var texts = window.AddColumn(HouseStyle.Tight);
        texts.AddText(TextStyle.Heading).Wrapping().Colored(HouseStyle.Accent).Shows(Keys.Title);
        texts.AddText().Wrapping().Shows(Keys.Description);
        texts.AddText(TextStyle.Small).Wrapping().Shows(Keys.OpenRules);
    }
}
