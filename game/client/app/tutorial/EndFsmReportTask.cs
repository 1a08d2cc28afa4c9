/*
 * Asks the context's IFsmEventHandler to end the tutorial, then finishes with success.
 */
namespace Client;

public class EndFsmReportTask : GraphBaseTask
{
    IFsmEventHandler? _handler;

    protected override void CustomInit() => ContextTryGet(out _handler);

    protected override void Enter()
    {
        _handler?.EndFsm();
        End(true);
    }
}
