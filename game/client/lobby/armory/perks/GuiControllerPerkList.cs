/*
 * Maintains perk icons by key, one element per item id and perk index. PerkAddOrUpdate creates or
 * refreshes them, PerkActualize prunes them, and clicks on any of them leave through the single
 * IntentShowInfo.
 */
namespace EngineCore.GuiSystem;

/// <summary>The perk icons of the armory or of the perks window, in the order of adding unless another is set.</summary>
public class GuiControllerPerkList : GuiControllerElemsContainer
{
    public const string ViewType = "ViewElemPerk";

    readonly Dictionary<string, GuiControllerPerkElem> _perks = [];

    /// <inheritdoc cref="GuiControllerPerkElem.IntentShowInfo"/>
    public GameEvent<GameEventPairArgs<string, int>> IntentShowInfo { get; } = new();

    /// <summary>
    /// The item id followed by the index: item "rifle" and index 2 give "rifle2".
    /// </summary>
    public static string GetKey(string itemId, int index) => $"{itemId}{index}";

    public void PerkAddOrUpdate(string itemId, int index, Sprite? icon)
    {
        var key = GetKey(itemId, index);
        // An element is created and subscribed only when its key is new; later calls just refresh
        // its info and icon.
        if (!_perks.TryGetValue(key, out var perk))
        {
            _perks[key] = perk = AddElem<GuiControllerPerkElem>(key, ViewType);
            SubscribeAggregator.Redispatch(perk.IntentShowInfo, IntentShowInfo);
        }
        perk.SetInfo(itemId, index);
        perk.SetIcon(icon);
    }

    /// <summary>Removes the perks that are not listed.</summary>
    public void PerkActualize(IEnumerable<string> keys)
    {
        // ToList takes a copy, because the loop removes from _perks while it runs.
        foreach (var key in _perks.Keys.Except(keys).ToList())
        {
            SubscribeAggregator.UnsubscribeEvent(_perks[key].IntentShowInfo, IntentShowInfo.Dispatch);
            _perks.Remove(key);
            RemoveElem(key);
        }
    }

    public void PerksClear() => PerkActualize([]);

    public void PerkSetSelect(string key)
    {
        // A key that is not in the list leaves no perk framed.
        foreach (var (other, perk) in _perks)
            perk.SetLockStatus(other == key);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _perks.Clear();
    }
}
