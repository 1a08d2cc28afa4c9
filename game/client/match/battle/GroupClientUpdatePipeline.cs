using Core.ErrorHandling;

namespace Game.Match;

/// <summary>A fixed step of the player: acts in the tick that he has reached, then tells the server.</summary>
public class GroupClientUpdatePipeline(
    ManagerClientTicksServerOvertaking managerOvertakingTicks,
    ManagerPlayerInput managerPlayerInput,
    IErrorHandler errorHandler
) : ISystemsGroupOwner
{
    /// <summary>What fails ends this step only.</summary>
    public void Execute()
    {
        try
        {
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
