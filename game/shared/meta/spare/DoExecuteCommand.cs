using EngineCore.TaskSystem;

namespace Game.Core.Shared;

/// <summary>Executes a command and waits up to 5 seconds for its confirmation. A refusal completes the task too.</summary>
public class DoExecuteCommand(World world) : BaseTask
{
    const int Seconds = 5;

    readonly TaskTimeout _timeout = new(world, Seconds);
    Func<IManagerSharedLogic> _getLogic = null!;
    string _name = "";
    ISharedCommandArgs _args = null!;

    /// <summary>Null until the task has started.</summary>
    public SlExecutionResult? Result { get; private set; }

    /// <param name="getLogic">Called when the task runs.</param>
    public DoExecuteCommand SetContext<T>(Func<IManagerSharedLogic> getLogic, ISharedCommandArgs args)
        where T : ISharedCommand
    {
        _getLogic = getLogic;
        _name = WireNames.OfCommand<T>();
        _args = args;
        return this;
    }

    protected override IEnumerator Execute()
    {
        _timeout.Start();
        Result = _getLogic().ExecuteCommand(_name, _args);
        while (Result.GetResult() == ExecutionResult.ExecuteInProgress)
        {
            _timeout.Check();
            yield return null;
        }
    }
}
