/*
 * Build assembles plate, icon and count, then lets a subclass add pieces. Once initialised, the
 * view follows count and sprite, and a change in either redraws the whole widget through Show.
 */
namespace Client;

/// <summary>An item's icon and amount on a plate. Without an amount nothing is drawn.</summary>
public class GuiViewItemWidget : GuiViewShooterBase<GuiModelItemWidget>
{
    Image _imageBack = null!;
    Image _imageIcon = null!;
    Label _textCount = null!;

    /// <summary>
    /// Asked on each redraw. False keeps the plate, and the icon if there is a sprite, even without
    /// a count.
    /// </summary>
    protected virtual bool HidesWithoutCount => true;

    public static void Register(Library library) =>
        library.AddTemplate(GUIMap.ViewItemSmall.PathToTemplate, item => Build<GuiViewItemWidget>(item));

    public static TView AddTo<TView>(SceneObject under)
        where TView : GuiViewItemWidget, new() => Build<TView>(under.AddChild("Item"));

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.Count, _ => Show());
        SubscribeAggregator.Follow(ViewModel.Sprite, _ => Show());
    }

    /// <summary>
    /// Runs at the end of Build, when plate, icon and count already exist.
    /// </summary>
    protected virtual void AddPieces() { }

    public static TView Build<TView>(SceneObject item)
        where TView : GuiViewItemWidget, new()
    {
        var view = item.Add<TView>();
        view._imageBack = GuiViewTopPanel.MakePlate(item);
        view._imageIcon = item.AddPicture(44, 44);
        view._textCount = item.AddText(TextStyle.Heading);
        view._textCount.Size = 28;
        view.AddPieces();
        return view;
    }

    void Show()
    {
        // A count of "0" has length 1 and is therefore shown; only empty text can hide the widget.
        var isShown = ViewModel.Count.Value.Length > 0 || !HidesWithoutCount;
        _textCount.Text = ViewModel.Count.Value;
        _imageIcon.Sprite = ViewModel.Sprite.Value;
        // A null sprite disables the icon even while the plate is shown.
        _imageIcon.IsEnabled = isShown && _imageIcon.Sprite is not null;
        _imageBack.IsEnabled = isShown;
    }
}

/// <summary>An item widget that also shows its icon without an amount.</summary>
public class GuiViewItemSimple : GuiViewItemWidget
{
    protected override bool HidesWithoutCount => false;
}
