/*
 * Builds the window that compares two accounts and ties it to its model. Register hands Build to
 * the library under the dialog's key; Build creates the widgets and stores them in the view's
 * fields, and CustomInit then connects those fields to the model. Values flow from the model into
 * labels and item widgets, while button clicks are raised as events of the model. CustomInit reads
 * the fields, so Build has to run first.
 */
using Client;

namespace EngineCore.GuiSystem;

public class GuiViewProgressConflictDialog : GuiViewShooterBase<GuiModelProgressConflictDialog>
{
    Button _closeButton = null!;
    Button _doNothingButton = null!;
    Label _headText = null!;
    Label _descriptionText = null!;
    Choice _first = null!;
    Choice _second = null!;

    record Choice(Label Text, GuiViewItemWidget Soft, GuiViewItemWidget Hard, Button Select);

    public static void Register(Library library) =>
        library.AddScreen<GuiViewProgressConflictDialog>(GUIMap.ViewProgressConflictDialog, Build);

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(ViewModel.HeadLineText, (_, args) => _headText.Text = args.Value);
        SubscribeAggregator.ListenEvent(ViewModel.DescriptionText, (_, args) => _descriptionText.Text = args.Value);
        SubscribeAggregator.Raise(_closeButton, ViewModel.ViewCloseButtonClick);
        // Raises the same event as the close button, so the opener treats putting the choice off
        // and closing the window alike.
        SubscribeAggregator.Raise(_doNothingButton, ViewModel.ViewCloseButtonClick);
        Connect(_first, ViewModel.First);
        Connect(_second, ViewModel.Second);
    }

    static void Build(SceneObject screen, GuiViewProgressConflictDialog view)
    {
        var window = screen.AddWindow("key_conflict_title", 900, out view._closeButton);
        window.Get<ColumnLayout>()!.Spacing = HouseStyle.Gap;
        view._headText = window.GetBelow<Label>()!;
        view._descriptionText = window.AddText("key_conflict_message").Wrapping();
        var choices = window.AddAnswers().Sized(0, 324);
        // The order carries meaning: the first card loads the saved account and the second keeps
        // the current one, as First and Second do in the model. Swapping the captions would put
        // the wrong action under each account.
        view._first = AddChoice(choices, "key_conflict_saved", "key_conflict_load");
        view._second = AddChoice(choices, "key_conflict_current", "key_conflict_keep");
        view._doNothingButton = window.AddAnswers().Sized(0, 64).AddButton("key_conflict_later", ButtonKind.Quiet);
    }

    static Choice AddChoice(SceneObject choices, string title, string action)
    {
        var card = choices.AddColumn(12);
        card.Get<ColumnLayout>()!.Padding = new(20);
        card.Get<ColumnLayout>()!.FitsChildren = false;
        card.Paint(HouseStyle.Raised.Fade(0.6f));
        card.AddText(title, TextStyle.Small).Wrapping();

        // The text holds a name that a player chose: it reads colour tags only and cannot leave its place.
        var place = card.AddChild("Account").Sized(0, 76);
        place.Add<Mask>();
        var text = place.AddText().Filling();
        text.Rectangle.Stretch();
        text.Markup = Markup.Color;

        var money = card.AddRow(GuiViewTopPanel.ControlHeight, 12);
        // Arguments are evaluated from left to right, so the soft widget enters the row before the
        // hard one, and the button enters the card below the money row.
        return new(
            text,
            GuiViewItemWidget.AddTo<GuiViewItemWidget>(money),
            GuiViewItemWidget.AddTo<GuiViewItemWidget>(money),
            card.AddButton(action)
        );
    }

    void Connect(Choice view, GuiModelProgressChoice model)
    {
        SubscribeAggregator.Show(model.Text, view.Text);
        AddInnerView(view.Soft, model.Soft);
        AddInnerView(view.Hard, model.Hard);
        SubscribeAggregator.Raise(view.Select, model.ViewSelectButtonClick);
    }
}
