namespace ApplicationSystems.DataModels;

/// <summary>An amount of a currency.</summary>
public class DefinitionPrice(string definitionId, int count)
{
    [DefinitionLink(typeof(DefinitionItem))]
    public string definitionId = definitionId;

    [System.ComponentModel.DataAnnotations.Range(0, int.MaxValue)]
    public int count = count;

    public DefinitionPrice()
        : this("", 0) { }
}

public class DefinitionRarity : DefinitionAsset;

/// <summary>The item that pays for the upgrades of another.</summary>
public class DefinitionShard : DefinitionItem
{
    [DefinitionLink(typeof(IUpgradableItem))]
    public string targetItem = "";
}

public class DefinitionNewbie : DefinitionAsset
{
    /// <summary>Matchmaking treats a player with fewer matches than this as a newbie.</summary>
    public int newbieLadderMatchCount;

    public int newbieMmr;
}

public class DefinitionInventoryItem(string itemId, int itemCount, int level) : InventoryItem(itemId, itemCount)
{
    public int level = level;

    public DefinitionInventoryItem()
        : this("", 0, 0) { }
}

/// <summary>What a new player starts with.</summary>
public class DefinitionPlayerState : DefinitionAsset, IListedDefinition
{
    /// <summary>Must be the version of the master's last migration step, or new accounts are migrated.</summary>
    public int currentVersion;

    public List<DefinitionInventoryItem> startItems = [];
    public List<PresetSlotItem> defaultPreset = [];

    /// <summary>A gun of a level that does not exist would keep its owner out of all matches.</summary>
    public IEnumerable<string> FindMissingEntries(IDefinitionHolder definitions) =>
        definitions.TryGetTypedDefinition<DefinitionGameMeta>(DefinitionConst.definitionGameMeta, out var meta)
            ? startItems
                .Where(item => definitions.TryGetTypedDefinition<IUpgradableItem>(item.itemId, out _))
                .Where(item => !meta.upgrades.Exists(row => row.definitionId == item.itemId && row.level == item.level))
                .Select(item => $"gives {item.itemId} at level {item.level}, which is missing in gameMeta.json, upgrades.")
            : [];

    public class PresetSlotItem
    {
        public TypeItem slotType;

        [DefinitionLink(typeof(DefinitionItem))]
        public string definitionId = "";
    }
}

public class DefinitionProject : DefinitionBase
{
    /// <summary>A client plays only with a master of the same version.</summary>
    public int projectVersion = 1;

    public int databaseVersion = 1;

    /// <summary>The link that the consent dialog opens.</summary>
    public string GDPR = "";

    public string GroupLink = "";
}

/// <summary>A board of reward tiles.</summary>
public class DefinitionTilesReward : DefinitionAsset
{
    public List<DefinitionTileReward> rewardsPool = [];
    public List<string> presetPools = [];

    /// <summary>The seconds that an event lasts.</summary>
    public int tileLiveTime;

    /// <summary>The number of rewards in an event.</summary>
    public int tilesCount;

    public int tilesSlots = 9;

    /// <summary>In seconds.</summary>
    public int eventCooldown;
}

public class DefinitionTileReward
{
    public string Id = "";
    public string presetId = "";

    [DefinitionId]
    public string itemId = "";

    public int count;

    /// <summary>Above 0 for a jackpot.</summary>
    public int rarity;

    /// <summary>Rewards are placed from the lowest order up, starting at 1.</summary>
    public int order;

    // The reward's weight on each tile.
    public int tile1;
    public int tile2;
    public int tile3;
    public int tile4;
    public int tile5;
    public int tile6;
    public int tile7;
    public int tile8;
    public int tile9;
}
