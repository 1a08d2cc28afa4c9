namespace Tests.EngineLayer;

/// <summary>A world with one canvas and a mouse that is moved by hand.</summary>
sealed class Stage
{
    public Stage(int width = 1280, int height = 720)
    {
        Screen = new NoScreen { Size = new Vector2(width, height) };
        World = new World(new Host { Screen = Screen, Clock = new ManualClock() });
        World.Error += (error, _) => Errors.Add(error);
        Canvas = World.Create("Canvas").Add<Canvas>();
    }

    public NoScreen Screen { get; }

    public World World { get; }

    public Canvas Canvas { get; }

    public List<Exception> Errors { get; } = [];

    public InputFeed Hands => World.Input.Feed;

    /// <summary>An image pinned to the canvas' lower left corner.</summary>
    public Image Box(string name, float x, float y, float width, float height, Transform? parent = null)
    {
        var made = World.Create(name, parent ?? Canvas.Transform);
        made.Rectangle.Pin(Alignment.LowerLeft, x, y, width, height);
        return made.Add<Image>();
    }

    public void Step(int times = 1)
    {
        for (var i = 0; i < times; i++)
            World.Step(1 / 60.0);
    }

    public void Press(float x, float y)
    {
        Hands.MoveMouse(new Vector2(x, y));
        Hands.Set(Key.MouseLeft, true);
        Step();
    }

    public void Drag(float x, float y)
    {
        Hands.MoveMouse(new Vector2(x, y));
        Step();
    }

    public void Release()
    {
        Hands.Set(Key.MouseLeft, false);
        Step();
    }

    /// <summary>Clicks and waits long enough that the next click is none of a double click.</summary>
    public void Click(float x, float y)
    {
        Press(x, y);
        Release();
        Step(25);
    }
}
