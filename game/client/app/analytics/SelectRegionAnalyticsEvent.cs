/*
 * Collects the player's preferred regions and the measured pings, rounded in steps of 10, as
 * fields of one event.
 */
using Game.Utilities;

namespace Client;

public class SelectRegionAnalyticsEvent(IAnalyticsManager analytics) : AnalyticsEvent(analytics)
{
    const string Preferred = Constants.Analytics.EventKeys.PREFERRED_REGIONS;
    const int PingStep = 10;

    public override string EventKey => Constants.Analytics.SELECT_REGION;

    /// <summary>
    /// Field names contain the region, so setting a new list does not overwrite the entry of a
    /// region that has dropped out.
    /// </summary>
    public void ClearEvent() => DataContainer.Clear();

    public void SetPreferredRegions(IReadOnlyList<Regions> preferredRegions)
    {
        DataContainer[$"{Preferred}_count"] = preferredRegions.Count;
        foreach (var region in preferredRegions)
            DataContainer[$"{Preferred}_id_{region}"] = 0;
    }

    public void SetRegionPing(Regions region, int ping) =>
        DataContainer[$"{Constants.Analytics.EventKeys.REGION_PING_FORMAT}_{region}"] = Utils.ClampBySize(ping, PingStep);
}
