namespace Client.Views;

/// <summary>An automatic weapon tells the server in every step whether it fires. The server keeps the rate.</summary>
public class ClientLogicFastShooting : ClientLogicShootingBase
{
    public override void Tick()
    {
        if (UpdateIsShooting())
            ManagerPlayerInput.SendAutomaticShooting(Eye.Position, Direction, VisibleWorldTime);
        else
            ManagerPlayerInput.SendStopShooting();
    }
}
