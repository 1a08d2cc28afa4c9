using EngineCore.TaskSystem;
using MasterServer;

namespace Client;

/// <summary>
/// Gives the first choice of a region some time; then the start goes on with the region chosen so far. It fails when the master is lost,
/// since no answer can come then.
/// </summary>
public class DoWaitReadyRegions(ManagerClientSelectRegions regions, INetClient client, World world) : BaseTask
{
    const double MaxSeconds = 10;

    protected override IEnumerator Execute()
    {
        for (var end = world.RealTime + MaxSeconds; !regions.IsSelectedRegion && world.RealTime < end; )
        {
            if (!client.IsConnected)
                throw new NetworkException("The master was lost before a region was chosen.");
            yield return null;
        }
    }
}
