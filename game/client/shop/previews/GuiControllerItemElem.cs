/*
 * Turns an ItemLook into the values of a tile's components. CustomInit registers the components by
 * key, and Show then overwrites them all from one look, so a tile can be reused for another item.
 * Show must not run before CustomInit, as its fields would still be null.
 */
namespace Game.Client;

/// <summary>The tile of one received or offered item.</summary>
public class GuiControllerItemElem : GuiControllerElem
{
    GuiControllerComponentText _name = null!;
    GuiControllerComponentImage _image = null!;
    GuiControllerComponentText _value = null!;
    GuiControllerComponentBool _light = null!;
    GuiControllerColorComponent _border = null!;

    /// <summary>
    /// These strings are the contract with the tile's template, which has to use the same ones.
    /// </summary>
    public static class Keys
    {
        public const string Name = "name";
        public const string Image = "image";
        public const string Value = "value";
        public const string Light = "lightImg";
        public const string Gradient = "gradient";
        public const string Border = "borderColor";
        public const string IsHidden = "isHide";
        public const string ScaleShow = "scaleShowAnimate";
    }

    public void Show(ItemLook look)
    {
        _name.Text = look.Name;
        _image.Img = look.Sprite;
        // A unique item shows no number. Others show their count even when it is 1. Empty text
        // also wipes the count of an item shown earlier.
        _value.Text = look.IsUnique ? "" : $"{look.Count}";
        _light.Value = look.HasLight;
        _border.Value = look.Style.borderColor;
        // The gradient is addressed by its key, not by a field, so the component must already be
        // registered under Keys.Gradient.
        SetGradient(Keys.Gradient, look.Style.backColor, look.Style.backColor2);
    }

    protected override void CustomInit()
    {
        _name = ComponentContainer.AddText(Keys.Name);
        _image = ComponentContainer.AddPicture(Keys.Image);
        _value = ComponentContainer.AddText(Keys.Value);
        _light = ComponentContainer.AddFlag(Keys.Light);
        // No field is kept because Show reaches this component through SetGradient and the key.
        ComponentContainer.RegisterComponent(Keys.Gradient, new GuiControllerGradientComponent());
        _border = ComponentContainer.AddColor(Keys.Border);
        ComponentContainer.AddFlag(Keys.IsHidden);
        ComponentContainer.AddAnimation(Keys.ScaleShow);
    }
}
