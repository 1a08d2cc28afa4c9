using EngineCore.Pool;

namespace Game.Sound;

public class SoundFollowTransformProcess : GenericPoolable, ISoundProcess
{
    Transform? _target;
    EnginePoolableObject? _pooled;
    int _returns;

    public AudioSource Source { get; set; } = null!;

    public IPoolable SourcePoolable { get; set; } = null!;

    public bool IsComplete => !Source.IsPlaying;

    public float Volume
    {
        get => Source.Volume;
        set => Source.Volume = value;
    }

    /// <summary>
    /// Sets what to follow. Once that is destroyed or has gone back to its pool, and without a target, the sound stays in place.
    /// </summary>
    public void Follow(EngineObject? target)
    {
        _target = target?.Object.Transform;
        _pooled = target?.Object.GetAbove<EnginePoolableObject>();
        _returns = _pooled?.Returns ?? 0;
    }

    public void Process()
    {
        if (_target.Exists() && (_pooled is null || _pooled.Returns == _returns))
            Source.Transform.Position = _target.Position;
    }

    public void ProcessStart() => Process();

    protected override void PreDispose()
    {
        Follow(null);
        SourcePoolable.Dispose();
        Source = null!;
        SourcePoolable = null!;
    }
}
