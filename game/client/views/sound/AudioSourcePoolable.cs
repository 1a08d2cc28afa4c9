/*
 * Ties the audio source's enabled state to pooling: on at Use, off at PreDispose.
 */
using EngineCore.Pool;

namespace Game.Sound;

public class AudioSourcePoolable : EnginePoolableObject
{
    public AudioSource Source { get; set; } = null!;

    public override void Use() => Source.IsEnabled = true;

    protected override void PreDispose() => Source.IsEnabled = false;
}
