/*
 * Gathers mouse presses and touches from an X server for the caller that polls Read. Connect opens
 * the connection, asks the root window for raw button presses and this process's own window for
 * touches, and hands both handles to the instance. Read then empties the event queue without
 * waiting, folds presses into a bit mask and passes touches to Follow, which keeps a slot per
 * finger between calls. The process's window has to exist before Connect runs, as it is searched
 * for once; without it presses still arrive but touches do not.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Reads input through a separate X11 connection. Touches then no longer act as the mouse.</summary>
sealed unsafe partial class XInput : SystemInput
{
    /// <summary>
    /// These are the numbers of the XInput2 protocol. An event number is also the place of its bit
    /// in the mask given to Listen, so RawButtonPress is asked for with 1 &lt;&lt; 15.
    /// </summary>
    const int AllMasterDevices = 1,
        GenericEvent = 35,
        RawButtonPress = 15,
        TouchBegin = 18,
        TouchUpdate = 19,
        TouchEnd = 20;

    readonly nint _display;
    /// <summary>
    /// The server assigns this number at run time. Read compares it with that of a generic event,
    /// since other extensions may send generic events too.
    /// </summary>
    readonly int _extension;

    /// <summary>The X server's touch id for each finger, or 0 for a free slot. The server never reuses an id.</summary>
    readonly int[] _fingers = new int[10];

    XInput(nint display, int extension)
    {
        _display = display;
        _extension = extension;
    }

    public static XInput? Connect()
    {
        var display = XOpenDisplay(0);
        if (display == 0 || XQueryExtension(display, "XInputExtension", out var extension, out _, out _) == 0)
            return null;
        // Touch events need version 2.2.
        var major = 2;
        // The call takes the version this client speaks and overwrites it with the one the server
        // offers. A server with 2.1 gives 21 and is turned down, one with 2.2 gives 22 and passes.
        var minor = 2;
        if (XIQueryVersion(display, ref major, ref minor) != 0 || major * 10 + minor < 22)
            return null;
        var root = XDefaultRootWindow(display);
        Listen(display, root, 1 << RawButtonPress);
        if (FindWindow(display, root) is var window and not 0)
            Listen(display, window, 1 << TouchBegin | 1 << TouchUpdate | 1 << TouchEnd);
        return new XInput(display, extension);
    }

    /// <summary>
    /// The event numbers stay below 32, so the four bytes of one int hold the mask. Its address
    /// points to the parameter on the stack, which is good for the length of the call.
    /// </summary>
    static void Listen(nint display, nint window, int events)
    {
        var mask = new EventMask
        {
            Device = AllMasterDevices,
            Length = sizeof(int),
            Bits = &events,
        };
        _ = XISelectEvents(display, window, &mask, 1);
    }

    /// <summary>
    /// The window of this process, wherever a window manager has put it. Another program's window may close during the search, which is no
    /// error.
    /// </summary>
    static nint FindWindow(nint display, nint root)
    {
        // Xlib's default handler ends the process on an error such as a vanished window. The
        // handler holds for the whole process, so the previous one goes back afterwards. The
        // requests in Find wait for their replies, so their errors arrive while Ignore is still in
        // place.
        var handler = XSetErrorHandler(&Ignore);
        var found = Find(display, root, XInternAtom(display, "_NET_WM_PID", 0));
        XSetErrorHandler(handler);
        return found;
    }

    /// <summary>
    /// Searches depth first and tests a window before its children. Returns 0 if neither it nor a
    /// descendant carries this process's id.
    /// </summary>
    static nint Find(nint display, nint window, nint processId)
    {
        // Asks for one 32-bit item from the start of the property, of whatever type. Here 0 means
        // success, whereas XQueryTree below returns 0 on failure.
        if (
            XGetWindowProperty(display, window, processId, 0, 1, 0, 0, out _, out _, out var count, out _, out var data) == 0
            && data is not null
        )
        {
            var isOurs = count > 0 && *(int*)data == Environment.ProcessId;
            _ = XFree(data);
            if (isOurs)
                return window;
        }
        if (XQueryTree(display, window, out _, out _, out var children, out var childCount) == 0 || children is null)
            return 0;
        nint found = 0;
        for (var i = 0; i < childCount && found == 0; i++)
            found = Find(display, children[i], processId);
        // Xlib allocated the list, and the loop reads it between the recursive calls, so it is
        // released after the last of them.
        _ = XFree(children);
        return found;
    }

    /// <summary>
    /// Xlib calls this through a plain C function pointer, hence the attribute and the calling
    /// convention. Xlib ignores the returned number.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Ignore(nint display, void* error) => 0;

    public override int Read(InputFeed feed, int windowHeight)
    {
        var pressed = 0;
        var message = stackalloc Message[4];
        // XNextEvent blocks on an empty queue, so XPending is asked before each call.
        while (XPending(_display) > 0)
        {
            _ = XNextEvent(_display, message);
            // The body of a generic event has to be fetched separately. When XGetEventData returns
            // 0 nothing was fetched, so skipping XFreeEventData is right there.
            if (message->Type != GenericEvent || message->Extension != _extension || XGetEventData(_display, message) == 0)
                continue;
            // X counts the middle button as 2 and the right one as 3, while the result has right
            // at bit 1 and middle at bit 2. Left and middle together give 1 | 4 = 5; wheel steps,
            // from 4 up, add nothing.
            if (message->Kind == RawButtonPress)
                pressed |= FindMeaning(message->Data->Detail) switch
                {
                    1 => 1,
                    3 => 2,
                    2 => 4,
                    _ => 0,
                };
            else
                Follow(feed, message->Data, windowHeight);
            XFreeEventData(_display, message);
        }
        return pressed;
    }

    /// <summary>The logical button of a physical one. Left-handed players may have swapped them.</summary>
    int FindMeaning(int button)
    {
        const int MaxButtons = 256;
        var meanings = stackalloc byte[MaxButtons];
        // Buttons count from 1 and the array from 0. With a swapped mapping of 3, 2, 1, physical
        // button 1 reads meanings[0] and becomes 3, the right one. A button beyond the mapping
        // keeps its number.
        return button <= XGetPointerMapping(_display, meanings, MaxButtons) ? meanings[button - 1] : button;
    }

    void Follow(InputFeed feed, Event* touch, int windowHeight)
    {
        // A new touch looks for a free slot, a known one for its id. With ten fingers down an
        // eleventh finds no slot, and its later events match no id, so the whole touch is dropped.
        var finger = Array.IndexOf(_fingers, touch->Kind == TouchBegin ? 0 : touch->Detail);
        if (finger < 0)
            return;
        _fingers[finger] = touch->Kind == TouchEnd ? 0 : touch->Detail;
        var phase = touch->Kind switch
        {
            TouchBegin => TouchPhase.Began,
            TouchEnd => TouchPhase.Ended,
            _ => TouchPhase.Moved,
        };
        // The slot, from 0 to 9, is the finger number for the feed. Y is turned to count from the
        // bottom: in a window 600 high, 100 from the top becomes 500.
        feed.Touch(finger, phase, new Vector2((float)touch->X, windowHeight - (float)touch->Y));
    }

    /// <summary>
    /// Laid out as Xlib's XIEventMask. Length counts the bytes behind Bits, not the bits.
    /// </summary>
    struct EventMask
    {
        public int Device,
            Length;
        public int* Bits;
    }

    /// <summary>The beginning of an X11 event. Xlib writes up to 192 bytes, which four of these hold.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 56)]
    struct Message
    {
        [FieldOffset(0)]
        public int Type;

        [FieldOffset(32)]
        public int Extension;

        [FieldOffset(36)]
        public int Kind;

        /// <summary>
        /// Set by XGetEventData and valid until XFreeEventData. The offsets here and in Event are
        /// those of a 64-bit process, where a C long and a pointer take 8 bytes.
        /// </summary>
        [FieldOffset(48)]
        public Event* Data;
    }

    /// <summary>
    /// The detail is the button of a press or the id of a touch. X and Y are set for touches only and count from the window's upper left.
    /// </summary>
    [StructLayout(LayoutKind.Explicit)]
    struct Event
    {
        [FieldOffset(36)]
        public int Kind;

        [FieldOffset(56)]
        public int Detail;

        [FieldOffset(104)]
        public double X;

        [FieldOffset(112)]
        public double Y;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, void*, int> XSetErrorHandler(
        delegate* unmanaged[Cdecl]<nint, void*, int> handler
    );

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out uint count);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(
        nint display,
        nint window,
        nint property,
        nint from,
        nint length,
        int deletes,
        nint wantedType,
        out nint type,
        out int format,
        out nint count,
        out nint left,
        out void* data
    );

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetPointerMapping(nint display, byte* meanings, int count);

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
