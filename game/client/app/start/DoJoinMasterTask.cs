/*
 * Each step builds on those before it: the balancer supplies the address to connect to, the
 * version is checked before anything is loaded, and the player's data is loaded after the login.
 * Between the steps, small tasks report the progress to analytics under numbered names, so a
 * reordered step needs its name reconsidered.
 */
using EngineCore.TaskSystem;

namespace Client;

/// <summary>The start sequence: from nothing to a master session with the player's data loaded and a region chosen.</summary>
public class DoJoinMasterTask(
    Container container,
    ManagerFont fonts,
    ManagerClientSelectRegions regions,
    PlayerContexts contexts,
    IAnalyticsManager analytics
) : StepsTask
{
    protected override IEnumerable<BaseTask> GetSteps()
    {
        fonts.Prebake();
        yield return container.Make<DoGetAndSelectActualHost>();
        yield return Report("1_GetAndSelectActualHost");
        yield return container.Make<DoAcceptGDPR>();
        yield return Report("2_AcceptGDPR");
        yield return container.Make<DoNetClientConnect>();
        yield return Report("3_NetClientConnect");
        yield return container.Make<DoCheckGameVersion>();
        yield return container.Make<DoLoadAssetBundleManifestFromResources>();
        yield return Report("4_LoadAssetBundleManifest");
        yield return container.Make<DoPrepareFonts>();
        yield return Report("5_PrepareFonts");
        // Started here and awaited only in the last step, so the choice of a region can proceed
        // during the login and loading.
        regions.StartSelectRegion();
        // Requested by its base type, so that a subclass such as DoAndroidAuthenticationTask can
        // take its place.
        yield return container.Resolve<DoAuthenticationBaseTask>();
        yield return Report("6_Authentication");
        foreach (var (task, name) in contexts.GetLoadSteps())
        {
            yield return task;
            yield return Report(name);
        }
        yield return container.Make<DoWaitReadyRegions>();
        yield return Report("12_WaitReadyRegions");
    }

    DoSendAppEnterAnalyticsEvent Report(string step) => new(analytics, step);
}
