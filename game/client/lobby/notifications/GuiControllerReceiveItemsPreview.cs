/*
 * Keeps the previewed items in a list keyed by id, so that adding a known id updates its element,
 * and lets the caller sort them by a comparer of strings.
 */
namespace ApplicationSystems;

public class GuiControllerReceiveItemsPreview : GuiControllerElem
{
    public const string Key = "Items";

    GuiControllerComponentDictionaryElems _items = null!;

    public T ItemAddOrUpdate<T>(string id, string viewType)
        where T : GuiControllerElem, new() => _items.AddOrUpdate<T>(id, viewType)!;

    public void ItemsSort(IComparer<string> comparer) => _items.Sort(comparer);

    public void ItemsClear() => _items.RemoveAll();

    protected override void CustomInit() => _items = ComponentContainer.AddList(Key, this);
}
