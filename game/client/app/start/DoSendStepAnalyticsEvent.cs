using EngineCore.TaskSystem;

namespace Client;

/// <summary>Reports that a step of the start or of a session recovery has been passed.</summary>
public class DoSendStepAnalyticsEvent(IAnalyticsManager analytics, string eventKey, string step) : BaseTask
{
    protected override IEnumerator Execute()
    {
        yield return null;
        analytics.Send(eventKey, ("step", step));
    }
}

public class DoSendAppEnterAnalyticsEvent(IAnalyticsManager analytics, string step)
    : DoSendStepAnalyticsEvent(analytics, Constants.Analytics.appEnter, step);

public class DoSendAppRecoveryAnalyticsEvent(IAnalyticsManager analytics, string step)
    : DoSendStepAnalyticsEvent(analytics, Constants.Analytics.appRecovery, step);
