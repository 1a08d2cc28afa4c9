/*
 * Holds the flags, texts and colors that the armory's page takes from the selected item's kind and
 * rarity. Each flag is set on its own and none follows from another, so the caller has to keep
 * them consistent. GuiControllerArmory registers further components in the same container, so a
 * new key here must not repeat one of its keys. Clicks on the lock message and the shard button
 * leave through two events.
 */
namespace EngineCore.GuiSystem;

/// <summary>The armory's frame around the selected item: its rarity, which sections are shown, and the lock message.</summary>
public class GuiControllerViewInfo : GuiControllerElem
{
    GuiControllerComponentBool _isSkin = null!;
    GuiControllerComponentBool _isWeapon = null!;
    GuiControllerComponentBool _hasProgress = null!;
    GuiControllerComponentBool _isLocked = null!;
    GuiControllerComponentText _lockText = null!;
    GuiControllerComponentText _description = null!;
    GuiControllerColorComponent _rareColor = null!;
    GuiControllerComponentText _rareText = null!;
    GuiControllerColorComponent _rareTextColor = null!;
    GuiControllerGradientComponent _rareGradient = null!;
    GuiControllerIntComponent _stars = null!;

    public static class Keys
    {
        public const string IsSkin = "SkinView";
        public const string IsWeapon = "WeaponView";
        public const string HasProgress = "ItemProgress";
        public const string IsLocked = "LockMessage";
        public const string LockText = "LockMessageText";
        public const string LockClick = "LockMessageClick";
        public const string Description = "value";
        public const string RareColor = "RareColor";
        public const string RareText = "RareText";
        public const string RareTextColor = "RareTextColor";
        public const string RareGradient = "RareGradient";
        public const string ProgressAnimation = "Armory_ProgressArea_Animation";
        public const string Stars = "stars";
        public const string ProgressButton = "Armory_ProgressArea_Button";
    }

    /// <summary>
    /// Created with the controller and not in CustomInit, so it can be subscribed to as soon as the
    /// controller exists.
    /// </summary>
    public GameEvent<GameEventArgs> OnLockMessageClick { get; } = new();
    public GameEvent<GameEventArgs> OnShardButtonClick { get; } = new();

    /// <summary>
    /// The first color serves twice, for the glow behind the soldier and for the start of the
    /// head's gradient. In ArmoryTemplate textColor tints the glow on the floor, while the rarity's
    /// text keeps a fixed color.
    /// </summary>
    public void SetRare(Color from, Color to, Color textColor, string text)
    {
        _rareColor.Value = from;
        _rareTextColor.Value = textColor;
        _rareText.Text = text;
        _rareGradient.StartColor = from;
        _rareGradient.EndColor = to;
    }

    /// <summary>
    /// Does not clear the skin's flag. The two sections share one place on the card, so switch one
    /// off when the other goes on.
    /// </summary>
    public void SetWeaponInfoVisible(bool isVisible) => _isWeapon.Value = isVisible;

    public void SetSkinInfoVisible(bool isVisible) => _isSkin.Value = isVisible;

    public void SetSkinDescription(string text) => _description.Text = text;

    /// <summary>
    /// The bar lies inside the weapon's section, so it is seen only while the weapon's flag is set
    /// too.
    /// </summary>
    public void SetBarVisible(bool isVisible) => _hasProgress.Value = isVisible;

    public void SetVisibleLockMessage(bool isVisible) => _isLocked.Value = isVisible;

    public void SetLockMessageText(string text) => _lockText.Text = text;

    /// <summary>
    /// The stars are hidden without the weapon's flag, whatever the count.
    /// </summary>
    public void SetStars(int count) => _stars.Value = count;

    protected override void CustomInit()
    {
        _isSkin = ComponentContainer.AddFlag(Keys.IsSkin);
        _isWeapon = ComponentContainer.AddFlag(Keys.IsWeapon);
        _hasProgress = ComponentContainer.AddFlag(Keys.HasProgress);
        _isLocked = ComponentContainer.AddFlag(Keys.IsLocked);
        _lockText = ComponentContainer.AddText(Keys.LockText);
        ComponentContainer.AddClick(Keys.LockClick, () => OnLockMessageClick.Dispatch(this, GameEventArgs.Empty));
        _description = ComponentContainer.AddText(Keys.Description);
        _rareColor = ComponentContainer.AddColor(Keys.RareColor);
        _rareText = ComponentContainer.AddText(Keys.RareText);
        _rareTextColor = ComponentContainer.AddColor(Keys.RareTextColor);
        _rareGradient = ComponentContainer.RegisterComponent(Keys.RareGradient, new GuiControllerGradientComponent());
        // No field keeps it, as no method here triggers it. The progress row's punch and its sound
        // are bound to this key, so it must stay registered.
        ComponentContainer.RegisterComponent(Keys.ProgressAnimation, new GuiControllerComponentClicked());
        _stars = ComponentContainer.RegisterComponent(Keys.Stars, new GuiControllerIntComponent());
        ComponentContainer.AddClick(Keys.ProgressButton, () => OnShardButtonClick.Dispatch(this, GameEventArgs.Empty));
    }
}
