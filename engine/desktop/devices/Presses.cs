using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Hears of every press of a mouse button from the system itself. The window library knows only which buttons are down when it
/// is asked, and misses a tap on a touch pad, which comes and goes between two pictures.
/// </summary>
abstract unsafe partial class Presses
{
    /// <summary>What this system has to offer, or null.</summary>
    public static Presses? Open()
    {
        try
        {
            return OperatingSystem.IsWindows() ? new Windows() : OperatingSystem.IsLinux() ? XServer.Connect() : null;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }

    /// <summary>The buttons that have been pressed since the last call, anywhere on the screen: bit 0 for the left one, then right and middle.</summary>
    public abstract int Take();

    sealed partial class Windows : Presses
    {
        public override int Take() => (GetAsyncKeyState(1) & 1) | (GetAsyncKeyState(2) & 1) << 1 | (GetAsyncKeyState(4) & 1) << 2;

        [LibraryImport("user32.dll")]
        private static partial short GetAsyncKeyState(int key);
    }

    /// <summary>A connection of its own to Linux' screen.</summary>
    sealed partial class XServer : Presses
    {
        const int AllMasterDevices = 1, RawButtonPress = 15, GenericEvent = 35, PlaceOfButton = 56;

        readonly nint _display;
        readonly int _extension;

        XServer(nint display, int extension) => (_display, _extension) = (display, extension);

        public static XServer? Connect()
        {
            var display = XOpenDisplay(0);
            if (display == 0 || XQueryExtension(display, "XInputExtension", out var extension, out _, out _) == 0)
                return null;
            var (major, minor) = (2, 0);
            if (XIQueryVersion(display, ref major, ref minor) != 0)
                return null;
            var wanted = 1 << RawButtonPress;
            var mask = new EventMask { Device = AllMasterDevices, Length = sizeof(int), Bits = &wanted };
            _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
            return new XServer(display, extension);
        }

        public override int Take()
        {
            var pressed = 0;
            var message = stackalloc Message[4];
            while (XPending(_display) > 0)
            {
                _ = XNextEvent(_display, message);
                if (message->Type != GenericEvent || message->Extension != _extension || XGetEventData(_display, message) == 0)
                    continue;
                pressed |= *(int*)(message->Data + PlaceOfButton) switch { 1 => 1, 3 => 2, 2 => 4, _ => 0 };
                XFreeEventData(_display, message);
            }
            return pressed;
        }

        struct EventMask
        {
            public int Device, Length;
            public int* Bits;
        }

        /// <summary>The part of a message that all of these have. The library writes up to 192 bytes.</summary>
        [StructLayout(LayoutKind.Sequential, Size = 64)]
        struct Message
        {
            public int Type;
            public nint Serial;
            public int IsSent;
            public nint Display;
            public int Extension, Kind, Cookie;
            public nint Data;
        }

        [LibraryImport("libX11.so.6")]
        private static partial nint XOpenDisplay(nint name);

        [LibraryImport("libX11.so.6")]
        private static partial nint XDefaultRootWindow(nint display);

        [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
        private static partial int XQueryExtension(nint display, string name, out int extension, out int firstEvent, out int firstError);

        [LibraryImport("libX11.so.6")]
        private static partial int XPending(nint display);

        [LibraryImport("libX11.so.6")]
        private static partial int XNextEvent(nint display, Message* message);

        [LibraryImport("libX11.so.6")]
        private static partial int XGetEventData(nint display, Message* message);

        [LibraryImport("libX11.so.6")]
        private static partial void XFreeEventData(nint display, Message* message);

        [LibraryImport("libXi.so.6")]
        private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

        [LibraryImport("libXi.so.6")]
        private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
    }
}
