/*
 * Polls a fixed list of checkers from one coroutine and passes each finding to the chat bot under
 * the checker's type name. The checkers are initialized before the coroutine is registered, and
 * disposed on shutdown.
 */
namespace MasterServer;

/// <summary>Runs the checkers every few seconds and sends their findings to the operators.</summary>
public sealed class LogicControllerReportMaster(Container container, ModelMasterServer master, ChatBot chatBot, IErrorHandler errorHandler)
    : LogicControllerBase
{
    const double CheckSeconds = 3;

    readonly List<IReportChecker> _checkers = [container.Make<ReportPlayerOverWaitTime>(), container.Make<ReportNoFreePeers>()];

    protected override void CustomInit()
    {
        _checkers.ForEach(checker => checker.Initialize());
        ProcessAggregator!.RegisterIEnumerateProcessor(CheckProcess());
    }

    protected override void CustomUninit() => _checkers.ForEach(checker => checker.Dispose());

    IEnumerator CheckProcess()
    {
        while (true)
        {
            // Waiting first delays the first check by three seconds after the start.
            yield return new CoroutineSystemWaitForSeconds(CheckSeconds);
            _checkers.ForEach(Check);
        }
    }

    void Check(IReportChecker checker)
    {
        // Caught per checker, because an exception that got out would skip the checkers after this
        // one and break the endless loop in CheckProcess.
        try
        {
            if (checker.CheckReport(out var message))
                chatBot.Report(
                    checker.GetType().Name,
                    $"Master:{master.ConfigMasterConnect.ip}:{master.ConfigMasterConnect.port}{message}"
                );
        }
        catch (Exception exception)
        {
            errorHandler.Process(new ArgumentException($"Exception when check:{checker.GetType().Name}", exception));
        }
    }
}
