namespace Game.Client;

/// <summary>Creates the shop window's controllers in a container of their own, so that they share one badge counter.</summary>
public class ManagerShopLogicController(Container lobby) : ManagerControllerBase
{
    readonly Container _context = new(lobby);

    protected override void CustomInit()
    {
        _context.Single<NotificationShopChecker>().As<INotificationChecker>();
        _context.Given<IManagerLogicController>(this).StartedByOwner();
        _context.Start();
    }

    protected override void CustomUninit() => _context.Stop();

    protected override T Create<T>() => _context.Make<T>();
}
