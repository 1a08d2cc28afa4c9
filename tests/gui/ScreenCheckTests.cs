using App;
using Engine;
using EngineCore.GuiSystem;
using Game.DevTools;

namespace Tests.Gui;

public class ScreenCheckTests
{
    static readonly ViewDescription _view = new("GUI/Checked");

    [Fact]
    public void TheQuestionDialogHasAllItsKeys()
    {
        using var desk = Desk.WithContent(Language.Russian, QuestionDialog.Register);
        desk.OpenChecked<GuiControllerQuestion>(QuestionDialog.View, dialog => dialog.Ask("Really?", () => { }));
        Assert.True(desk.Stage.IsSeen("Да"));
    }

    [Theory]
    [InlineData("qestion", "key_yes", "Really?", "\"qestion\"")]
    [InlineData("question", "key_yess", "Really?", "\"key_yess\"")]
    [InlineData("question", "key_yes", "key_unknown", "\"key_unknown\"")]
    public void AMistypedKeyFailsTheCheck(string viewKey, string textKey, string text, string named)
    {
        using var desk = Desk.WithContent(addTemplates: library =>
            library.AddScreen(
                _view,
                screen =>
                {
                    screen.AddText().Shows(viewKey);
                    screen.AddText(textKey).Object.Active = false;
                }
            )
        );
        var failure = Assert.ThrowsAny<Exception>(() =>
            desk.OpenChecked<GuiControllerQuestion>(_view, dialog => dialog.Ask(text, () => { }))
        );
        Assert.Contains(named, failure.Message);
    }

    [Theory]
    [InlineData("<color=#FF0000>Ann", "Ann")]
    [InlineData("Ann\nBob", "Ann Bob")]
    [InlineData("<size=900%>A", "<size=900%>A")]
    [InlineData("abcdefghijklmnopqrst", "abcdefghijklmnopqrst")]
    [InlineData("abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnopqrst…")]
    public void ANicknameIsOneLineOfTwentyLettersWithColorTagsOnly(string nickname, string shown)
    {
        using var desk = Desk.WithContent();
        var label = desk.Stage.Root.Object.AddNickname(1000);
        label.Text = nickname;
        var plain = desk.Stage.Root.Object.AddText();
        plain.Markup = Markup.None;
        plain.Text = shown;
        Assert.Equal(plain.TextSize, label.TextSize);

        label.MaxWidth = 60;
        Assert.InRange(label.TextSize.X, 20, 60.01f);
    }
}
