/*
 * Turns an item's definition and the player's progress into texts, bars and perk icons on the
 * armory screen. Show is the entry: it fills the parts common to all items, stops early for a
 * skin, and otherwise goes on to the attribute rows and the perks. Each attribute row is scaled
 * between the lowest and highest values among comparable items, so a bar's length has a meaning
 * only within one item type.
 */
namespace Game.Client;

/// <summary>Shows what the armory says about the selected item: rarity, name, level, attributes compared with another item, and perks.</summary>
public class ArmoryItemDetails(
    GuiControllerArmory screen,
    ManagerMetaV2 meta,
    IDefinitionHolder definitions,
    ManagerLocalization localization
)
{
    readonly DefinitionArmory _armory = (DefinitionArmory)definitions[DefinitionConst.definitionArmory];
    readonly List<DefinitionWeapon> _weapons = [.. definitions.GetDefinitions(typeof(DefinitionWeapon)).Cast<DefinitionWeapon>()];
    readonly DefinitionGuiViewSettings _viewSettings = (DefinitionGuiViewSettings)definitions[DefinitionConst.guiViewSettings];

    /// <summary>How full a bar is. It starts a margin beyond the worst value, so that none is empty.</summary>
    public static float GetBarValue(float min, float max, float margin, float current, bool invert)
    {
        // With min 10, max 50 and margin 5 the range is 45: a value of 10 fills 5/45, about 0.11,
        // and 50 fills 45/45. Inverted, 50 gives 0.11 and 10 gives the full bar. A range of 0, as
        // when all three are 0, would divide by zero, so the bar is full.
        var range = max - min + margin;
        return range == 0 ? 1 : (margin + (invert ? max - current : current - min)) / range;
    }

    /// <param name="baseId">The item to compare with; it may be the same one.</param>
    public void Show(DefinitionItem definition, string baseId)
    {
        var id = definition.DefinitionId;
        if (definition is IRareItem { Rarity: var rarity })
        {
            var style = _viewSettings.GetRareStyle(rarity);
            screen.ViewInfo.SetRare(
                style.backColor,
                style.backColor2,
                style.textColor,
                localization.GetTranslate(_viewSettings.GetRareKey(rarity))
            );
        }
        screen.ItemInfo.SetName(localization.GetTranslate(definition.nameKey));

        var isSkin = definition.itemType == TypeItem.Skin;
        screen.ViewInfo.SetSkinInfoVisible(isSkin);
        screen.ViewInfo.SetWeaponInfoVisible(!isSkin);
        // The weapon part was just hidden, so the level, power, stars, attributes and perks are
        // not filled for a skin.
        if (isSkin)
        {
            screen.ViewInfo.SetSkinDescription(localization.GetTranslate("skin_description_" + id));
            return;
        }

        var level = meta.GetLevel(id);
        screen.ItemInfo.SetLevel($"{localization.GetTranslate("key_level_short")} {level}");
        screen.SetPowerInfo(
            $"{meta.GetWeaponValue(AttributeInfo.Power, id, level)}",
            $"{localization.GetTranslate("key_max_short")} {meta.GetWeaponMaxValue(AttributeInfo.Power, id)}"
        );
        screen.ViewInfo.SetStars(meta.GetStars(id));
        ShowAttributes(definition, baseId, level);
        ShowPerks(id, level);
    }

    void ShowAttributes(DefinitionItem definition, string baseId, int level)
    {
        var id = definition.DefinitionId;
        // An item that the armory definition does not list gets no attributes, and the loop below
        // then sets no rows.
        var attributes = _armory.AttributesItems.Find(item => item.definitionId == id)?.info ?? [];
        // The next level is previewed for an owned item that has one. Otherwise it equals the
        // current level, so the green bar matches the selected value and the upgrade text stays
        // empty.
        var nextLevel = meta.TryGetInventoryItem(id, out _) && meta.IsLevelExist(id, level + 1) ? level + 1 : level;
        screen.ActualizeInfoElems(attributes.Select(attribute => $"{attribute}"));
        screen.SetInfoElemsOrder(_armory.AttributeOrder.Where(attributes.Contains).Select(attribute => $"{attribute}"));
        foreach (var attribute in attributes)
            ShowAttribute(
                attribute,
                definition.itemType,
                meta.GetWeaponValue(attribute, baseId, meta.GetLevel(baseId)),
                meta.GetWeaponValue(attribute, id, level),
                meta.GetWeaponValue(attribute, id, nextLevel)
            );
    }

    /// <param name="type">A bar compares guns with guns, and grenades with grenades.</param>
    void ShowAttribute(AttributeInfo attribute, TypeItem type, float compared, float selected, float next)
    {
        // These items are left out of the minimum and maximum: the ones marked as not comparable
        // in this attribute, and weapons of another type. Left in, they would stretch the scale.
        List<string> ignored =
        [
            .. _armory.NotCompare.Where(item => item.info.Contains(attribute)).Select(item => item.definitionId),
            .. _weapons.Where(weapon => weapon.itemType != type).Select(weapon => weapon.DefinitionId),
        ];
        var min = meta.GetWeaponMinValue(attribute, ignored);
        var max = meta.GetWeaponMaxValue(attribute, ignored);
        var isInverted = _armory.ViewInvertAttribute.Contains(attribute);
        // The comparison is evaluated before the inequality. For 30 against 20 it is true, so a
        // normal attribute is no worse, while an inverted one, where less is better, is worse.
        var isNoWorse = selected >= compared != isInverted;
        var change = new Vector2(Bar(compared), Bar(selected));

        var row = screen.InfoAddOrUpdate($"{attribute}");
        row.Set(localization.GetTranslate($"key_{attribute}"), compared, selected);
        // An item that is no worse gets the span from compared to selected in white and an empty
        // red bar. A worse one gets that span in red, and a white bar with both ends at the
        // selected value.
        row.SetWhiteBar(isNoWorse ? change : new(Bar(selected)));
        row.SetRedBar(isNoWorse ? Vector2.Zero : change);
        row.SetGreenBar(new(Bar(next)));
        // The plus is written by hand, while a negative difference brings its own sign: 20 to 23
        // gives "+3", 5 to 4 gives "-1".
        row.SetUpgrade(
            next > selected ? $"+{next - selected}"
            : next < selected ? $"{next - selected}"
            : ""
        );

        // The margin is a share of the minimum: with a minimum of 20 and a viewBarMin of 0.5 it
        // would be 10.
        float Bar(float value) => GetBarValue(min, max, min * _armory.viewBarMin, value, isInverted);
    }

    void ShowPerks(string id, int level)
    {
        screen.Perks.PerksClear();
        // A perk that opens at level 5 has its icon from level 5 on; below that its place is still
        // added, with a null icon.
        foreach (var (index, perk) in _armory.GetPerks(id).Index())
            screen.Perks.PerkAddOrUpdate(id, index, level >= perk.openLevel ? perk.icon?.Value : null);
    }
}
