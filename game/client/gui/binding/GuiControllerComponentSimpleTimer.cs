namespace EngineCore.GuiSystem;

/// <summary>Shows seconds as a timer text: 5, 59, 1:00, 10:05.</summary>
public class GuiControllerComponentSimpleTimer : GuiControllerComponentBase<ModelComponentText>
{
    public void SetTime(int seconds)
    {
        var rest = seconds % 60;
        Model.Text.Value = seconds < 60 ? $"{seconds}" : $"{seconds / 60}:{rest:00}";
    }
}
