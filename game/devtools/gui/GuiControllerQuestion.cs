/*
 * Puts a yes-or-no question and runs the given action only on yes. CustomInit creates the text
 * that Ask fills, so Ask comes after initialization.
 */
using EngineCore.GuiSystem;

namespace Game.DevTools;

public sealed class GuiControllerQuestion : GuiControllerElem
{
    GuiControllerComponentText _question = null!;
    Action? _yes;

    public static class Keys
    {
        public const string Question = "question";
        public const string No = "no";
        public const string Yes = "yes";
    }

    public void Ask(string question, Action yes)
    {
        _question.Text = question;
        _yes = yes;
    }

    protected override void CustomInit()
    {
        _question = ComponentContainer.AddText(Keys.Question);
        ComponentContainer.AddClick(Keys.No, Close);
        ComponentContainer.AddClick(Keys.Yes, HandleYes);
    }

    void HandleYes()
    {
        // Closing comes first, so the action starts with the question already dismissed.
        Close();
        _yes?.Invoke();
    }
}
