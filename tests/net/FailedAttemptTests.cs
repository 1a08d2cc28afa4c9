using System.Net;
using System.Net.Sockets;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

public class FailedAttemptTests
{
    [Fact]
    public async Task ASocketDoesNotBlockAfterAFailedAttempt()
    {
        var socket = new LightSocketLowLevel();
        // The system refuses this address at once, as it refuses all of them while the network is away.
        Assert.ThrowsAny<SocketException>(() => socket.Connect(new(IPAddress.Broadcast, 9)));
        socket.Connect(new(IPAddress.Loopback, 9));
        var reading = Task.Run(() => socket.Receive(out _));
        Assert.Same(reading, await Task.WhenAny(reading, Task.Delay(5000)));
        Assert.False(await reading);
    }
}
