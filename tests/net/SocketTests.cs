using System.Net;
using System.Net.Sockets;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

public class SocketTests
{
    [Fact]
    public async Task ReadingDoesNotWaitAfterAFailedAttempt()
    {
        LightSocketLowLevel socket = new();
        // The system refuses this address at once, as it refuses every address while the network is away.
        Assert.ThrowsAny<SocketException>(() => socket.Connect(new(IPAddress.Broadcast, 9)));
        socket.Connect(new(IPAddress.Loopback, 9));
        var reading = Task.Run(() => socket.Receive(out _));
        Assert.Same(reading, await Task.WhenAny(reading, Task.Delay(5000)));
        Assert.False(await reading);
        socket.Close();
    }
}
