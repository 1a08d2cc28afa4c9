/*
 * Keeps the time of the next forced video in the host's preferences, owns the placement
 * controllers and sends watched videos to the master as a shared logic command. Initialize must
 * run first: it loads Config and hands this object to the controllers, which read the pause
 * lengths and move the time through it. Dispose detaches them again.
 */
using Client.Views;
using Core.Logging;
using EngineCore.Utils;
using Game.Core.Shared;

namespace Client;

public class LoggerAds : Logger<LoggerAds>;

public class AdvertisementApplicationLogic(Container container, IManagerSharedLogicClient sharedLogic, World world)
    : IAdvertisementApplicationLogic,
        IInitializable,
        IDisposable
{
    public const string TIME_NEED_SHOW_VIDEO = "timeNeedShowVideo";

    readonly List<IAdPlacementController> _placementControllers = [];

    public AdvertisementConfig Config { get; private set; } = null!;

    /// <summary>
    /// Stored as Unix seconds and parsed anew on each read. If the preference is missing or
    /// unreadable, the current time is stored and returned, so a forced video counts as due at
    /// once.
    /// </summary>
    public DateTime TimeNeedShowVideo
    {
        get
        {
            if (!long.TryParse(world.Host.Preferences.Get(TIME_NEED_SHOW_VIDEO, ""), out var seconds))
                seconds = Store(world.Clock.Utc);
            return DateTime.UnixEpoch.AddSeconds(seconds);
        }
        set => Store(value);
    }

    public static void Register(Library library) => library.AddSettings(nameof(AdvertisementConfig), _ => new AdvertisementConfig());

    public void Initialize()
    {
        // Loaded before the controllers receive this object, so that they find Config set.
        Config = world.Resources.Require<AdvertisementConfig>(nameof(AdvertisementConfig));
        _placementControllers.Add(container.Make<EnterLobbyForcedWatchVideo>());
        _placementControllers.Add(container.Make<VoluntaryVideoController>());
        _placementControllers.ForEach(controller => controller.Init(this));
    }

    public void Dispose()
    {
        _placementControllers.ForEach(controller => controller.Uninit());
        _placementControllers.Clear();
    }

    /// <summary>
    /// Matches the exact class: asking for a base type or an interface gives null, as does asking
    /// before Initialize or after Dispose.
    /// </summary>
    public T? GetPlacementController<T>()
        where T : class, IAdPlacementController => (T?)_placementControllers.Find(controller => controller.GetType() == typeof(T));

    public void SendToServerVideoWatched(uint matchId)
    {
        LoggerAds.LogInfo($"{nameof(AdvertisementApplicationLogic)}. {nameof(SendToServerVideoWatched)} match id: {matchId}");
        sharedLogic.ExecuteCommand<CmdClientMatchAdsReward>(new SharedArgsSimpleUint { value = matchId });
    }

    long Store(DateTime time)
    {
        var seconds = time.ToUnixTimestamp();
        world.Host.Preferences.Set(TIME_NEED_SHOW_VIDEO, $"{seconds}");
        return seconds;
    }
}
