/*
 * Reads weapons, skin, levels and counts from a player state, once from stored JSON and once from
 * a nearly empty state, to pin down both the stored names and the answers for missing data.
 */
using Newtonsoft.Json;

namespace Tests.Meta;

public class PlayerStateTests
{
    /// <summary>
    /// The property names, including the spelling of pressets, are those of saved states, so
    /// renaming one in the model without keeping its JSON name fails here.
    /// </summary>
    const string Stored =
        """{"playerId":7,"nickName":"Ann","inventory":[{"count":3,"level":1,"definitionId":"gun"},{"count":1,"level":4,"definitionId":"knife"}],"pressets":["""
        + """{"id":"presset_0","slots":[{"id":0,"type":3,"content":"gun"},{"id":1,"type":3,"content":null},{"id":2,"type":2,"content":"defSkin2"},{"id":3,"type":5,"content":"knife"},{"id":6,"type":6,"content":"grenade"}],"lastWeapon":"gun"}]}""";

    [Fact]
    public void ABattleFindsInTheStoredStateWhatAPlayerBrings()
    {
        var state = JsonConvert.DeserializeObject<ModelPlayerState>(Stored)!;

        Assert.Equal("Ann", state.nickName.Value);
        Assert.True(state.TryGetWeapons(out var weapons, out _));
        // The empty slot 1 is skipped, and the knife in slot 3 does not count as a weapon.
        Assert.Equal(["gun", "grenade"], weapons);
        Assert.True(state.TryGetSkin(out var skin, out _));
        Assert.Equal("defSkin2", skin);
        Assert.True(state.GetLevel("knife", out var level) && level == 4);
        Assert.True(state.TryGetCountItemsFromInventory("gun", out var count) && count == 3);
    }

    [Fact]
    public void WhatIsMissingIsSaid()
    {
        ModelPlayerState state = new() { inventory = { new ModelItem("gun", 1) } };

        Assert.True(state.GetLevel("gun", out var level) && level == 1);
        Assert.False(state.GetLevel("hat", out _, out var error));
        Assert.Equal("Item: hat not exist in inventory!", error);
        Assert.False(state.TryGetWeapons(out _, out error));
        Assert.Equal("Not found preset in state. Preset id: presset_0", error);
        Assert.False(state.TryGetSkin(out var skin, out _));
        // The call reports failure but still hands out a usable default skin.
        Assert.Equal("defSkin1", skin);
    }
}
