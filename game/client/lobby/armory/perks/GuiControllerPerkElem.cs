namespace EngineCore.GuiSystem;

/// <summary>The icon of one perk of a weapon.</summary>
public class GuiControllerPerkElem : GuiControllerElem
{
    GuiControllerComponentImage _icon = null!;
    GuiControllerComponentBool _lockStatus = null!;
    GuiControllerComponentBool _isSelected = null!;
    string _weaponTarget = "";
    int _index;

    public static class Keys
    {
        public const string Icon = "image";
        public const string LockStatus = "value";
        public const string IsSelected = "value2";
        public const string Button = "button";
    }

    /// <summary>Carries the weapon's id and the perk's index.</summary>
    public GameEvent<GameEventPairArgs<string, int>> IntentShowInfo { get; } = new();

    public void SetInfo(string target, int index)
    {
        _weaponTarget = target;
        _index = index;
    }

    /// <summary>A perk without an icon is shown as locked.</summary>
    public void SetIcon(Sprite? sprite) => _icon.Img = sprite;

    /// <summary>Shows a frame around the icon. The perks window frames the perk that it describes.</summary>
    public void SetLockStatus(bool isLocked) => _lockStatus.Value = isLocked;

    /// <summary>Tints the icon's plate.</summary>
    public void SetSelected(bool isSelected) => _isSelected.Value = isSelected;

    protected override void CustomInit()
    {
        _icon = ComponentContainer.AddPicture(Keys.Icon);
        _lockStatus = ComponentContainer.AddFlag(Keys.LockStatus);
        _isSelected = ComponentContainer.AddFlag(Keys.IsSelected);
        ComponentContainer.AddClick(Keys.Button, () => IntentShowInfo.Dispatch(this, new(_weaponTarget, _index)));
    }
}
