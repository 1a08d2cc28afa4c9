/*
 * Drives one tile of the armory's list. CustomInit registers a component under each key, the
 * setters write to these components, and a view bound to the same key shows the value. The setters
 * therefore need CustomInit to have run. A click takes the other way and leaves through
 * IntentSelect.
 */
namespace EngineCore.GuiSystem;

public class GuiControllerArmoryItem : GuiControllerElem
{
    GuiControllerGradientComponent _gradient = null!;
    GuiControllerColorComponent _border = null!;
    GuiControllerIntComponent _stars = null!;
    GuiControllerComponentText _level = null!;
    GuiControllerComponentText _count = null!;
    GuiControllerComponentImage _icon = null!;
    GuiControllerComponentBool _isSelected = null!;
    GuiControllerComponentBool _isUsed = null!;
    GuiControllerComponentBool _canUpgrade = null!;
    GuiControllerComponentBool _isAvailable = null!;

    /// <summary>
    /// Some strings differ from their constants, such as "IsNotificate" for CanUpgrade. Views have
    /// to bind the exact string, so use the constants and don't retype the names.
    /// </summary>
    public static class Keys
    {
        public const string Gradient = "gradient";
        public const string Border = "colorBorder";
        public const string Stars = "stars";
        public const string Level = "levelText";
        public const string Count = "count";
        public const string Icon = "icon";
        public const string IsSelected = "IsSelected";
        public const string IsUsed = "IsUsed";
        public const string CanUpgrade = "IsNotificate";
        public const string IsAvailable = "IsAviable";
        public const string Button = "itemButton";
    }

    public GameEvent<GameEventArgs> IntentSelect { get; } = new();

    public void SetGradient(Color start, Color end)
    {
        _gradient.StartColor = start;
        _gradient.EndColor = end;
    }

    public void SetBorderColor(Color color) => _border.Value = color;

    public void SetIcon(Sprite? sprite) => _icon.Img = sprite;

    public void SetLevel(string text) => _level.Text = text;

    public void SetStars(int count) => _stars.Value = count;

    /// <summary>
    /// A count is hidden by an empty text and not by a flag. With enable, 3 shows as "3" and 0 as
    /// "0"; without it, both give "".
    /// </summary>
    public void SetCount(int count, bool enable) => _count.Text = enable ? $"{count}" : "";

    public void SetSelected(bool isSelected) => _isSelected.Value = isSelected;

    public void SetUsed(bool isUsed) => _isUsed.Value = isUsed;

    public void SetAvailable(bool isAvailable) => _isAvailable.Value = isAvailable;

    public void SetUpgradeFlag(bool canUpgrade) => _canUpgrade.Value = canUpgrade;

    protected override void CustomInit()
    {
        _gradient = ComponentContainer.RegisterComponent(Keys.Gradient, new GuiControllerGradientComponent());
        _border = ComponentContainer.AddColor(Keys.Border);
        _stars = ComponentContainer.RegisterComponent(Keys.Stars, new GuiControllerIntComponent());
        _level = ComponentContainer.AddText(Keys.Level);
        _count = ComponentContainer.AddText(Keys.Count);
        _icon = ComponentContainer.AddPicture(Keys.Icon);
        _isSelected = ComponentContainer.AddFlag(Keys.IsSelected);
        _isUsed = ComponentContainer.AddFlag(Keys.IsUsed);
        _canUpgrade = ComponentContainer.AddFlag(Keys.CanUpgrade);
        _isAvailable = ComponentContainer.AddFlag(Keys.IsAvailable);
        // The arguments are empty, so a listener that serves several tiles has to tell them apart
        // by the sender, which is this controller.
        ComponentContainer.AddClick(Keys.Button, () => IntentSelect.Dispatch(this, GameEventArgs.Empty));
    }
}
