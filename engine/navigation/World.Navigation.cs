namespace Engine;

public sealed partial class World
{
    /// <summary>Where one can walk in this world, and how to get there.</summary>
    public Navigation Navigation => field ??= new Navigation();
}
