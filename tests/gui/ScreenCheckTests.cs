/*
 * Opens the question dialog through OpenChecked, which throws when a key has no match, and
 * measures how nicknames are shown. The failing cases use a template with one mistake at a time
 * and expect the exception to quote it.
 */
namespace Tests.Gui;

public class ScreenCheckTests
{
    static readonly ViewDescription _view = new("GUI/Checked");

    [Fact]
    public void TheQuestionDialogHasAllItsKeys()
    {
        using var desk = Desk.WithContent(Language.Russian);
        desk.OpenChecked<GuiControllerCommonConfirmDialog>(GUIMap.ViewCommonConfirmDialog, dialog => dialog.TextMessage = "Really?");
        Assert.True(desk.Stage.IsSeen("Да"));
    }

    /// <summary>
    /// One mistake a row: the key of the view's value, the key of a fixed text, then a message that
    /// has no translation.
    /// </summary>
    [Theory]
    [InlineData("mesage", "key_yes", "Really?", "\"mesage\"")]
    [InlineData("message", "key_yess", "Really?", "\"key_yess\"")]
    [InlineData("message", "key_yes", "key_unknown", "\"key_unknown\"")]
    public void AMistypedKeyFailsTheCheck(string viewKey, string textKey, string text, string named)
    {
        using var desk = Desk.WithContent(addTemplates: library =>
            library.AddScreen(
                _view,
                screen =>
                {
                    screen.AddText().Shows(viewKey);
                    // The text is inactive, so the check has to cover hidden texts too.
                    screen.AddText(textKey).Object.Active = false;
                }
            )
        );
        var failure = Assert.ThrowsAny<Exception>(() =>
            desk.OpenChecked<GuiControllerCommonConfirmDialog>(_view, dialog => dialog.TextMessage = text)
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
        // Without markup the expected text is measured literally, so a size tag that the label
        // must not obey counts as letters.
        plain.Markup = Markup.None;
        plain.Text = shown;
        Assert.Equal(plain.TextSize, label.TextSize);

        // A limit set after the text must still shrink it; the lower bound shows that it hasn't
        // vanished.
        label.MaxWidth = 60;
        Assert.InRange(label.TextSize.X, 20, 60.01f);
    }
}
