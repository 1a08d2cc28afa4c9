/*
 * Drives one slot of the row: the item tile, the type icon, the badge and the click. CustomInit
 * registers a component under each key that the slot's template binds, so the setters need an
 * initialised controller. A click on the slot leaves as IntentSlotSelect.
 */
using Game.Client;

namespace EngineCore.GuiSystem;

public class GuiControllerPresetSlot : GuiControllerElem
{
    GuiControllerComponentNotificator _notificator = null!;
    GuiControllerComponentImage _typeIcon = null!;
    GuiControllerComponentContextSelections _selections = null!;

    public static class Keys
    {
        public const string Content = "content";
        public const string Notification = "Notification";
        public const string TypeIcon = "typeIcon";
        public const string Button = "button";
        /// <summary>
        /// Also forms the suffix of the request id in SetId, so a change here changes the ids that
        /// requests must use.
        /// </summary>
        public const string Selection = UiConst.ComponentSelect;
    }

    public GameEvent<GameEventArgs> IntentSlotSelect { get; } = new();

    /// <summary>Holds the tile of the equipped item.</summary>
    public GuiControllerComponentDictionaryElems Content { get; private set; } = null!;

    /// <summary>Lets requests for the id with the suffix "_ContextSelection" select this slot.</summary>
    public void SetId(string id) => AddRequestRedirect($"{id}_{Keys.Selection}", _selections);

    /// <summary>
    /// For a null icon the template gives the image component its plus picture as SpriteNullValue.
    /// </summary>
    public void SetSlotIcon(Sprite? icon) => _typeIcon.Img = icon;

    public void SetNotification(bool enable, bool instantly)
    {
        _notificator.SetText("!");
        _notificator.SetEnable(enable, instantly);
    }

    protected override void CustomInit()
    {
        Content = ComponentContainer.AddList(Keys.Content, this);
        _notificator = ComponentContainer.RegisterComponent(Keys.Notification, new GuiControllerComponentNotificator());
        _typeIcon = ComponentContainer.AddPicture(Keys.TypeIcon);
        ComponentContainer.AddClick(Keys.Button, () => IntentSlotSelect.Dispatch(this, GameEventArgs.Empty));
        // SetId passes this component to the redirect, so it must exist before SetId is called.
        _selections = ComponentContainer.RegisterComponent(Keys.Selection, Container.Make<GuiControllerComponentContextSelections>());
    }
}
