/*
 * Reuses an AudioSourcePoolable already on the source's object, or adds one, and points both its
 * references at the source.
 */
using EngineCore.Pool;

namespace Game.Sound;

public class AudioSourcesPool : EngineObjectsPool<AudioSource>
{
    protected override IPoolable MakePoolableComponent(AudioSource target)
    {
        var poolable = target.Object.Get<AudioSourcePoolable>() ?? target.Object.Add<AudioSourcePoolable>();
        poolable.Target = target;
        poolable.Source = target;
        return poolable;
    }
}
