/*
 * Keeps a toast's texts and items in an observable model, which the setters fill, and closes the
 * toast when the model's button event is raised.
 */
using Client;

namespace Game.Client;

public class GuiModelShopToast : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewOkButtonClick { get; } = new();
    public NotifierProperty<string> TitleText { get; } = new(value: "");
    public NotifierProperty<string> DescriptionText { get; } = new(value: "");
    public NotifierList<GuiModelItemWidget> ContentElems { get; } = [];
}

/// <summary>A message with a row of items, which either of its buttons closes.</summary>
public class GuiControllerShopToast : GuiControllerShooterBase<GuiModelShopToast>
{
    public void SetTitle(string text) => ViewModel.TitleText.Value = text;

    public void SetDescription(string text) => ViewModel.DescriptionText.Value = text;

    public void SetContent(List<GuiModelItemWidget> items)
    {
        // AddRange appends, so without this Clear a second call would show the earlier items as
        // well.
        ViewModel.ContentElems.Clear();
        ViewModel.ContentElems.AddRange(items);
    }

    protected override void CustomInit() => SubscribeAggregator.ListenEvent(ViewModel.ViewOkButtonClick, (_, _) => Close());
}
