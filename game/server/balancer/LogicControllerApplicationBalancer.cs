/*
 * Brings up the balancer's server through a sequential task manager, whose one named callback sets
 * the port and then starts the server.
 */
using EngineCore.TaskSystem;

namespace MasterServer;

public class LogicControllerApplicationBalancer(Container container, INetServer server, IMasterConnectionInfo connectionInfo)
    : AbstractLogicControllerApplication(container)
{
    protected override void CustomInit()
    {
        base.CustomInit();
        var start = ProcessAggregator!.GetTaskManager(TaskPerformingMode.Sequence);
        start.AddTask(new DoCallbackTask().SetContent(StartServer, "LCABalancer DoServerStart"));
        start.Run();
    }

    void StartServer()
    {
        // The configuration has to be in place before StartServer, which is called without a port.
        server.SetConfig(new NetConfig { port = connectionInfo.ConfigMasterConnect.port });
        server.StartServer();
    }
}
