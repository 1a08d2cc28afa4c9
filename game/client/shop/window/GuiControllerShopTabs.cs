/*
 * Keeps the shop's tabs in one keyed list and passes adding, removing and sorting on to it.
 * CustomInit creates the list, so it has to run before the other methods; the view binds to the
 * list through Key.
 */
namespace Game.Client;

public class GuiControllerShopTabs : GuiControllerElem, IGuiViewCreator
{
    public const string Key = "navigateTabs";
    public const string TabView = "tabElem";

    GuiControllerComponentDictionaryElems _tabs = null!;

    /// <summary>Every tab has the same view, whichever is asked for.</summary>
    public T? AddOrUpdate<T>(string key, string viewType)
        where T : GUIControllerBase<ModelsComponentContainer>, IElemContainerController, new() => _tabs.AddOrUpdate<T>(key, TabView);

    public void Remove(string key) => _tabs.Remove(key);

    public void Sort(IComparer<string> comparer) => _tabs.Sort(comparer);

    protected override void CustomInit() => _tabs = ComponentContainer.AddList(Key, this);
}
