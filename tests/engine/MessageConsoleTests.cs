namespace Tests.EngineLayer;

public class MessageConsoleTests
{
    [Fact]
    public void MarksTellErrorsFromWarningsInOneStream()
    {
        var log = new StringWriter { NewLine = "|" };
        var console = new MessageConsole(log, log);

        console.Info("started");
        console.Warning("slow");
        console.Error("failed");

        Assert.Equal("started|[Warning] slow|[Error] failed|", log.ToString());
    }
}
