/*
 * Lays out the yes-or-no window and registers it under View. It takes its names from
 * GuiControllerQuestion.Keys, so layout and controller can't disagree on them.
 */
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>Asks before something is done that can't be undone.</summary>
public static class QuestionDialog
{
    public static readonly ViewDescription View = new("GUI/Developer/Question");

    public static void Register(Library library) => library.AddScreen(View, Build);

    static void Build(SceneObject screen)
    {
        // The window's own close control raises "no", so dismissing the question counts as
        // declining.
        var window = screen.AddWindow("key_are_you_sure", 620, GuiControllerQuestion.Keys.No);
        window.AddText().Wrapping().Shows(GuiControllerQuestion.Keys.Question);
        var answers = window.AddAnswers();
        answers.AddButton("key_no", ButtonKind.Quiet).Raises(GuiControllerQuestion.Keys.No);
        answers.AddButton("key_yes").Raises(GuiControllerQuestion.Keys.Yes);
    }
}
