using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>Asks before something is done that can't be undone.</summary>
static class QuestionDialog
{
    public static readonly ViewDescription View = new("GUI/Developer/Question");

    public static void Register(Library library) => library.AddScreen(View, screen =>
    {
        var window = screen.AddWindow("Are you sure?", 620, "no");
        window.AddText().Wrapping().Shows("question");
        var answers = window.AddAnswers();
        answers.AddButton("No", ButtonKind.Quiet).Raises("no");
        answers.AddButton("Yes").Raises("yes");
    });
}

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
        ComponentContainer.AddClick("yes", () =>
        {
            Close();
            _yes?.Invoke();
        });
    }
}
