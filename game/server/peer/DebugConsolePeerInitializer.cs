using App;
using Core.Serialization;
using Engine;

namespace MasterServer;

/// <summary>What developers can tell a running game server.</summary>
public class DebugConsolePeerInitializer : AbstractDebugConsoleInitializer
{
    [Inject]
    readonly ISerializer _serializer = null!;

    protected override void CustomInit() => TypedCommands.Listen(World, Commands);

    [Command("test.TestInit")]
    void TestInit() => LoggerApplication.LogDebug($"type serializer {_serializer.GetType()}");
}
