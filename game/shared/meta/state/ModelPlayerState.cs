using System.Diagnostics.CodeAnalysis;
using Game.Match;
using Newtonsoft.Json;

namespace ApplicationSystems.DataModels;

/// <summary>
/// Everything a player keeps from match to match. Client and master each hold a copy, and only commands change it.
/// It is stored and sent as JSON under the names of its members, in their order.
/// </summary>
public class ModelPlayerState
{
    public const string DefaultNickName = "no name.";

    public int playerId;
    public int version;
    public readonly NotifierProperty<string?> nickName = new();

    /// <summary>Multiplies the chance of a rare item in the next box.</summary>
    public readonly NotifierProperty<float> lucky = new(10f);

    /// <summary>Multiplies the chance of a bonus skin in the next box.</summary>
    public readonly NotifierProperty<float> skinLucky = new(2f);

    [JsonConverter(typeof(NotifierListJsonConverter<ModelItem>))]
    public readonly NotifierList<ModelItem> inventory = [];

    [JsonConverter(typeof(NotifierListJsonConverter<ModelNotification>))]
    public readonly NotifierList<ModelNotification> notification = [];

    [JsonProperty("pressets"), JsonConverter(typeof(NotifierListJsonConverter<ModelPreset>))]
    public readonly NotifierList<ModelPreset> presets = [];

    [JsonConverter(typeof(NotifierListJsonConverter<ModelShopItem>))]
    public readonly NotifierList<ModelShopItem> shopItems = [];

    public ModelShopProcessors shopProcessors = new();

    /// <summary>The master's requests that wait for the player's next session.</summary>
    public List<BatchCommandArgs> requests = [];

    public ModelStatistic statistic = new();
    public ModelRateUs rateUs = new();
    public ModelEventTiles ModelEventTiles = new();
    public ModelAdsReward adsRewards = new();

    /// <summary>The last match's reward, until an advert has doubled it.</summary>
    [JsonIgnore]
    public SharedPlayerRewardArgs? lastBattleReward;

    /// <summary>The master's time minus the device's, in seconds.</summary>
    [JsonIgnore]
    public long serverDeltaTime;

    /// <summary>Raised after every update of <see cref="shopItems"/> from the master, also one that changes nothing.</summary>
    [JsonIgnore]
    public IGameEvent<GameEventArgs> OnShopActualize { get; } = new GameEvent<GameEventArgs>();

    /// <summary>The state of a new account.</summary>
    public static ModelPlayerState CreateNew(int playerId, IDefinitionHolder definitions)
    {
        var start = (DefinitionPlayerState)definitions[DefinitionConst.definitionPlayerState];
        var state = new ModelPlayerState { version = start.currentVersion }
            .FillId(playerId)
            .FillDefaultInventory(start.startItems);
        state.FillDefaultPreset((IDefinitionItemPreset)definitions[DefinitionConst.defaultPreset], start.defaultPreset);
        return state;
    }

    public ModelPlayerState FillId(int statePlayerId)
    {
        playerId = statePlayerId;
        nickName.Value = DefaultNickName;
        return this;
    }

    public ModelPlayerState FillDefaultInventory(IEnumerable<DefinitionInventoryItem> items)
    {
        foreach (var item in items)
            inventory.Add(new(item.itemId, item.itemCount, item.level));
        return this;
    }

    public void FillDefaultPreset(
        IDefinitionItemPreset definitionItemPreset,
        IEnumerable<DefinitionPlayerState.PresetSlotItem> defaultPreset
    )
    {
        var preset = definitionItemPreset.GetDefaultModel();
        foreach (var item in defaultPreset)
        {
            if (preset.slots.Find(slot => slot.type == item.slotType && string.IsNullOrEmpty(slot.content.Value)) is not { } free)
            {
                LoggerPlayerState.LogError($"Can't fill preset {preset.id}");
                continue;
            }
            free.content.Value = item.definitionId;
            if (free.type == TypeItem.Main)
                preset.lastWeapon.Value = item.definitionId;
        }
        LoggerPlayerState.LogDebug($"Fill default preset:{preset.id} for {playerId}");
        presets.Add(preset);
    }

    /// <summary>Fails if the inventory has no such item.</summary>
    public int GetSoftCurrency() => GetCurrency(DefinitionConst.soft);

    /// <inheritdoc cref="GetSoftCurrency"/>
    public int GetHardCurrency() => GetCurrency(DefinitionConst.hard);

    /// <summary>The level of an owned item, at least 1.</summary>
    public bool GetLevel(string definitionId, out int level, out string error)
    {
        var item = FindItem(definitionId);
        level = item is null ? 0 : Math.Max(1, item.level.Value);
        error = item is null ? $"Item: {definitionId} not exist in inventory!" : "";
        return item is not null;
    }

    public bool GetLevel(string definitionId, out int level) => GetLevel(definitionId, out level, out _);

    public bool TryGetCountItemsFromInventory(string id, out int count)
    {
        var item = FindItem(id);
        count = item?.count.Value ?? 0;
        return item is not null;
    }

    /// <summary>What the player takes into a battle.</summary>
    public bool TryGetWeapons([NotNullWhen(true)] out List<string>? weapons, out string error)
    {
        weapons = FindBattlePreset(out error)?.GetWeapons();
        return weapons is not null;
    }

    /// <summary>If it returns false, the skin is the default one.</summary>
    public bool TryGetSkin(out string skin, out string error)
    {
        var preset = FindBattlePreset(out error);
        skin = preset?.GetSkin() ?? ModelPreset.DefaultSkin;
        return preset is not null;
    }

    public ModelItem? FindItem(string id) => inventory.Find(item => item.definitionId == id);

    public ModelPreset? FindPreset(string id) => presets.Find(preset => preset.id == id);

    int GetCurrency(string id) => FindItem(id)?.count.Value ?? throw new KeyNotFoundException($"Not found: '{id}'");

    ModelPreset? FindBattlePreset(out string error)
    {
        var preset = FindPreset(DefinitionConst.defaultPreset);
        error = preset is null ? $"Not found preset in state. Preset id: {DefinitionConst.defaultPreset}" : "";
        return preset;
    }
}
