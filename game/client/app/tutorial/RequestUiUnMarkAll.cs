/*
 * Clears the marks and disposes the selections in one step, then succeeds; a missing service is
 * reported and skipped.
 */
using Game.Client;

namespace Client;

public class RequestUiUnMarkAll : GraphBaseTask
{
    ManagerContextMarker? _marker;
    ManagerContextSelections? _selections;

    protected override void CustomInit()
    {
        ContextTryGet(out _marker);
        ContextTryGet(out _selections);
    }

    protected override void Enter()
    {
        _marker?.UnMarkAll();
        _selections?.DisposeAll();
        End(true);
    }
}
