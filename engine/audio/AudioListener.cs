namespace Engine;

/// <summary>The position from which spatial sounds are heard. Of several listeners, the first one enabled is used.</summary>
public sealed class AudioListener : Component
{
    /// <inheritdoc/>
    protected internal override void Enabled() => World.Sounds.Listeners.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Sounds.Listeners.Remove(this);
}
