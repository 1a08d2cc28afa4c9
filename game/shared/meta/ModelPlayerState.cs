/*
 * Holds what a player owns and has equipped, and answers lookups on it. The public methods go
 * through two private helpers: one scans the inventory by definition id, the other scans the
 * presets for a single fixed id. When the entry is missing they return false with a fallback
 * value, and mostly an error text, instead of throwing. Values and lists are notifiers, each with
 * its own JSON converter.
 */
using System.Diagnostics.CodeAnalysis;
using EngineCore.NotifierTypes;
using Newtonsoft.Json;

namespace ApplicationSystems.DataModels;

/// <summary>A player's persistent state. It is stored and sent as JSON under its member names.</summary>
public class ModelPlayerState
{
    /// <summary>
    /// Weapons and skin for a battle are read from this preset alone; other presets in the list
    /// don't affect them.
    /// </summary>
    const string BattlePreset = "presset_0";

    public int playerId;

    [JsonConverter(typeof(NotifierPropertyJsonConverter<string?>))]
    public readonly NotifierProperty<string?> nickName = new();

    [JsonConverter(typeof(NotifierListJsonConverter<ModelItem>))]
    public readonly NotifierList<ModelItem> inventory = [];

    /// <summary>
    /// The JSON name is spelled differently from the member. Changing it would leave the presets in
    /// stored states unread.
    /// </summary>
    [JsonProperty("pressets"), JsonConverter(typeof(NotifierListJsonConverter<ModelPreset>))]
    public readonly NotifierList<ModelPreset> presets = [];

    /// <summary>The level of an owned item, at least 1.</summary>
    public bool GetLevel(string definitionId, out int level, out string error)
    {
        var item = FindItem(definitionId);
        // An owned item stored with level 0, the constructor's default, is reported as level 1. A
        // result of 0 therefore means that the item isn't owned.
        level = item is null ? 0 : Math.Max(1, item.level.Value);
        error = item is null ? $"Item: {definitionId} not exist in inventory!" : "";
        return item is not null;
    }

    public bool GetLevel(string definitionId, out int level) => GetLevel(definitionId, out level, out _);

    public bool TryGetCountItemsFromInventory(string id, out int count)
    {
        var item = FindItem(id);
        count = item?.count.Value ?? 0;
        // True means that an entry exists, even if its count is 0, so a caller that needs a stock
        // has to look at the count too.
        return item is not null;
    }

    /// <summary>What the player takes into a battle.</summary>
    public bool TryGetWeapons([NotNullWhen(true)] out List<string>? weapons, out string error)
    {
        weapons = FindBattlePreset(out error)?.GetWeapons();
        return weapons is not null;
    }

    /// <summary>Gets the equipped skin. On failure the default skin is returned with the error.</summary>
    public bool TryGetSkin(out string skin, out string error)
    {
        var preset = FindBattlePreset(out error);
        skin = preset?.GetSkin() ?? ModelPreset.DefaultSkin;
        return preset is not null;
    }

    /// <summary>
    /// The first entry with the id wins, and null means there is none.
    /// </summary>
    ModelItem? FindItem(string id) => inventory.Find(item => item.definitionId == id);

    ModelPreset? FindBattlePreset(out string error)
    {
        var preset = presets.Find(preset => preset.id == BattlePreset);
        error = preset is null ? $"Not found preset in state. Preset id: {BattlePreset}" : "";
        return preset;
    }
}

/// <summary>Something the player owns. Currencies are items too.</summary>
public class ModelItem
{
    [JsonConverter(typeof(NotifierPropertyJsonConverter<int>))]
    public readonly NotifierProperty<int> count = new();

    [JsonConverter(typeof(NotifierPropertyJsonConverter<int>))]
    public readonly NotifierProperty<int> level = new();

    public string definitionId = "";

    /// <summary>
    /// Json.NET prefers this constructor to the one with parameters and fills in the members
    /// afterwards.
    /// </summary>
    public ModelItem() { }

    public ModelItem(string definitionId, int count, int level = 0)
    {
        this.definitionId = definitionId;
        this.count.Value = count;
        this.level.Value = level;
    }
}
