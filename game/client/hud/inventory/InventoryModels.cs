namespace EngineCore.GuiSystem;

public class ModelComponentInventory : ModelComponentBase
{
    /// <summary>The guns. The id of a tab is its weapon's.</summary>
    public GUIModelTabsContainer MiddleItems { get; } = new();

    /// <summary>The grenades.</summary>
    public ModelComponentInventoryDropdown RightItems { get; set; } = null!;
}

public class ModelComponentInventoryDropdown : ModelComponentBase
{
    public GUIModelTabsContainer TabsModels { get; } = new();

    /// <summary>The slot that stays visible while the dropdown is closed.</summary>
    public NotifierProperty<GUIModelTab?> MainTab { get; } = new();
}
