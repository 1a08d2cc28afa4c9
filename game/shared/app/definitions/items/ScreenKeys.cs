/*
 * Holds string keys as compile-time constants, grouped by where they are used. The compiler copies
 * each value into the code that uses it, so after a change every dependent assembly must be
 * rebuilt.
 */
namespace Game.Definitions;

public static class ConstNamesMainScreen
{
    public const string btnChestLock = "Main_Buttons_Chest_Lock";
}

public static class ConstToast
{
    public const string animation = "Toast_Animation";
    public const string text = "Toast_Text";
}

public static class UiConst
{
    /// <summary>
    /// The value differs from the constant's name, and the next key extends it with "_MainText".
    /// </summary>
    public const string ComponentSelect = "ContextSelection";
    public const string ContextSelectionText = "ContextSelection_MainText";
    public const string MainButtonToBattle = "Main_Button_ToBattle";
    public const string MainSlotFirst = "Main_Slot_First";
    public const string MainSlotSecond = "Main_Slot_Second";
    public const string MainSlotThird = "Main_Slot_Third";
    public const string ArmoryButtonUpgrade = "Armory_Button_Upgrade";
    public const string ArmoryButtonEquip = "Armory_Button_Equip";

    public static class Lists
    {
        public const string Shop = "Shop_Main";
    }
}
