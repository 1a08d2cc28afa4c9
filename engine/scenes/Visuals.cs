namespace Engine;

/// <summary>What there is to see in a world.</summary>
public sealed class Visuals
{
    /// <summary>The cameras that draw now, in their order; those that need a target and have none are left out.</summary>
    public IReadOnlyList<Camera> Cameras => throw new NotImplementedException();

    /// <summary>The lights that shine now.</summary>
    public IReadOnlyList<Light> Lights => throw new NotImplementedException();

    /// <summary>The sky that was enabled last, or null.</summary>
    public Sky? Sky => throw new NotImplementedException();

    /// <summary>All renderers that are enabled, seen or not.</summary>
    public IReadOnlyList<Renderer> Renderers => throw new NotImplementedException();
}

public sealed partial class World
{
    /// <summary>Cameras, lights and renderers.</summary>
    public Visuals Visuals => throw new NotImplementedException();
}
