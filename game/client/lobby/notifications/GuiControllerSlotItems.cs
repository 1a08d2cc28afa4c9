/*
 * Fills a grid with item slots and starts the animation that shows them. CustomInit creates both
 * components, so the other methods need it to have run. A view finds the components by the names
 * in Keys, which therefore have to match on both sides.
 */
using Game.Client;

namespace ApplicationSystems;

public class GuiControllerSlotItems : GuiControllerElem
{
    public const string SlotView = "Item";

    GuiControllerComponentDictionaryElems _grid = null!;
    GuiControllerComponentAnimation _show = null!;

    public static class Keys
    {
        public const string Grid = "itemsGrid";
        public const string ShowAnimate = "ShowAnimate";
    }

    /// <summary>Returns the existing slot for a known id.</summary>
    public GuiControllerItemElem AddSlot(string itemId) => _grid.AddOrUpdate<GuiControllerItemElem>(itemId, SlotView)!;

    public void ShowAnimation(AnimateArgs args) => _show.Model.OnEvent.Dispatch(this, args);

    public void Clear() => _grid.RemoveAll();

    protected override void CustomInit()
    {
        _grid = ComponentContainer.AddList(Keys.Grid, this);
        _show = ComponentContainer.AddAnimation(Keys.ShowAnimate);
    }
}
