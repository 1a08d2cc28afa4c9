namespace Engine;

public sealed partial class World
{
    /// <summary>Pools hide what they keep far above everything and leave it active. Up there nothing is posed and no trail is left.</summary>
    internal const float OutOfSight = 50_000;

    /// <summary>Cameras, lights and renderers.</summary>
    public Visuals Visuals => field ??= new(this);
}
