namespace EngineCore.GuiSystem;

/// <summary>Reddens the edges of the screen as the player's health runs out.</summary>
public class GuiControllerLowHpScreen : GuiControllerElem
{
    public const string PowerKey = "power";

    GuiControllerFloatComponent _power = null!;

    /// <summary>1 is full health.</summary>
    public void SetPower(float power) => _power.Value = power;

    protected override void CustomInit() => _power = ComponentContainer.AddNumber(PowerKey, 1);
}
