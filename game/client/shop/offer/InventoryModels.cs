/*
 * Holds the state that inventory tiles and the offer widget display. Controllers write to these
 * models and views follow the notifying properties and lists, so a change reaches the screen
 * without a direct call. GuiModelPurchaseOffer joins an item list with a container of keyed
 * components.
 */
using Client;

namespace Game.Client;

/// <summary>
/// Available is zero and therefore the enum's default value.
/// </summary>
public enum TypeItemStatus
{
    Available = 0,
    Locked = 1,
    NotPurchased = 2,
}

/// <summary>The object that a tile shows for a status.</summary>
public record TypeItemStatusSettings(TypeItemStatus Status, SceneObject Target);

public class GuiModelInventory : GuiModelShooterBase
{
    /// <summary>
    /// Change the list through its own methods: GuiViewInventory builds and drops tiles on its add
    /// and clear events.
    /// </summary>
    public NotifierList<GuiModelInventoryItem> Inventory { get; } = [];
}

public class GuiModelInventoryItem : GuiModelShooterBase
{
    /// <summary>
    /// Fixed at creation, because the carousel picks a tile's template from it just once, when the
    /// tile is made.
    /// </summary>
    public string? DefinitionId { get; init; }
    public ViewDescription? ViewDescription { get; init; }
    /// <summary>
    /// Null means no picture; the tile then disables its image.
    /// </summary>
    public NotifierProperty<Sprite?> Icon { get; } = new();
    public NotifierProperty<bool> IsNew { get; } = new();
    public NotifierProperty<bool> IsSelect { get; } = new();
    public NotifierProperty<bool> IsActive { get; } = new();
    public NotifierProperty<bool> IsNotified { get; } = new();
    public NotifierProperty<string> Name { get; } = new(value: "");
    public NotifierProperty<string> Power { get; } = new(value: "");
    public NotifierProperty<string> LockLevel { get; } = new(value: "");
    public NotifierProperty<bool> ShowPrice { get; } = new();
    public GuiModelItemWidget Price { get; } = new();
    public NotifierProperty<TypeItemStatus> Status { get; } = new();
    public NotifierProperty<bool> IsContextSelected { get; } = new();
    /// <summary>
    /// Raised by the tile's select button, so a listener needs the model and not the view.
    /// </summary>
    public GameEvent<GameEventArgs> ViewOnItemClick { get; } = new();
}

public class GuiModelPurchaseOffer : GuiModelShooterBase
{
    /// <summary>
    /// The controller registers components here and the view reads the same container, which is how
    /// their keys meet.
    /// </summary>
    public ModelsComponentContainer ComponentContainer { get; } = new();
    public GuiModelInventory Items { get; } = new();
}
