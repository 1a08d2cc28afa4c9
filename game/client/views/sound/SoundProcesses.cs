using Engine;
using EngineCore.Pool;

namespace Game.Sound;

/// <summary>One sound that is playing.</summary>
public interface ISoundProcess
{
    bool IsComplete { get; }

    float Volume { get; set; }

    void Process();

    void ProcessStart();
}

public class SoundFollowTransformProcess : GenericPoolable, ISoundProcess
{
    /// <summary>Without one, or once it is gone, the sound stays where it is.</summary>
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
        (Source, SourcePoolable) = (null!, null!);
    }
}

/// <summary>What is playing of one sound.</summary>
public class SoundProcessInfo : GenericPoolable
{
    /// <summary>Empty places are taken again.</summary>
    public List<SoundFollowTransformProcess?> Processes { get; } = [];

    /// <summary>At most one for an object, by the object's number.</summary>
    public Dictionary<int, SoundFollowTransformProcess> OnePlayProcesses { get; } = [];

    /// <summary>Of whatever is played next.</summary>
    public float Volume { get; set; } = 1;

    public string Category { get; set; } = "";

    protected override void PreDispose()
    {
        Processes.Clear();
        OnePlayProcesses.Clear();
        (Volume, Category) = (1, "");
    }
}

public class AudioSourcePoolable : EnginePoolableObject
{
    public AudioSource Source { get; set; } = null!;

    public override void Use() => Source.IsEnabled = true;

    protected override void PreDispose() => Source.IsEnabled = false;
}

public class AudioSourcesPool : EngineObjectsPool<AudioSource>
{
    protected override IPoolable MakePoolableComponent(AudioSource target)
    {
        var poolable = target.Object.Get<AudioSourcePoolable>() ?? target.Object.Add<AudioSourcePoolable>();
        (poolable.Target, poolable.Source) = (target, target);
        return poolable;
    }
}
