namespace App;

/// <summary>What a role does once its services have started.</summary>
public interface ILogicControllerApplication : ILogicController;

public abstract class AbstractLogicControllerApplication(Container container) : LogicControllerBase, ILogicControllerApplication
{
    public Container Container { get; } = container;
}
