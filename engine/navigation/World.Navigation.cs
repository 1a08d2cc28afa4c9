namespace Engine;

public sealed partial class World
{
    /// <summary>The world's path finding.</summary>
    public Navigation Navigation => field ??= new Navigation();
}
