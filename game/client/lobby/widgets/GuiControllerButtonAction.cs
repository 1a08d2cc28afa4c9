/*
 * Drives a button through components that its view reads by key. CustomInit creates them all and
 * stores them in fields, so no setter may be called before it has run. A click on the view's
 * button component comes out as IntentClick, to which the owner of the button listens.
 */
using Game.Client;

namespace EngineCore.GuiSystem;

public enum TypeColor
{
    Red = 0,
    Green = 1,
    Blue = 2,
}

/// <summary>A button in one of three colours, with an optional price.</summary>
public class GuiControllerButtonAction : GuiControllerElem
{
    GuiControllerComponentBool _hasPrice = null!;
    GuiControllerComponentText _price = null!;
    GuiControllerComponentImage _priceIcon = null!;
    GuiControllerComponentBool _red = null!;
    GuiControllerComponentBool _green = null!;
    GuiControllerComponentBool _blue = null!;
    GuiControllerComponentText _label = null!;
    GuiControllerComponentContextSelections _selections = null!;

    public static class Keys
    {
        public const string HasPrice = "itemMicro";
        public const string Price = "text";
        public const string PriceIcon = "icon";
        public const string Red = "red";
        public const string Green = "green";
        public const string Blue = "blue";
        public const string Label = "btnLabel";
        public const string Button = "button";
        public const string Selection = UiConst.ComponentSelect;
    }

    public GameEvent<GameEventArgs> IntentClick { get; } = new();

    /// <summary>Lets requests for the id with the suffix "_ContextSelection" select this button.</summary>
    public void SetId(string id) => AddRequestRedirect($"{id}_{Keys.Selection}", _selections);

    /// <summary>
    /// One flag per colour, and all three are written each time, so the previous colour is switched
    /// off. Green gives false, true, false; a value outside the enum leaves all three false.
    /// </summary>
    public void SetColor(TypeColor color)
    {
        _red.Value = color == TypeColor.Red;
        _green.Value = color == TypeColor.Green;
        _blue.Value = color == TypeColor.Blue;
    }

    public void SetButtonText(string text) => _label.Text = text;

    public void SetVisibleItemMicro(bool isVisible) => _hasPrice.Value = isVisible;

    /// <summary>
    /// Fills in the price but does not show it; visibility is a separate flag, set by
    /// SetVisibleItemMicro.
    /// </summary>
    public void SetItemMicro(string text, Sprite? icon)
    {
        _price.Text = text;
        _priceIcon.Img = icon;
    }

    protected override void CustomInit()
    {
        _hasPrice = ComponentContainer.AddFlag(Keys.HasPrice);
        _price = ComponentContainer.AddText(Keys.Price);
        _priceIcon = ComponentContainer.AddPicture(Keys.PriceIcon);
        _red = ComponentContainer.AddFlag(Keys.Red);
        _green = ComponentContainer.AddFlag(Keys.Green);
        _blue = ComponentContainer.AddFlag(Keys.Blue);
        _label = ComponentContainer.AddText(Keys.Label);
        ComponentContainer.AddClick(Keys.Button, () => IntentClick.Dispatch(this, GameEventArgs.Empty));
        _selections = ComponentContainer.RegisterComponent(Keys.Selection, Container.Make<GuiControllerComponentContextSelections>());
    }
}
