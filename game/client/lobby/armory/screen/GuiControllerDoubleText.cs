/*
 * Shows two texts that are set together, such as the armory's current and highest power;
 * CustomInit creates both components, so it must run before Set.
 */
namespace EngineCore.GuiSystem;

public class GuiControllerDoubleText : GuiControllerElem
{
    GuiControllerComponentText _name = null!;
    GuiControllerComponentText _value = null!;

    public static class Keys
    {
        public const string Name = "name";
        public const string Value = "value";
    }

    public void Set(string name, string value)
    {
        _name.Text = name;
        _value.Text = value;
    }

    protected override void CustomInit()
    {
        _name = ComponentContainer.AddText(Keys.Name);
        _value = ComponentContainer.AddText(Keys.Value);
    }
}
