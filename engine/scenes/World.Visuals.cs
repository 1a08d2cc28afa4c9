namespace Engine;

public sealed partial class World
{
    /// <summary>
    /// The height in metres above which pools keep their unused objects, which stay active. Animators do not pose them, and trails ignore
    /// them.
    /// </summary>
    internal const float OutOfSight = 50_000;

    /// <summary>Cameras, lights and renderers.</summary>
    public Visuals Visuals => field ??= new(this);
}
