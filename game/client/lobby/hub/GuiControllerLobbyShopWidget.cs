/*
 * Drives the shop button through keyed components that the view uses too. CustomInit must run
 * before SetNotificationCount, since it creates both badge components.
 */
namespace Client;

/// <summary>The hub's shop button with its badge.</summary>
public class GuiControllerLobbyShopWidget : GuiControllerElem
{
    GuiControllerComponentText _badgeText = null!;
    GuiControllerComponentBool _hasBadge = null!;

    public static class Keys
    {
        public const string Button = "button";
        public const string BadgeText = "notificationText";
        public const string HasBadge = "notification";
    }

    public GameEvent<GameEventSimpleArg<string>> IntentShopOpen { get; } = new();

    public void SetNotificationCount(int count)
    {
        // A count of 3 shows the badge with "3"; 0 or less hides it, though the text is still set.
        _hasBadge.Value = count > 0;
        _badgeText.Text = $"{count}";
    }

    protected override void CustomInit()
    {
        ComponentContainer.AddClick(Keys.Button, () => IntentShopOpen.Dispatch(this, new("")));
        _badgeText = ComponentContainer.AddText(Keys.BadgeText);
        _hasBadge = ComponentContainer.AddFlag(Keys.HasBadge);
    }
}
