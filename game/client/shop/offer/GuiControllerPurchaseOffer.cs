/*
 * Drives the offer widget by writing to components that are registered under string keys in the
 * model's container. The view binds its parts to the same keys, so neither side refers to the
 * other. Offer items take another path: they go into the model's inventory list, which the
 * carousel view listens to. Clicks come back through the container and leave as events for the
 * owner to handle.
 */
namespace Game.Client;

/// <summary>The hub's widget that advertises one offer.</summary>
public class GuiControllerPurchaseOffer : GuiControllerShooterBase<GuiModelPurchaseOffer>
{
    /// <summary>
    /// The component fields are filled in CustomInit, so the setters below must not be called
    /// before it.
    /// </summary>
    GuiControllerComponentBool _enabled = null!;
    GuiControllerComponentText _price = null!;
    GuiControllerComponentText _profit = null!;
    GuiControllerComponentText _name = null!;
    GuiControllerDateComponent _end = null!;

    /// <summary>
    /// GuiViewPurchaseOffer builds its parts with these constants. A key changed on one side alone
    /// would break the binding.
    /// </summary>
    public static class Keys
    {
        public const string Enabled = "viewEnabled";
        public const string Price = "price";
        public const string Profit = "profit";
        public const string Name = "offerName";
        public const string Button = "button";
        public const string Close = "buttonClose";
        public const string TimeLeft = "timeLeft";
    }

    public GameEvent<GameEventArgs> OnClickPurchase { get; } = new();

    public void ChangeEnabled(bool isEnabled) => _enabled.Value = isEnabled;

    /// <summary>
    /// The key is translated here, so the component receives finished text rather than the key.
    /// </summary>
    public void SetOfferName(string key) => _name.Text = Container.Resolve<ManagerLocalization>().GetTranslate(key);

    public void SetOfferEndData(DateTime endTime) => _end.Value = endTime;

    /// <summary>
    /// Writes the bare number: 30 becomes "30", with no percent sign.
    /// </summary>
    public void SetProfit(int percent) => _profit.Text = $"{percent}";

    public void SetPurchasePrice(string text) => _price.Text = text;

    /// <summary>
    /// Throws when the definition has no look. A look without a sprite is accepted: the icon is
    /// then null and the tile hides its image.
    /// </summary>
    public void AddItem(string definitionId)
    {
        var look =
            Container.Resolve<IDefinitionHolder>().FindLook(definitionId)
            ?? throw new NotImplementedException($"{GetType().Name}. Not implemented exception. Definition id: {definitionId}");
        ViewModel.Items.Inventory.Add(new() { DefinitionId = definitionId, Icon = { Value = look.uiSprite?.Value } });
    }

    /// <summary>
    /// Clearing the list also makes the carousel drop its tiles and return to its start.
    /// </summary>
    public void RemoveAllItems() => ViewModel.Items.Inventory.Clear();

    protected override void CustomInit()
    {
        var components = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(ViewModel.ComponentContainer);
        _enabled = components.AddFlag(Keys.Enabled);
        _price = components.AddText(Keys.Price);
        _profit = components.AddText(Keys.Profit);
        _name = components.AddText(Keys.Name);
        components.AddClick(Keys.Button, () => OnClickPurchase.Dispatch(this, GameEventArgs.Empty));
        components.AddClick(Keys.Close, () => OnCloseClick.Dispatch(this, GameEventArgs.Empty));
        _end = components.AddMoment(Keys.TimeLeft);
    }
}
