using System.Text;

namespace Game.Client;

/// <summary>Tells the player what a box can give and how likely that is.</summary>
public class LogicControllerShopInfoScreen(
    GUIManager guiManager,
    IDefinitionHolder definitions,
    ManagerLocalization localization,
    ChestsDropCalculator calculator,
    IModelPlayerState player
) : LogicControllerBase
{
    readonly OwnedDialog<GuiControllerBoxInfo> _dialog = new();

    public void Open(string boxId)
    {
        var rolls = definitions.RequireComponent<ChestShardfallRandom>(boxId).boxCount;
        var opening = localization.GetTranslate("key_box_OpenDescription", rolls).Trim();
        var description = $"{opening}<br>{DescribeChances()}<br>{localization.GetTranslate("key_box_lucky")}";

        var dialog = _dialog.Open(guiManager, GUIMap.ViewBoxInfo, ShowDialogOptions.DefaultDialogOption);
        _dialog.Subscriptions.ListenEvent(dialog.IntentToBack, (_, _) => _dialog.Close());
        if (definitions.TryGetDataTypedComponent<ItemPreview>(boxId, out var look))
            dialog.SetInfo(localization.GetTranslate(look.nameKey), description, look.uiSprite?.Value);
    }

    protected override void CustomUninit() => _dialog.Close();

    string DescribeChances()
    {
        var text = new StringBuilder();
        foreach (var row in ((DefinitionChest)definitions[DefinitionConst.definitionChest]).permanentItems)
        {
            var isGiven = row.definitionId != DefinitionConst.shard || calculator.CanUseShards(player.PlayerState);
            text.Append($"{Describe(definitions.FindLook(row.definitionId)?.nameKey, isGiven ? row.chance * 100 : 0)} ");
        }
        text.Append("<br>");
        foreach (var (rarity, percent) in calculator.GetChestItemChance(player.PlayerState))
        {
            var color = ItemLook.ToHex(definitions.GetViewSettings().GetRareStyle(rarity).textColor);
            text.Append($"<color=#{color}> {Describe($"key_rare_{rarity}", percent)}<br>");
        }
        return $"{text}<color=#FFFFFF>{Describe("key_rare_bonus_skin", calculator.GetChestSkinsSumChance(player.PlayerState) * 100)} <br>";
    }

    /// <summary>Two decimals at most keep the rounding errors of single precision off the screen.</summary>
    string Describe(string? nameKey, float percent) =>
        string.Create(localization.Numbers, $"{localization.GetTranslate(nameKey)}: {percent:0.##}%");
}
