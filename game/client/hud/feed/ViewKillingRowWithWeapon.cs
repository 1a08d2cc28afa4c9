/*
 * Fills a feed row with both names and the weapon's icon. Rows that involve the player get their
 * own background, and the player's name its own colour; other names are coloured by their union.
 */
namespace EngineCore.GuiSystem;

/// <summary>Killer, weapon and victim.</summary>
public class ViewKillingRowWithWeapon : ViewKillingInfoRow
{
    [Inject]
    readonly IDefinitionHolder _definitions = null!;

    public Label LabelKiller { get; set; } = null!;
    public Label LabelDeadPlayer { get; set; } = null!;
    public Image SpriteWeapon { get; set; } = null!;
    public Image Background { get; set; } = null!;
    public Layout Layout { get; set; } = null!;

    public override void Init(GUIKillingInfo info)
    {
        base.Init(info);
        Background.Color = info.IsMeKiller || info.IsMeTarget ? Config.KillingRowBackgroundColorMe : Config.KillingRowBackgroundColorCommon;
        Show(LabelKiller, info.KillerPlayer, info.IsMeKiller);
        Show(LabelDeadPlayer, info.DeadPlayer, info.IsMeTarget);
        _definitions.TryGetTypedDefinition<DefinitionWeapon>(info.WeaponDefinitionID, out var weapon);
        // The general kill picture stands in when the definition isn't found or has no small icon.
        SpriteWeapon.Sprite = weapon?.SmallIcon?.Value ?? World.Resources.Load<Sprite>("pictures/hud/kills");
        // Comes last, because the new names and icon have to be in place before the row is laid
        // out.
        Layout.Apply();
    }

    void Show(Label label, GUIPlayerInfo player, bool isMe)
    {
        label.Color = isMe ? Config.KillingRowColorTextMe : Config.GetHudColor(player.Union);
        label.Text = player.Name;
    }
}
