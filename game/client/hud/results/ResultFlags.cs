namespace EngineCore.GuiSystem;

/// <summary>Three flags of a screen, of which the one for the match's result is set.</summary>
sealed class ResultFlags(GuiControllersComponentContainer components, string winKey, string defeatKey, string drawKey)
{
    readonly GuiControllerComponentBool _win = components.AddFlag(winKey);
    readonly GuiControllerComponentBool _defeat = components.AddFlag(defeatKey);
    readonly GuiControllerComponentBool _draw = components.AddFlag(drawKey);

    public void Show(MatchResult result)
    {
        _win.Value = result == MatchResult.Win;
        _defeat.Value = result == MatchResult.Defeat;
        _draw.Value = result == MatchResult.Draw;
    }
}
