namespace Client.Views;

/// <summary>Ticks the shooting logic of the weapon in the player's hands at each fixed step.</summary>
public class ManagerClientShootingLogic : ISystem, IDisposable
{
    ClientLogicShootingBase? _currentLogic;

    public void Register(ClientLogicShootingBase logic) => _currentLogic = logic;

    public void Unregister() => _currentLogic = null;

    public void Execute()
    {
        if (_currentLogic.Exists())
            _currentLogic.Tick();
    }

    public void Dispose() => Unregister();
}
