/*
 * Passes an attacker's id to the arrows' view through the model, which also holds the camera and
 * the character manager that the view needs to place an arrow.
 */
using Game.Views;

namespace EngineCore.GuiSystem;

public class GuiModelAttackVisualizer : GuiModelShooterBase
{
    public CameraController Camera { get; set; } = null!;
    public ManagerViewCharacters ManagerViewCharacters { get; set; } = null!;
    public GameEvent<GameEventSimpleArg<ID>> OnReceiveDamage { get; } = new();
}

/// <summary>Points an arrow at each character that has just hit the player.</summary>
public class GuiControllerAttackVisualizer : GuiControllerShooterBase<GuiModelAttackVisualizer>
{
    readonly GameEventSimpleArg<ID> _idArgs = new(default);

    public void ReceiveDamage(ID dealerID)
    {
        // The argument object is reused, so listeners must read the id during the event.
        _idArgs.value = dealerID;
        ViewModel.OnReceiveDamage.Dispatch(this, _idArgs);
    }
}
