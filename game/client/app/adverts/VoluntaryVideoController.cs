namespace Client;

/// <summary>A video that the player chose to watch postpones the next forced one.</summary>
public class VoluntaryVideoController(World world) : IAdPlacementController
{
    IAdvertisementApplicationLogic? _logic;

    public void Init(IAdvertisementApplicationLogic logic) => _logic = logic;

    public void Uninit() => _logic = null;

    public void RestartForcedVideoKarma() =>
        _logic?.TimeNeedShowVideo = world.Clock.Utc.AddMinutes(_logic.Config.MinutesWithoutVoluntaryVideo);
}
