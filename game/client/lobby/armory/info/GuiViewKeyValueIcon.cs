/*
 * Binds a key, a value and an icon to widgets that a row builder assigns beforehand; the key and
 * icon widgets may be null and are then left unbound.
 */
namespace Game.GuiSystem.UI;

/// <summary>A value with an optional key and icon.</summary>
public class GuiViewKeyValueIcon : GuiViewShooterBase<GuiModelKeyValueIcon>
{
    public Label? KeyText { get; set; }
    public Label ValueText { get; set; } = null!;
    public Image? Icon { get; set; }

    protected override void CustomInit()
    {
        if (KeyText is not null)
            SubscribeAggregator.Show(ViewModel.Key, KeyText);
        SubscribeAggregator.Show(ViewModel.Value, ValueText);
        if (Icon is not null)
            SubscribeAggregator.Follow(ViewModel.Icon, ShowIcon);
    }

    void ShowIcon(Sprite? sprite)
    {
        Icon!.Sprite = sprite;
        // Without a sprite the image is switched off, so no blank picture is drawn.
        Icon.IsEnabled = sprite is not null;
    }
}

public class GuiViewInfoField : GuiViewKeyValueIcon;
