using System.Collections;
using App;
using Engine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using Game.Core;

namespace MasterServer;

/// <summary>What developers can tell a running master.</summary>
public class DebugConsoleMasterInitializer : AbstractDebugConsoleInitializer
{
    [Inject]
    readonly INetServer _server = null!;

    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    protected override void CustomInit() => TypedCommands.Listen(World, Commands);

    [Command("ShootdownMaster")]
    void Shutdown() => _processAggregator.RegisterIEnumerateProcessor(ShuttingDown());

    IEnumerator ShuttingDown()
    {
        World.Host.Console.Info("ShootdownMaster");
        var stop = _server.StopServer();
        while (!stop.IsCompleted)
            yield return null;
        yield return new CoroutineSystemWaitForSeconds(1);
        World.Quit();
    }
}
