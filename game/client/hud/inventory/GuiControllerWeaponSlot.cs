/*
 * Feeds one weapon's data into named components, which the slot template binds to by the same
 * keys. SetWeapon fills in the fixed parts once and subscribes to the ammunition, so the text
 * keeps up with the model. The grenade slot builds on this class by overriding the text, the setup
 * and the tap.
 */
namespace EngineCore.GuiSystem;

/// <summary>One weapon of the strip: its picture, rarity, level and ammunition.</summary>
public class GuiControllerWeaponSlot : GuiControllerDefaultTab
{
    /// <summary>
    /// The template and the controllers meet through these names, so a binding has to use the same
    /// constant as the component it shows.
    /// </summary>
    public static class Keys
    {
        public const string WeaponImage = "weaponImage";
        public const string Ammo = "ammo";
        public const string Gradient = "gradient";
        public const string ColorBorder = "colorBorder";
        public const string Level = "level";
        public const string Number = "number";
        public const string NotAmmoClick = "notAmmoClick";
        public const string AmmoCount = "ammoCount";
        public const string CooldownText = "cooldownText";
        public const string CooldownActive = "cooldownActive";
        public const string CooldownFill = "cooldownFill";
    }

    protected ModelWeapon Weapon { get; private set; } = null!;

    /// <summary>
    /// Loaded bullets, then those in the holder, as in "30 / 90". An override may read Weapon,
    /// which is null until SetWeapon has run.
    /// </summary>
    protected virtual string AmmoText => $"{Weapon.Bullets.Value} / {Weapon.BulletsInHolder.Value}";

    public virtual void SetWeapon(ModelWeapon weapon, DefinitionWeapon definition, DefinitionGuiViewSettings viewSettings)
    {
        Weapon = weapon;
        ComponentContainer.AddPicture(Keys.WeaponImage, definition.uiSmallSprite?.Value);
        ComponentContainer.AddText(Keys.Level, $"{weapon.Level.Value}");
        var ammo = ComponentContainer.AddText(Keys.Ammo);
        SubscribeAggregator.Follow(weapon.Bullets, _ => ammo.Text = AmmoText);
        // The text joins two counts, so a change of either one has to rebuild it.
        SubscribeAggregator.ListenEvent(weapon.BulletsInHolder, (_, _) => ammo.Text = AmmoText);

        var style = viewSettings.GetRareStyle(definition.rarity);
        var gradient = ComponentContainer.RegisterComponent(Keys.Gradient, new GuiControllerGradientComponent());
        gradient.StartColor = style.backColor;
        gradient.EndColor = style.backColor2;
        ComponentContainer.AddColor(Keys.ColorBorder).Value = style.borderColor;
    }

    /// <summary>Shows the number key that chooses the slot.</summary>
    public void SetNumber(int number) => ComponentContainer.AddText(Keys.Number, $"{number}");

    /// <summary>Does what a tap on the slot does.</summary>
    public virtual void Tap() => OnClick.Dispatch(this, new TabEventArgs(TabModel));
}
