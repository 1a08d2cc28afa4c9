/*
 * Draws the shop toast and keeps it in step with its model. Register ties the screen to Build,
 * which creates the controls and stores them in the view's fields. CustomInit then binds those
 * fields to the model, so it relies on Build having run. Item widgets come and go with the events
 * of the model's list.
 */
using App.Network.TCP;
using Client;
using NotEngineApplication.Network.UDP;

namespace Game.Client;

public class GuiViewShopToast : GuiViewShooterBase<GuiModelShopToast>
{
    static readonly ViewDescription _itemTemplate = new("GUI/Shop/ToastItem");

    readonly List<GuiViewItemSimple> _elems = [];
    Button _buttonOk = null!;
    Button _buttonClose = null!;
    Label _titleText = null!;
    Label _descriptionText = null!;
    SceneObject _contentPivot = null!;

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewShopToast>(GUIMap.ViewShopToast, Build);
        library.AddTemplate(_itemTemplate.PathToTemplate, item => GuiViewItemWidget.Build<GuiViewItemSimple>(item));
    }

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.TitleText, text => _titleText.Text = text);
        SubscribeAggregator.Follow(ViewModel.DescriptionText, text => _descriptionText.Text = text);
        SubscribeAggregator.Raise(_buttonOk, ViewModel.ViewOkButtonClick);
        // Both buttons raise the same event, so a listener can't tell the cross from OK.
        SubscribeAggregator.Raise(_buttonClose, ViewModel.ViewOkButtonClick);
        // The view listens for added ranges and for clears, so content has to change through
        // AddRange and Clear to be sure of reaching the screen.
        SubscribeAggregator.ListenEvent(ViewModel.ContentElems.OnAddRange, (_, args) => _elems.AddRange(args.Value.Select(CreateItem)));
        SubscribeAggregator.ListenEvent(ViewModel.ContentElems.OnClear, (_, _) => RemoveItems());
    }

    protected override void CustomUninit() => _elems.Clear();

    static void Build(SceneObject screen, GuiViewShopToast view)
    {
        var window = screen.AddPanel().Sized(640, 0).At(Alignment.MiddleCenter);
        var head = window.AddRow(52);
        head.AddMark();
        view._titleText = head.AddText(TextStyle.Title).Growing();
        view._buttonClose = head.AddIconButton('✕', 52);
        view._descriptionText = window.AddText().Wrapping();
        view._contentPivot = window.AddRow(alignment: Alignment.MiddleCenter);
        view._buttonOk = window.AddAnswers().AddButton("key_ok");
    }

    GuiViewItemSimple CreateItem(GuiModelItemWidget item) =>
        CreateInnerView<GuiViewItemSimple, GuiModelItemWidget>(_itemTemplate, item, _contentPivot);

    void RemoveItems()
    {
        // The views go before the list is cleared, because the list holds the references that say
        // which ones to remove.
        _elems.ForEach(RemoveInnerView);
        _elems.Clear();
    }
}
