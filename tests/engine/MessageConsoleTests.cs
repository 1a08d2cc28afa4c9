using Engine;

namespace Tests.EngineLayer;

public class MessageConsoleTests
{
    [Fact]
    public void MarkedKindsTellErrorsFromWarningsInOneStream()
    {
        var log = new StringWriter { NewLine = "|" };
        var console = new MessageConsole(log, log) { MarksKinds = true };

        console.Info("started");
        console.Warning("slow");
        console.Error("failed");

        Assert.Equal("started|[Warning] slow|[Error] failed|", log.ToString());
    }
}
