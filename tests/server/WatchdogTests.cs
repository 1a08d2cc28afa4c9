/*
 * Checks the master's warnings to its operators by playing the chat service with a small HTTP
 * listener on the local machine. A background thread answers each request with an error and queues
 * the decoded text, while the test runs the rig and waits for texts or log lines. The last test
 * needs no server and asks the report on waiting players directly.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using MasterServer;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public sealed class WatchdogTests : IDisposable
{
    const string Token = "1234567890:abcdefghijklmnopqrstuvwxyzABCDEFGHI";

    readonly ServerRig _rig = new();
    readonly TcpListener _service = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Filled by the listener's thread while the test reads it, hence a concurrent queue.
    /// </summary>
    readonly ConcurrentQueue<string> _texts = new();

    public WatchdogTests()
    {
        // Port 0 lets the system choose a free port, and the endpoint shows the chosen one only
        // after Start. The configuration must be complete before a test starts the master.
        _service.Start();
        _rig.Config.chatBotAddress = $"http://{_service.LocalEndpoint}";
        _rig.Config.chatBotToken = Token;
        _rig.Config.chatBotChatId = "-1001";
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public void Dispose()
    {
        // Closing the listener makes the blocked AcceptTcpClient throw, which ends the serving
        // thread.
        _service.Dispose();
        _rig.Dispose();
    }

    void Serve()
    {
        try
        {
            while (true)
            {
                using var connection = _service.AcceptTcpClient();
                using var reader = new StreamReader(connection.GetStream());
                // The request line has the form "GET target HTTP/1.1", so the second word is the
                // path with its query.
                var target = reader.ReadLine()?.Split(' ')[1] ?? "";
                while (reader.ReadLine() is { Length: > 0 }) { }
                connection.GetStream().Write("HTTP/1.1 500 Error\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8);
                // The target is cut at &, # and + before it is decoded. A sender that failed to
                // escape one of these would lose the rest of its text here, and the comparison
                // would fail.
                _texts.Enqueue(
                    Uri.UnescapeDataString(target.Replace($"/bot{Token}/sendMessage?chat_id=-1001&text=", "").Split('&', '#', '+')[0])
                );
            }
        }
        catch (Exception exception) when (exception is SocketException or IOException or InvalidOperationException)
        {
            // The test has closed the listener.
        }
    }

    [Fact]
    public void AnyTextArrivesUnchangedAndAnUnreachableServiceIsNoError()
    {
        const string Text = "a & b # c + d\nПривет 100%";
        _rig.StartMaster();
        _rig.Get<ChatBot>().Send(Text);
        _rig.Until(() => !_texts.IsEmpty);
        Assert.Equal([Text], _texts);
        _rig.Until(() => _rig.ReadLog().Contains("[Warning] The chat-bot service refused a text: HTTP 500"));

        // From here on nobody listens on the port, so the next text meets a refused connection
        // instead of an HTTP error.
        _service.Stop();
        _rig.Get<ChatBot>().Send("lost");
        _rig.Until(() => _rig.ReadLog().Contains("was not reached"));
        Assert.DoesNotContain(Token, _rig.ReadLog());
    }

    [Fact]
    public void OperatorsHearOfMissingServersThenOfWaitingPlayersThenOfTheRestart()
    {
        _rig.StartMaster();
        ScriptedClient[] players = [_rig.LogIn(), _rig.LogIn()];
        foreach (var player in players)
            player.JoinQueue(Regions.Asia);
        var master = $"Master:127.0.0.1:{_rig.Config.port}";

        _rig.Run(19);
        // The rig's clock does not cover the delivery over a real socket, so the arrival is waited
        // for separately.
        _rig.Until(() => !_texts.IsEmpty);
        Assert.All(_texts, text => Assert.Matches($@"^{master}(Not exist free peer region:Asia!\n)+$", text));
        Assert.DoesNotContain("Overwaiting", _rig.ReadLog());

        _rig.Run(10);
        _rig.Until(() =>
            _texts.Any(text =>
                text.StartsWith($"{master}Overwaiting") && text.Contains("player:2 rating:500 setting:shooter region:Asia\n")
            )
        );
        Assert.DoesNotContain("Force do Restart", _rig.ReadLog());

        _rig.Run(10);
        _rig.Until(() => _texts.Contains("Force do Restart MM: Asia"));
        // One text for each stage: missing servers, waiting players, restart. The log repeats the
        // first warning at least ten times, but the operators get it in a single text.
        Assert.Equal(3, _texts.Count);
        Assert.InRange(_rig.ReadLog().Split('\n').Count(line => line.Contains("Not exist free peer region:Asia!")), 10, 100);
        Assert.Single(_rig.ReadLog().Split('\n'), line => line.Contains("[LoggerLadderNewbies] [Warning] Force do Restart MM: Asia"));
    }

    [Fact]
    public void AReportOfALongQueueNamesTenPlayersAndCountsTheOthers()
    {
        using var world = new World();
        var master = new ModelMasterServer(new ConfigMaster());
        // Only the last of the 2000 entries asks for Asia. It is far behind the ten that are
        // named, so finding Asia in Regions shows that the whole queue was examined.
        for (var account = 1; account <= 2000; account++)
            master.LadderQueue.Add(new(null!, "shooter", account, 500, account == 2000 ? [Regions.Asia] : null, -21));
        var checker = new ReportPlayerOverWaitTime(master, world);
        Assert.True(checker.CheckReport(out var message));
        var lines = message.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        // Ten named players and one closing line, which counts the other 2000 - 10 = 1990.
        Assert.Equal(11, lines.Length);
        Assert.StartsWith("Overwaiting player:10 ", lines[9]);
        Assert.Equal("and 1990 more", lines[10]);
        Assert.Equal([Regions.WesternEurope, Regions.Asia], checker.Regions);
    }
}
