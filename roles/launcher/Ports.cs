/*
 * Probes TCP ports by acting as a client. IsOpen only tries to connect, while IsBalancer builds a
 * small network client, sends a request and waits for the reply. Both give up after the same three
 * seconds. IsThisMachine judges an address by its text and the machine's network cards, without
 * connecting.
 */
using System.Collections;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using App.Network.TCP;
using ApplicationSystems;
using Core.ErrorHandling;
using Engine;
using EngineCore.CoroutineSystem;

namespace Launcher;

/// <summary>Finds out what listens on TCP ports.</summary>
static class Ports
{
    static readonly TimeSpan _patience = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Host names other than localhost are not resolved and give false.
    /// </summary>
    public static bool IsThisMachine(string address) =>
        address == "localhost" || IPAddress.TryParse(address, out var parsed) && (IPAddress.IsLoopback(parsed) || IsOwn(parsed));

    public static bool IsOpen(int port, string address = "127.0.0.1")
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Wait gives false when the time runs out, and a refused connection arrives as an
        // AggregateException around a SocketException, so both count as closed.
        try
        {
            return socket.ConnectAsync(address, port).Wait(_patience);
        }
        catch (AggregateException error) when (error.InnerException is SocketException)
        {
            return false;
        }
    }

    /// <summary>Whether what listens there answers a request for the host list.</summary>
    public static bool IsBalancer(int port)
    {
        using var world = new World(new Host());
        var frames = new TimeProviderManual(0);
        var routines = new CoroutineManager { TimeProvider = frames };
        var client = new INetClientFactory(routines, new ErrorHandler(), world).GetClient();
        using var link = (IDisposable)client;
        var isAnswered = false;
        var hasFailed = false;
        client.RegisterHandler<MessageBytes>(NetMasterNetworkMessageTypes.GrandMasterGetConfig, _ => isAnswered = true);
        routines.StartCoroutine(Ask(), (_, _) => hasFailed = true);
        // The time provider is manual, so this loop has to drive the coroutine, until the reply,
        // the coroutine's callback or the time limit ends it.
        for (var watch = Stopwatch.StartNew(); !isAnswered && !hasFailed && watch.Elapsed < _patience; Thread.Sleep(2))
            frames.Update();
        return isAnswered;

        IEnumerator Ask()
        {
            yield return client.StartConnection($"{IPAddress.Loopback}", port);
            client.Send(NetMasterNetworkMessageTypes.GrandMasterGetConfig, new MessageBytes());
        }
    }

    static bool IsOwn(IPAddress address) =>
        System
            .Net.NetworkInformation.NetworkInterface.GetAllNetworkInterfaces()
            .Any(card => card.GetIPProperties().UnicastAddresses.Any(own => own.Address.Equals(address)));
}
