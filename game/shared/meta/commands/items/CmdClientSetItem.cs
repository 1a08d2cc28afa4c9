/*
 * Replaces an item's count once ItemCountCommand has accepted the id.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Sets an item's count, between 0 and its limit.</summary>
[CommandName(WireNames.CmdClientSetItem)]
public class CmdClientSetItem(IDefinitionHolder definitions) : ItemCountCommand(definitions)
{
    /// <summary>
    /// A maxCount of 0 or less means no limit: 70 is stored as 50 under a maxCount of 50, but as 70
    /// under 0.
    /// </summary>
    protected override void Change(IModelPlayerState context, DefinitionItemMeta meta, int value) =>
        CmdClientUtils.GetOrAddItem(context, meta.definitionId).count.Value = Math.Clamp(
            value,
            0,
            meta.maxCount > 0 ? meta.maxCount : int.MaxValue
        );
}
