/*
 * Picks one run by the command-line words and falls back to BenchmarkDotNet, which gets the
 * arguments untouched, when no pattern fits. The list patterns also check the length, so "battle"
 * with a second word goes to BenchmarkDotNet too. Patterns that end in a slice hand their
 * remaining words to the run.
 */
using System.Reflection;
using BenchmarkDotNet.Running;
using Benchmarks.Balance;
using Benchmarks.Client;
using Benchmarks.Drills;
using Benchmarks.Match;
using Benchmarks.Net;
using Benchmarks.Servers;

// After "bots", a single further word is the number of matches; with none or several it is 100.
if (args is ["transports"])
    TransportsSideBySide.Run();
else if (args is ["battle"])
    BattleSteps.Run();
else if (args is ["matches"])
    ManyMatches.Run();
else if (args is ["bots", .. var matches])
    BotMatches.Run(matches is [var count] ? int.Parse(count) : 100);
else if (args is ["balance", .. var parts])
    AllBalance.Run(parts);
else if (args is ["levels"])
    LevelLoads.Run();
else if (args is ["fairness"])
{
    Fairness.Run();
    DrawnBodies.Run();
}
else if (args is ["master"])
{
    ShopPass.Run();
    MasterLoad.Run();
}
else if (args is ["shop"])
    ShopPass.Run();
else if (args is ["lines"])
    PlayedLines.Run();
else if (args is ["evenness"])
    Evenness.Run();
else if (args is ["frame"] or ["frame", "window"])
    BattleFrames.Run(inWindow: args.Length > 1);
else if (args is ["lobby"])
    LobbyScreens.Run();
else if (args is ["shots"])
{
    PlayedShots.Run();
    TouchedShots.Run();
}
else if (args is ["sounds"])
    SoundMix.Run();
else if (args is ["drills", .. var names])
    AllDrills.Run(names);
else if (args is [DrillClient.Argument])
    Environment.ExitCode = DrillClient.Run();
else
    BenchmarkSwitcher.FromAssembly(Assembly.GetExecutingAssembly()).Run(args);
