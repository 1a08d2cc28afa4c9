using EngineCore.TaskSystem;

namespace Client;

/// <summary>Starts the platform's online services. This build has none, so they are ready at once.</summary>
public class DoInitEngineServices : BaseTask
{
    string _environment = "default";

    public DoInitEngineServices Setup(string environment)
    {
        _environment = environment;
        return this;
    }

    protected override IEnumerator Execute()
    {
        LoggerApplication.LogDebug($"Online services are ready. Environment: {_environment}");
        yield break;
    }
}
