using Core.EventSystem;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>The icon of one perk of a weapon.</summary>
public class GuiControllerPerkElem : GuiControllerElem
{
    GuiControllerComponentImage _icon = null!;
    GuiControllerComponentBool _isChosen = null!;
    string _weaponTarget = "";
    int _index;

    public static class Keys
    {
        public const string Icon = "image";
        public const string IsChosen = "value";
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

    public void SetSelected(bool isSelected) => _isChosen.Value = isSelected;

    protected override void CustomInit()
    {
        _icon = ComponentContainer.AddPicture(Keys.Icon);
        _isChosen = ComponentContainer.AddFlag(Keys.IsChosen);
        ComponentContainer.AddClick(Keys.Button, () => IntentShowInfo.Dispatch(this, new(_weaponTarget, _index)));
    }
}
