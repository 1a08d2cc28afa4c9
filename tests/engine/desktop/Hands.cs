using System.Runtime.InteropServices;

namespace Tests.EngineLayer;

/// <summary>Sends key and mouse events to a window through the X server. It works on Linux only.</summary>
sealed unsafe partial class Hands : IDisposable
{
    const int KeyPress = 2,
        ButtonPress = 4,
        Motion = 6,
        Enter = 7,
        FocusIn = 9,
        FocusOut = 10,
        ClientMessage = 33;

    readonly nint _display = XOpenDisplay(0);
    readonly nint _window;

    /// <summary>Finds a window, or waits some seconds for it to open.</summary>
    public Hands(string title, int seconds = 0)
    {
        // If another window closes while its name is read, the X library's default handler would end this process.
        var handler = XSetErrorHandler(&Ignore);
        for (var until = Environment.TickCount64 + seconds * 1000; (_window = Find(title)) == 0 && Environment.TickCount64 < until; )
            Thread.Sleep(20);
        XSetErrorHandler(handler);
        Assert.NotEqual(0, _window);
    }

    nint Find(string title)
    {
        XQueryTree(_display, XDefaultRootWindow(_display), out _, out _, out var windows, out var count);
        for (var i = 0; i < count; i++)
            if (XFetchName(_display, windows[i], out var name) != 0 && Marshal.PtrToStringUTF8(name) == title)
                return windows[i];
        return 0;
    }

    [UnmanagedCallersOnly]
    static int Ignore(nint display, nint error) => 0;

    /// <summary>Asks the window to close, as its cross does.</summary>
    public void Close()
    {
        var message = stackalloc long[24];
        new Span<long>(message, 24).Clear();
        message[0] = ClientMessage;
        message[4] = _window;
        message[5] = XInternAtom(_display, "WM_PROTOCOLS", 0);
        message[6] = 32;
        message[7] = XInternAtom(_display, "WM_DELETE_WINDOW", 0);
        Send(message);
    }

    public void Resize(int width, int height)
    {
        _ = XResizeWindow(_display, _window, width, height);
        _ = XSync(_display, 0);
    }

    /// <summary>Tells the window that it has been minimised or restored, as a window manager does.</summary>
    public void Minimize(bool isMinimized)
    {
        var state = XInternAtom(_display, "WM_STATE", 0);
        var values = stackalloc long[2];
        values[0] = isMinimized ? 3 : 1;
        values[1] = 0;
        _ = XChangeProperty(_display, _window, state, state, 32, 0, values, 2);
        _ = XSync(_display, 0);
    }

    /// <summary>Presses or releases the key that stands for a letter.</summary>
    public void Key(char letter, bool isDown) => Send(KeyPress + (isDown ? 0 : 1), 0, 0, XKeysymToKeycode(_display, letter));

    public void Button(int button, bool isDown) => Send(ButtonPress + (isDown ? 0 : 1), 0, 0, (uint)button);

    /// <summary>Coordinates start at the upper left corner.</summary>
    public void Move(int x, int y) => Send(Motion, x, y, 0);

    /// <summary>Tells the window that the mouse comes in at a point, as it does when a window manager has moved the window.</summary>
    public void ComeIn(int x, int y) => Send(Enter, x, y, 0);

    /// <summary>Moves the real pointer, so that the window also sees it enter. Coordinates start at the upper left corner.</summary>
    public void PointAt(int x, int y)
    {
        _ = XWarpPointer(_display, 0, _window, 0, 0, 0, 0, x, y);
        _ = XSync(_display, 0);
    }

    /// <summary>Moves the mouse itself, which also turns a view that has captured the cursor.</summary>
    public void Push(int x, int y)
    {
        _ = XTestFakeRelativeMotionEvent(_display, x, y, 0);
        _ = XSync(_display, 0);
    }

    /// <summary>Presses and releases a button of the mouse itself.</summary>
    public void Click(uint button)
    {
        _ = XTestFakeButtonEvent(_display, button, 1, 0);
        _ = XTestFakeButtonEvent(_display, button, 0, 0);
        _ = XSync(_display, 0);
    }

    /// <summary>Exchanges the left and the right mouse button, as left-handed people do.</summary>
    public void SwapButtons(bool areSwapped)
    {
        var count = XGetPointerMapping(_display, null, 0);
        var meanings = stackalloc byte[count];
        for (var i = 0; i < count; i++)
            meanings[i] = (byte)(i + 1);
        if (areSwapped)
            (meanings[0], meanings[2]) = (3, 1);
        Assert.Equal(0, XSetPointerMapping(_display, meanings, count));
    }

    public void Focus(bool isFocused)
    {
        var message = stackalloc long[24];
        new Span<long>(message, 24).Clear();
        message[0] = isFocused ? FocusIn : FocusOut;
        message[4] = _window;
        Send(message);
    }

    /// <summary>Sends a key, button or movement event, which all have the same layout.</summary>
    void Send(int kind, int x, int y, uint detail)
    {
        var message = stackalloc long[24];
        new Span<long>(message, 24).Clear();
        message[0] = kind;
        message[4] = _window;
        message[5] = XDefaultRootWindow(_display);
        var numbers = (int*)(message + 8);
        numbers[0] = x;
        numbers[1] = y;
        numbers[2] = x;
        numbers[3] = y;
        numbers[5] = (int)detail;
        numbers[6] = 1;
        message[7] = Environment.TickCount64;
        Send(message);
    }

    void Send(long* message)
    {
        _ = XSendEvent(_display, _window, 0, 0, message);
        _ = XSync(_display, 0);
    }

    public void Dispose() => XCloseDisplay(_display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out uint count);

    [LibraryImport("libX11.so.6")]
    private static partial int XFetchName(nint display, nint window, out nint name);

    [LibraryImport("libX11.so.6")]
    private static partial byte XKeysymToKeycode(nint display, nint symbol);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int propagates, nint mask, long* message);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discards);

    [LibraryImport("libX11.so.6")]
    private static partial int XResizeWindow(nint display, nint window, int width, int height);

    [LibraryImport("libX11.so.6")]
    private static partial int XWarpPointer(nint display, nint from, nint to, int fromX, int fromY, uint width, uint height, int x, int y);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeRelativeMotionEvent(nint display, int x, int y, nuint delay);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeButtonEvent(nint display, uint button, int isDown, nuint delay);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetPointerMapping(nint display, byte* meanings, int count);

    [LibraryImport("libX11.so.6")]
    private static partial int XSetPointerMapping(nint display, byte* meanings, int count);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeProperty(
        nint display,
        nint window,
        nint property,
        nint type,
        int format,
        int mode,
        long* values,
        int count
    );

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged<nint, nint, int> XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
}
