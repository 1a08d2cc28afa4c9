/*
 * Turns the weapon's charge into values of components that CustomInit registers under Keys, where
 * the template's widgets are bound to them. The setters write to those components, so they need
 * CustomInit to have run.
 */
namespace EngineCore.GuiSystem;

/// <summary>The charge of the splitter: a pip and a click for each step, and the power in percent.</summary>
public class GuiControllerSplitterAim : GuiControllerElem
{
    GuiControllerComponentBool[] _pips = [];
    GuiControllerComponentBool _visible = null!;
    GuiControllerComponentCustomEvent _sound = null!;
    GuiControllerComponentText _power = null!;

    public static class Keys
    {
        public const string Visible = "visible";
        public const string SoundActive = "soundActive";
        public const string PowerValue = "powerValue";
        public static readonly IReadOnlyList<string> Pips = ["isActive_0", "isActive_1", "isActive_2"];
    }

    public void SetPower(int powerStep)
    {
        // Step 2 lights pips 0 and 1; step 0 clears them all, and a step above their number lights
        // them all.
        for (var i = 0; i < _pips.Length; i++)
            _pips[i].Value = i < powerStep;
        // A reset to 0 stays silent. A positive step fires the event on each call, even if it is
        // unchanged.
        if (powerStep > 0)
            _sound.DoEvent();
    }

    public void SetPercentPower(int power) => _power.Text = $"{power}";

    public void SetVisible(bool isVisible) => _visible.Value = isVisible;

    protected override void CustomInit()
    {
        _visible = ComponentContainer.AddFlag(Keys.Visible);
        _sound = ComponentContainer.AddEvent(Keys.SoundActive);
        _power = ComponentContainer.AddText(Keys.PowerValue);
        _pips = [.. Keys.Pips.Select(key => ComponentContainer.AddFlag(key))];
    }
}
