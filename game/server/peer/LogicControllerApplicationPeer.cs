using App;
using Engine;

namespace MasterServer;

public class LogicControllerApplicationPeer(Container container, ConfigPeer config) : AbstractLogicControllerApplication(container)
{
    protected override void CustomInit()
    {
        base.CustomInit();
        LoggerApplication.LogInfo(
            $"Game server for {config.region}. Its master is at {config.masterIp}:{config.masterPort}; it listens once a match is assigned."
        );
    }
}
