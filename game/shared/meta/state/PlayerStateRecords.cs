using Newtonsoft.Json;

namespace ApplicationSystems.DataModels;

public enum NotificationType
{
    ArmoryNewItemAvailable = 0,
    OpenChest = 1,
    PurchaseItem = 2,
    ExchangeItem = 3,
    AddItems = 4,
    ShopNotifyTabs = 5,
    OfferPopup = 6,
    NewItem = 7,
}

/// <summary>Something that the lobby still has to tell the player.</summary>
public class ModelNotification(NotificationType type, string targetData)
{
    public ushort notificationType = (ushort)type;

    /// <summary>The id of an item or shop item; for <see cref="NotificationType.AddItems"/> a <see cref="SharedArgsItemList"/> as JSON.</summary>
    public string notificationTargetData = targetData;

    public ModelNotification()
        : this(default, "") { }

    [JsonIgnore]
    public NotificationType NotificationType => (NotificationType)notificationType;
}

/// <summary>What the master's shop calculator remembers of a player. No command changes it, so the client's copy may be out of date.</summary>
public class ModelShopProcessors
{
    public SimpleOffer simpleOffer = new();
    public InstantOffer instantOffer = new();
    public CrazyOffer crazyOffer = new();

    public class SimpleOffer
    {
        public long lastCalculateTime;
    }

    public class InstantOffer
    {
        public List<string> doneOffers = [];
    }

    public class CrazyOffer
    {
        public long pauseEndTime;
    }
}

public class ModelStatistic
{
    /// <summary>The Unix time of the last visit that counted as a day.</summary>
    public long lastVisit;

    public int daysInGame;
    public bool isAnyDonate;
    public int matchCount;
    public int openBoxCount;
    public int mmr;
}

public class ModelRateUs : SharedArgsMessage
{
    public bool isRateDone;

    public override void Deserialize(SNetworkReader reader) => isRateDone = reader.ReadBoolean();

    public override void Serialize(SNetworkWriter writer) => writer.Write(isRateDone);
}

/// <summary>The player's progress in the timed tile event. Times are Unix seconds.</summary>
public class ModelEventTiles
{
    public readonly NotifierProperty<bool> eventIsActive = new();

    public long endTileTime;

    /// <summary>Reward ids in the order of the tiles; null until the first event.</summary>
    public List<string>? rewardsPool;

    public int rewardIndex;
    public int eventCounter;
    public long eventEndCooldownTime;
}

public class ModelAdsReward
{
    /// <summary>The Unix time after which the shop rewards the next advert.</summary>
    public long nextRewardedTime;
}
