/*
 * Holds what one attribute row of the armory shows: a name, a counting value, an upgrade text and
 * three bars. The bars are not worked out from the value: Set changes only the name and the
 * number, and the caller passes each bar its own range.
 */
namespace EngineCore.GuiSystem;

/// <summary>One attribute of a weapon. Each pair runs from the compared weapon's value to the selected one's.</summary>
public class GuiControllerInfoElem : GuiControllerElem
{
    GuiControllerComponentText _name = null!;
    GuiControllerVector2Component _value = null!;
    GuiControllerComponentText _upgrade = null!;
    GuiControllerVector2Component _white = null!;
    GuiControllerVector2Component _green = null!;
    GuiControllerVector2Component _red = null!;

    public static class Keys
    {
        public const string Name = "name";
        public const string Value = "value";
        public const string Upgrade = "powerUp";
        public const string WhiteBar = "progress";
        public const string GreenBar = "progressGreen";
        public const string RedBar = "progressRed";
    }

    /// <summary>
    /// Start and end travel as one pair, so the view can count from the first to the second: 4 and
    /// 7 count up from 4 to 7.
    /// </summary>
    public void Set(string name, float start, float end)
    {
        _name.Text = name;
        _value.Value = new(start, end);
    }

    /// <summary>What the next level adds.</summary>
    public void SetUpgrade(string text) => _upgrade.Text = text;

    /// <summary>
    /// Moves two layers in ArmoryTemplate, the white fill and the green range that marks a gain.
    /// </summary>
    public void SetWhiteBar(Vector2 range) => _white.Value = range;

    public void SetGreenBar(Vector2 range) => _green.Value = range;

    public void SetRedBar(Vector2 range) => _red.Value = range;

    protected override void CustomInit()
    {
        _name = ComponentContainer.AddText(Keys.Name);
        _value = ComponentContainer.AddCount(Keys.Value);
        _upgrade = ComponentContainer.AddText(Keys.Upgrade);
        _white = ComponentContainer.AddCount(Keys.WhiteBar);
        _green = ComponentContainer.AddCount(Keys.GreenBar);
        _red = ComponentContainer.AddCount(Keys.RedBar);
    }
}
