/*
 * Binds one inventory item's model to the parts of a tile. Button clicks go to the model's event,
 * while icon, name, selection and status flow from the model to the parts. The parts are assigned
 * from outside and must be in place before CustomInit.
 */
using App.Network.TCP;
using NotEngineApplication.Network.UDP;

namespace Game.Client;

/// <summary>A tile with an icon, a name and one marker: that of the selection, or else that of its status.</summary>
public class GuiViewInventoryItemBase : GuiViewShooterBase<GuiModelInventoryItem>
{
    /// <summary>
    /// May be left null for a tile without a name; the name is then ignored.
    /// </summary>
    public Label? TextItemName { get; set; }
    public SceneObject WidgetSelected { get; set; } = null!;
    public Image ImageItem { get; set; } = null!;
    public Button ButtonSelect { get; set; } = null!;
    public IReadOnlyList<TypeItemStatusSettings> StatusSettings { get; set; } = [];

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(ButtonSelect, ViewModel.ViewOnItemClick);
        FollowIcon();
        SubscribeAggregator.Follow(ViewModel.Name, name => TextItemName?.Text = name);
        // Both subscriptions lead to ShowMarkers because each marker depends on selection and
        // status together.
        SubscribeAggregator.Follow(ViewModel.IsSelect, _ => ShowMarkers());
        SubscribeAggregator.Follow(ViewModel.Status, _ => ShowMarkers());
    }

    /// <summary>
    /// Kept apart from CustomInit so that a subclass can show the icon without needing the other
    /// parts.
    /// </summary>
    protected void FollowIcon() =>
        SubscribeAggregator.Follow(
            ViewModel.Icon,
            icon =>
            {
                ImageItem.Sprite = icon;
                ImageItem.IsEnabled = icon is not null;
            }
        );

    /// <summary>
    /// A locked tile shows the Locked target; once selected, it shows WidgetSelected and each
    /// status target is switched off.
    /// </summary>
    void ShowMarkers()
    {
        WidgetSelected.Active = ViewModel.IsSelect.Value;
        foreach (var (status, target) in StatusSettings)
            target.Active = !ViewModel.IsSelect.Value && status == ViewModel.Status.Value;
    }
}
