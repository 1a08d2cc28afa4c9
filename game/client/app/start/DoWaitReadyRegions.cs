using System.Collections;
using EngineCore.TaskSystem;
using Game.Core;
using MasterServer;

namespace Client;

/// <summary>Waits for the first choice of a region. It has no time limit, but fails when the master is lost, since no answer can come then.</summary>
public class DoWaitReadyRegions(ManagerClientSelectRegions regions, INetClient client) : BaseTask
{
    protected override IEnumerator Execute()
    {
        while (!regions.IsSelectedRegion)
        {
            if (!client.IsConnected)
                throw new NetworkException("The master was lost before a region was chosen.");
            yield return null;
        }
    }
}
