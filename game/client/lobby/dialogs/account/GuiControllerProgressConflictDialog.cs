/*
 * Holds the state and click events of a dialog that compares two accounts, and the controller
 * through which its opener drives it. The opener fills in texts and money with the setters, which
 * write to the model's notifier properties for the view to show. Clicks travel the other way: the
 * view raises the model's events, and the controller hands out those same event objects as its
 * intents. Nothing here acts on a choice.
 */
using Client;

namespace EngineCore.GuiSystem;

public class GuiModelProgressConflictDialog : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewCloseButtonClick { get; } = new();
    public NotifierProperty<string> HeadLineText { get; } = new(value: "");
    public NotifierProperty<string> DescriptionText { get; } = new(value: "");

    /// <summary>The account that the sign-in belongs to.</summary>
    public GuiModelProgressChoice First { get; } = new();

    /// <summary>The account that is being played.</summary>
    public GuiModelProgressChoice Second { get; } = new();
}

/// <summary>
/// One side of the comparison. Both sides share this shape, so the view can build and connect them
/// with the same code.
/// </summary>
public class GuiModelProgressChoice
{
    public GameEvent<GameEventArgs> ViewSelectButtonClick { get; } = new();
    public NotifierProperty<string> Text { get; } = new(value: "");
    public GuiModelItemWidget Soft { get; } = new();
    public GuiModelItemWidget Hard { get; } = new();
}

/// <summary>Shows two accounts side by side for the player to choose one. Its opener closes it.</summary>
public class GuiControllerProgressConflictDialog : GuiControllerShooterBase<GuiModelProgressConflictDialog>
{
    public GameEvent<GameEventArgs> IntentCloseButtonClick => ViewModel.ViewCloseButtonClick;
    public GameEvent<GameEventArgs> IntentFirstSelectButtonClick => ViewModel.First.ViewSelectButtonClick;
    public GameEvent<GameEventArgs> IntentSecondSelectButtonClick => ViewModel.Second.ViewSelectButtonClick;

    public void SetFirstText(string text) => ViewModel.First.Text.Value = text;

    public void SetSecondText(string text) => ViewModel.Second.Text.Value = text;

    public void SetFirstMoney(Sprite? spriteSoft, int softCount, Sprite? spriteHard, int hardCount)
    {
        Fill(ViewModel.First.Soft, spriteSoft, softCount);
        Fill(ViewModel.First.Hard, spriteHard, hardCount);
    }

    public void SetSecondMoney(Sprite? spriteSoft, int softCount, Sprite? spriteHard, int hardCount)
    {
        Fill(ViewModel.Second.Soft, spriteSoft, softCount);
        Fill(ViewModel.Second.Hard, spriteHard, hardCount);
    }

    /// <summary>
    /// Writes the count as plain digits without grouping, so 12500 becomes "12500". A null sprite
    /// is passed on as it is.
    /// </summary>
    static void Fill(GuiModelItemWidget widget, Sprite? sprite, int count)
    {
        widget.Sprite.Value = sprite;
        widget.Count.Value = $"{count}";
    }
}
