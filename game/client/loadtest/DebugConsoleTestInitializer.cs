/*
 * Maps two typed commands to ApplicationTestsInitializer: one adds the given number of bots
 * gradually, the other stops them all and cancels starts still to come.
 */
namespace Client;

/// <summary>What a developer can type into the load test's terminal.</summary>
public class DebugConsoleTestInitializer : AbstractDebugConsoleInitializer
{
    [Inject]
    readonly ApplicationTestsInitializer _bots = null!;

    protected override void CustomInit()
    {
        LoggerApplication.LogDebug("APP Start");
        TypedCommands.Listen(World, Commands);
    }

    [Command("RunBotFull")]
    void RunBotFull(int count) => _bots.StartBotsSlowly(count);

    [Command("StopAllBot")]
    void StopAllBot() => _bots.StopAll();
}
