namespace EngineCore.GuiSystem;

/// <summary>Takes a hint about the keyboard away from a player who uses the touch screen.</summary>
sealed class HiddenAfterFirstTouch : Component
{
    protected override void Frame()
    {
        if (World.Input.HasBeenTouched)
            Object.Active = false;
    }
}
