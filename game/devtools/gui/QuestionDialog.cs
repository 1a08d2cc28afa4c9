using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>Asks before something is done that can't be undone.</summary>
static class QuestionDialog
{
    public static readonly ViewDescription View = new("GUI/Developer/Question");

    public static void Register(Library library) =>
        library.AddScreen(
            View,
            screen =>
            {
                var window = screen.AddWindow("Are you sure?", 620, "no");
                window.AddText().Wrapping().Shows("question");
                var answers = window.AddAnswers();
                answers.AddButton("No", ButtonKind.Quiet).Raises("no");
                answers.AddButton("Yes").Raises("yes");
            }
        );
}
