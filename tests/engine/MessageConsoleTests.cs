using System.Text;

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

    [Fact]
    public void AFullDiskOnlyLosesWhatIsWrittenMeanwhile()
    {
        var disk = new SmallDisk();
        using var file = new StreamWriter(disk) { AutoFlush = true, NewLine = "|" };
        var console = new MessageConsole(file, file);

        foreach (var isFull in new[] { false, true, false })
        {
            disk.IsFull = isFull;
            console.Info($"full: {isFull}");
        }

        Assert.Equal("full: False|full: False|", Encoding.UTF8.GetString(disk.ToArray()));
    }

    sealed class SmallDisk : MemoryStream
    {
        public bool IsFull { get; set; }

        public override void Write(byte[] buffer, int offset, int count)
        {
            if (IsFull)
                throw new IOException("There is no space left.");
            base.Write(buffer, offset, count);
        }
    }
}
