using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// The window that worlds are drawn in. A process has one at a time, and it belongs to the thread that opened it. Hand it to a
/// <see cref="Host"/> as its screen, then <see cref="Run"/> the world.
/// </summary>
public sealed unsafe class Window : IScreen, IDisposable
{
    // Some game movements are per frame, so the frame rate is capped on faster displays.
    const double StepTime = 1 / 60.0;

    const int Width = 1280,
        Height = 720;

    readonly Textures _textures;
    readonly WorldPainter _world;
    readonly CanvasPainter _canvas;
    AdaptiveQuality _adaptiveQuality = new(PictureQuality.Full);

    /// <summary>
    /// The number of polls so far. Between two polls, the window library reports the same input again, mouse movements included.
    /// </summary>
    internal static int Polls { get; private set; }

    /// <summary>
    /// Opens a window of two thirds of the screen, though not below 1280 by 720. Without a screen or OpenGL 3.3 the program ends here with
    /// code 1 and says what to do.
    /// </summary>
    public Window(string title)
    {
        if (Raylib.IsWindowReady())
            throw new InvalidOperationException("A process has one window at a time; dispose of the other one first.");
        Raylib.SetTraceLogCallback(&Hear);
        // Without the last flag the game would stall while minimised, and its connections would time out.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(Width, Height, title);
        FitToScreen();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(320, 240);
        ScreenSaver.Inhibit();
        _textures = new Textures();
        _world = new WorldPainter(_textures);
        _canvas = new CanvasPainter(_textures);
    }

    /// <summary>The screen's size is only known once there is a window.</summary>
    static void FitToScreen()
    {
        var screen = Raylib.GetCurrentMonitor();
        var (screenWidth, screenHeight) = (Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen));
        var scale = Math.Min(screenWidth / (Width * 1.5f), screenHeight / (Height * 1.5f));
        if (scale <= 1)
            return;
        var (width, height) = ((int)(Width * scale), (int)(Height * scale));
        var corner = Raylib.GetMonitorPosition(screen);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)corner.X + (screenWidth - width) / 2, (int)corner.Y + (screenHeight - height) / 2);
    }

    /// <summary>
    /// The size in which canvases and the mouse are counted. On a Retina screen the picture itself has more pixels: Raylib's render size.
    /// </summary>
    public Vector2 Size => new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    /// <summary>True while the window covers the whole screen, without a frame. F11 and Alt+Enter change it.</summary>
    public bool IsFullScreen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Raylib.ToggleBorderlessWindowed();
            // The window library would keep it in front of the program that the player switches to.
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
        }
    }

    /// <summary>
    /// Steps a world 60 times a second until it quits or the window is closed. Quality is lowered if the frame rate stays below 20, and
    /// raised again later.
    /// </summary>
    public void Run(World world)
    {
        ChooseFirstQuality();
        var clock = world.Clock;
        var last = clock.Now;
        var due = last;
        using var held = OperatingSystem.IsWindows() ? new HeldWindow(Step) : null;
        while (!world.IsQuitting)
        {
            // Wakes slightly early, because vertical sync at the same rate does the remaining wait.
            clock.WaitUntil(due - 0.001);
            Poll(world);
            Step();
            var input = world.Input;
            var isAltHeld = input.IsHeld(Key.LeftAlt) || input.IsHeld(Key.RightAlt);
            if (input.IsPressed(Key.F11) || isAltHeld && input.IsPressed(Key.Enter))
                IsFullScreen = !IsFullScreen;
        }

        void Step()
        {
            var now = clock.Now;
            due = Math.Max(due + StepTime, now);
            world.Step(now - last);
            // A window in the background may be drawn seldom or not at all.
            if (Raylib.IsWindowFocused())
                AdaptQuality(now - last);
            last = now;
        }
    }

    /// <summary>Takes the window off the screen for good. Worlds can still be stepped, and are no longer drawn.</summary>
    public void Hide() => Raylib.SetWindowState(ConfigFlags.HiddenWindow);

    /// <summary>Sets the picture that stands for the window in its title bar and in the task bar.</summary>
    public void SetIcon(Texture icon)
    {
        fixed (byte* pixels = icon.Pixels.Span)
            Raylib.SetWindowIcon(
                new Raylib_cs.Image
                {
                    Data = pixels,
                    Width = icon.Width,
                    Height = icon.Height,
                    Mipmaps = 1,
                    Format = PixelFormat.UncompressedR8G8B8A8,
                }
            );
    }

    /// <summary>How well worlds are drawn. <see cref="Run"/> adapts it to what the machine can do.</summary>
    public PictureQuality Quality
    {
        get => _world.Quality;
        set => _world.Quality = value;
    }

    /// <summary>A software renderer stays at the lowest quality, which it would only reach after many slow frames otherwise.</summary>
    internal void ChooseFirstQuality()
    {
        if (!Gl.IsSoftware)
            return;
        Quality = PictureQuality.Simple;
        _adaptiveQuality = new AdaptiveQuality(Quality);
    }

    /// <summary>Notes the seconds that a step took.</summary>
    internal void AdaptQuality(double seconds) => Quality = _adaptiveQuality.Choose(Quality, seconds);

    /// <summary>
    /// Polls the events of the window, the keyboard and the mouse. Call it once before each step, unless <see cref="Run"/> does.
    /// </summary>
    public void Poll(World world)
    {
        Polls++;
        Raylib.PollInputEvents();
        if (Raylib.WindowShouldClose())
            world.Quit();
    }

    /// <inheritdoc/>
    public void Draw(World world)
    {
        // On Windows the size of a minimised window is zero.
        if (Raylib.IsWindowMinimized() || Raylib.IsWindowHidden())
            return;
        Paint(world);
        Raylib.SwapScreenBuffer();
    }

    /// <summary>Draws a world as the window would show it now.</summary>
    public Texture Capture(World world)
    {
        Paint(world);
        var width = Raylib.GetRenderWidth();
        var height = Raylib.GetRenderHeight();
        var pixels = new byte[width * height * 4];
        Gl.PixelStorei(Gl.PackAlignment, 1);
        for (var row = 0; row < height; row++)
            fixed (byte* start = &pixels[(height - 1 - row) * width * 4])
                Gl.ReadPixels(0, row, width, 1, Gl.Rgba, Gl.UnsignedByte, start);
        return new Texture("picture", width, height, pixels);
    }

    void Paint(World world)
    {
        _textures.FreeCollected();
        _world.Draw(world, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        _canvas.Draw(world, Size);
    }

    /// <summary>Closes the window.</summary>
    public void Dispose()
    {
        if (Raylib.IsWindowReady())
            Raylib.CloseWindow();
    }

    /// <summary>
    /// The window library's log callback. After reporting that no window can be created the library crashes, so this is the last chance for
    /// an orderly exit.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* text, sbyte* values)
    {
        if (level < (int)TraceLogLevel.Warning)
            return;
        var message = Logging.GetLogMessage((nint)text, (nint)values);
        // These codes mean no OpenGL, too old a version, no pixel format or no display. After start-up they indicate lesser problems.
        if (
            !Raylib.IsWindowReady()
            && Array.Exists(
                ["65542", "65543", "65545", "65550"],
                code => message.StartsWith("GLFW: Error: " + code, StringComparison.Ordinal)
            )
        )
        {
            new MessageConsole().FatalError(WhatIsMissing(message[(message.LastIndexOf(": ", StringComparison.Ordinal) + 2)..].Trim()));
            Environment.Exit(1);
        }
        new MessageConsole().Warning(message);
    }

    static string WhatIsMissing(string reason)
    {
        if (!OperatingSystem.IsLinux())
            return $"No window could be opened ({reason}). A graphics driver with OpenGL 3.3 is needed: install the latest one for your graphics card.";
        if (Environment.GetEnvironmentVariable("DISPLAY") is not { Length: > 0 })
            return "There is no screen: the variable DISPLAY is not set. Start the program on a desktop, or under a virtual screen: xvfb-run -s '-screen 0 1280x720x24' <program>";
        return $"No window could be opened ({reason}). A screen with OpenGL 3.3 is needed; on Debian and Ubuntu the packages libgl1, libglx-mesa0 and libgl1-mesa-dri provide it.";
    }
}
