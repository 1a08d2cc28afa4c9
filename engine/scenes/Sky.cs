namespace Engine;

/// <summary>A scene's sky colours, ambient light and fog.</summary>
public sealed class Sky : Component
{
    /// <summary>The sky straight above.</summary>
    public Color Zenith { get; set; } = Color.Hex("#3F80CE");

    /// <summary>The sky where it meets the ground; distant things fade to it.</summary>
    public Color Horizon { get; set; } = Color.Hex("#CFE0EA");

    /// <summary>Below the horizon.</summary>
    public Color Ground { get; set; } = Color.Hex("#8C8478");

    /// <summary>How much of the sky clouds cover, 0 to 1.</summary>
    public float Clouds { get; set; } = 0.5f;

    /// <summary>Soft light on what faces up.</summary>
    public Color LightFromAbove { get; set; } = Color.Hex("#9AB0D6");

    /// <summary>Soft light on what faces down.</summary>
    public Color LightFromBelow { get; set; } = Color.Hex("#A08C76");

    /// <summary>Metres at which fog begins.</summary>
    public float FogStart { get; set; } = 40;

    /// <summary>Metres at which fog hides everything it is allowed to.</summary>
    public float FogEnd { get; set; } = 400;

    /// <summary>How much of a distant thing fog may hide, 0 to 1.</summary>
    public float FogMax { get; set; } = 0.8f;

    /// <inheritdoc/>
    protected internal override void Enabled() => World.Visuals.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Visuals.Remove(this);
}
