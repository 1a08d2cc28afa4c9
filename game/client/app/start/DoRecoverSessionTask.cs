using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Client;

/// <summary>One attempt to get back into a master session and to resend what was in flight.</summary>
sealed class DoRecoverSessionTask(
    GameEvent<GameEventArgs> onPlayerDataReplaced,
    Container container,
    PlayerContexts contexts,
    IBatchTransport batchTransport,
    IAnalyticsManager analytics
) : StepsTask
{
    protected override IEnumerable<BaseTask> GetSteps()
    {
        yield return container.Make<DoGetAndSelectActualHost>();
        yield return container.Make<DoNetClientConnect>();
        yield return Report("1_NetClientConnectDone");
        yield return container.Make<DoCheckGameVersion>();
        yield return Report("2_CheckGameVersionDone");
        yield return container.Resolve<DoAuthenticationBaseTask>();
        // Release the old commands now: in the next frame they could already answer a request of the new session.
        if (!contexts.AreOfCurrentSession)
            contexts.Release();
        yield return Report("3_AuthenticationDone");
        if (!contexts.AreOfCurrentSession)
        {
            foreach (var (task, _) in contexts.GetLoadSteps())
                yield return task;
            onPlayerDataReplaced.Dispatch(this, GameEventArgs.Empty);
        }
        batchTransport.SessionRecovery();
        yield return Report("4_SessionRecovery");
    }

    DoSendAppRecoveryAnalyticsEvent Report(string step) => new(analytics, step);
}
