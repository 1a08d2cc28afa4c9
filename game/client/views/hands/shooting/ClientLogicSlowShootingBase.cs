/*
 * At each tick that may fire, notes the time, lets the subclass send its message in ShootLogic,
 * then raises OnShoot.
 */
namespace Client.Views;

/// <summary>Sends one message for each shot.</summary>
public abstract class ClientLogicSlowShootingBase : ClientLogicShootingBase, IClientLogicSlowShooting
{
    /// <summary>
    /// Minus infinity makes the time since the last shot infinite, so the first shot passes any
    /// interval.
    /// </summary>
    double _timeLastShoot = double.NegativeInfinity;

    public GameEvent<GameEventArgs> OnShoot { get; } = new();

    protected double SecondsSinceShot => World.GameTime - _timeLastShoot;

    public override void Tick()
    {
        if (!UpdateIsShooting())
            return;
        _timeLastShoot = World.GameTime;
        ShootLogic();
        OnShoot.Dispatch(this, GameEventArgs.Empty);
    }

    protected abstract void ShootLogic();
}
