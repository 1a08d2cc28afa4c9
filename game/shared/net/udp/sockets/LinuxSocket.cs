/*
 * Wraps libc's recvfrom and sendto, pins the buffers for the length of each call, and reports
 * failures as SocketError values instead of exceptions. A negative native result leads to
 * LastError, which translates the saved errno.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace NotEngineApplication.Network.UDP;

/// <summary>
/// Direct system calls for sending and receiving datagrams. The managed ones cost a tenth more in a battle, because they need a poll first
/// and throw on harmless errors.
/// </summary>
static unsafe partial class LinuxSocket
{
    /// <summary>
    /// Passed with each call, so that it returns at once even if the socket itself would block.
    /// </summary>
    const int DontWait = 0x40;

    public static SocketError ReceiveFrom(nint socket, Span<byte> buffer, SocketAddress sender, out int length)
    {
        // Goes in as the room for the address and is overwritten by the call, so it starts afresh
        // from sender.Size each time.
        var addressLength = (uint)sender.Size;
        fixed (byte* bytes = buffer)
        fixed (byte* address = sender.Buffer.Span)
            length = (int)recvfrom(socket, bytes, (nuint)buffer.Length, DontWait, address, &addressLength);
        return length < 0 ? LastError() : SocketError.Success;
    }

    public static SocketError SendTo(nint socket, ReadOnlySpan<byte> datagram, SocketAddress peer)
    {
        fixed (byte* bytes = datagram)
        fixed (byte* address = peer.Buffer.Span)
            return sendto(socket, bytes, (nuint)datagram.Length, DontWait, address, (uint)peer.Size) < 0
                ? LastError()
                : SocketError.Success;
    }

    /// <summary>
    /// Has to run right after the failed call, before another import replaces the saved errno. With
    /// nothing waiting, recvfrom gives 11, which becomes WouldBlock, and
    /// LightSocketLowLevel.Receive returns false. An unlisted number becomes the general
    /// SocketError, which that class throws.
    /// </summary>
    static SocketError LastError() =>
        Marshal.GetLastPInvokeError() switch
        {
            4 => SocketError.Interrupted,
            11 => SocketError.WouldBlock,
            90 => SocketError.MessageSize,
            104 => SocketError.ConnectionReset,
            111 => SocketError.ConnectionRefused,
            _ => SocketError.SocketError,
        };

    [LibraryImport("libc", SetLastError = true)]
    private static partial nint recvfrom(nint socket, byte* buffer, nuint length, int flags, byte* address, uint* addressLength);

    [LibraryImport("libc", SetLastError = true)]
    private static partial nint sendto(nint socket, byte* buffer, nuint length, int flags, byte* address, uint addressLength);
}
