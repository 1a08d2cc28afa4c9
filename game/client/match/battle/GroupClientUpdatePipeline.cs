using Client.Views;

namespace Game.Match;

/// <summary>The client's fixed step: advances the player's tick, runs prediction and sends the input.</summary>
public class GroupClientUpdatePipeline(
    ManagerDetectorCrosshairTargets managerDetector,
    ManagerAutoShooting managerAutoShooting,
    ManagerClientShootingLogic managerShootingLogic,
    ManagerClientTicksServerOvertaking managerOvertakingTicks,
    ManagerPlayerInput managerPlayerInput,
    IErrorHandler errorHandler
) : ISystemsGroupOwner
{
    /// <summary>Runs one step. An exception aborts only this step.</summary>
    public void Execute()
    {
        try
        {
            managerDetector.Execute();
            managerAutoShooting.Execute();
            managerShootingLogic.Execute();
            managerOvertakingTicks.Execute();
            managerPlayerInput.Execute();
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
    }

    public void Init() { }

    public void Uninit() { }
}
