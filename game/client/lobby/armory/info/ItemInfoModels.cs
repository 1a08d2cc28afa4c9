/*
 * Holds the state of the item page and of its key, value and icon rows. Controllers write the
 * properties and the views follow them, while the ViewOn events run the other way, from a button
 * to a listener. FieldType decides which template a row gets.
 */
using Client;

namespace Game.GuiSystem.UI;

public class GuiModelItemInfo : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewOnSelect { get; } = new();
    public GameEvent<GameEventArgs> ViewOnUpgrade { get; } = new();
    public NotifierProperty<Sprite?> TmpSprite { get; } = new();

    /// <summary>True if the player owns the item.</summary>
    public NotifierProperty<bool> IsOpened { get; } = new();
    public NotifierProperty<bool> UpgradeAvailable { get; } = new();
    public NotifierProperty<string> Title { get; } = new("", TypeDispatchEventMode.Always);
    public NotifierProperty<string> Level { get; } = new(value: "");
    public NotifierProperty<string> OpenRulesText { get; } = new(value: "");

    /// <summary>The view follows only clearing and adding a range.</summary>
    public NotifierList<GuiModelInfoField> InfoFields { get; } = [];
    public GuiModelTopPanel ModelTopPanel { get; } = new();
}

public enum TypeInfoField
{
    /// <summary>
    /// As the zero value it is also what GuiModelInfoField takes when no type is given.
    /// </summary>
    ParamInfo = 0,
    SimpleText = 1,
}

public class GuiModelKeyValueIcon(string key = "", string value = "", Sprite? icon = null) : GuiModelShooterBase
{
    public NotifierProperty<string> Key { get; } = new(value: key);
    public NotifierProperty<string> Value { get; } = new(value: value);
    public NotifierProperty<Sprite?> Icon { get; } = new(value: icon);
}

public class GuiModelInfoField(TypeInfoField fieldType = default, string key = "", string value = "", Sprite? icon = null)
    : GuiModelKeyValueIcon(key, value, icon)
{
    /// <summary>
    /// Has no setter, since the view reads it just once, when it picks the template for the row.
    /// </summary>
    public TypeInfoField FieldType => fieldType;
}

public class GuiModelListKeyValue : GuiModelShooterBase
{
    public NotifierList<GuiModelKeyValueIcon> List { get; } = [];
}
