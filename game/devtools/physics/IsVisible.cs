namespace Game.DevTools;

/// <summary>Logs in each frame whether a camera sees its object.</summary>
public sealed class IsVisible : Component
{
    protected override void Frame() =>
        World.Host.Console.Info(Object.Get<Renderer>() is { IsVisible: true } ? "Object is visible" : "Object is no longer visible");
}
