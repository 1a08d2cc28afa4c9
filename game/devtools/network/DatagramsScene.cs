namespace Game.DevTools;

/// <summary>A datagram travels over the loopback address and back.</summary>
[SceneGroup(SceneGroup.Tools)]
sealed class DatagramsScene : DeveloperScene
{
    protected override void Build()
    {
        var log = LogPanel.Add(Widgets.AddStage(Object), 0, 0, 848, 672);
        // Automatic runs have no devices, and several of them may share a machine.
        Object.Add<UDPTest>(test => test.Port = World.Host.Devices is null ? 0 : UDPTest.DefaultPort);
        var tool = Object.Add<UDPDebugToolInput>();

        KeyStep("Q: send a datagram", Key.Q);
        Check("It returns unchanged", () => log.Has("Client receive") && Numbers("Client receive") == Numbers("Send to server"), 5);
        KeyStep("I: set the debug flag", Key.I);
        Check("The flag is set", () => tool.Throw);

        string Numbers(string start) => string.Concat(log.Lines.Last(line => line.StartsWith(start)).Where(char.IsDigit));
    }
}
