/*
 * Creates the view of one shop item, has the shared builder fill it, and removes it on uninit.
 * Setup supplies the model, the parent view and the builder. A derived class then calls CreateView
 * in its own initialization before it touches View, which is null until then.
 */
namespace Game.Client;

/// <summary>The tile of one shop item.</summary>
public abstract class LogicControllerShopLeaf : LogicControllerShopElem
{
    GuiControllerShopGroup _viewCreator = null!;
    ShopItemBuilder _itemBuilder = null!;

    public GameEvent<GameEventSimpleArg<string>> IntentClick { get; } = new();
    public override string Id => Model.id;

    protected ModelShopItem Model { get; private set; } = null!;
    protected GuiControllerShopElem View { get; private set; } = null!;

    /// <summary>The builder that all tiles share, pointed at this one.</summary>
    protected ShopItemBuilder Builder => _itemBuilder.SetContent(Model, View);

    public void Setup(ModelShopItem model, GuiControllerShopGroup viewCreator, ShopItemBuilder itemBuilder)
    {
        Model = model;
        _viewCreator = viewCreator;
        _itemBuilder = itemBuilder;
    }

    public void UpdateNotificator() => Builder.UpdateNotificator(instantly: false);

    protected void CreateView(SimpleStyle? defaultStyle)
    {
        View = _viewCreator.AddOrUpdate<GuiControllerShopElem>(Id, GuiControllerShopGroup.TileView)!;
        // Builder is read anew for each step, because its getter points the shared builder at this
        // tile; a kept reference could meanwhile serve another.
        Builder.SetupElemShowcase();
        Builder.UpdateNotificator(instantly: true);
        Builder.SetupElemStyle(defaultStyle);
    }

    protected override void CustomUninit() => _viewCreator.Remove(Id);
}
