namespace Engine;

public sealed partial class World
{
    /// <summary>Keys, mouse and fingers.</summary>
    public InputState Input => field ??= new(this);

    partial void ReadInput()
    {
        Input.Step();
        LayOut();
        Pointers.Step();
    }
}

public sealed partial class Host
{
    /// <summary>Keyboard, mouse and touch screen, if there are any.</summary>
    public IDevices? Devices { get; init; }
}
