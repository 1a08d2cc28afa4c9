using Engine;
using EngineCore.Pool;

namespace Game.Sound;

public class SoundFollowTransformProcess : GenericPoolable, ISoundProcess
{
    /// <summary>The transform to follow. Without one, or after it is destroyed, the sound stays in place.</summary>
    public Transform? TransformTarget { get; set; }

    public AudioSource Source { get; set; } = null!;

    public IPoolable SourcePoolable { get; set; } = null!;

    public bool IsComplete => !Source.IsPlaying;

    public float Volume
    {
        get => Source.Volume;
        set => Source.Volume = value;
    }

    public void Process()
    {
        if (TransformTarget.Exists())
            Source.Transform.Position = TransformTarget.Position;
    }

    public void ProcessStart() => Process();

    protected override void PreDispose()
    {
        TransformTarget = null;
        SourcePoolable.Dispose();
        Source = null!;
        SourcePoolable = null!;
    }
}
