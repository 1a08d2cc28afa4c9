namespace Engine;

/// <summary>The ears: spatial sounds are heard from here. One is enough; of several the first that was enabled counts.</summary>
public sealed class AudioListener : Component
{
    /// <inheritdoc/>
    protected internal override void Enabled() => World.Sounds.Listeners.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Sounds.Listeners.Remove(this);
}
