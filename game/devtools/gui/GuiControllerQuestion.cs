using EngineCore.GuiSystem;

namespace Game.DevTools;

sealed class GuiControllerQuestion : GuiControllerElem
{
    Action? _yes;

    public void Ask(string question, Action yes)
    {
        SetTextComponent("question", question);
        _yes = yes;
    }

    protected override void CustomInit()
    {
        ComponentContainer.AddText("question");
        ComponentContainer.AddClick("no", Close);
        ComponentContainer.AddClick(
            "yes",
            () =>
            {
                Close();
                _yes?.Invoke();
            }
        );
    }
}
