using EngineCore.Pool;

namespace Game.Sound;

/// <summary>The playing instances of one sound.</summary>
public class SoundProcessInfo : GenericPoolable
{
    /// <summary>Playing instances; null slots are reused.</summary>
    public List<SoundFollowTransformProcess?> Processes { get; } = [];

    /// <summary>At most one instance per object, by object id.</summary>
    public Dictionary<int, SoundFollowTransformProcess> OnePlayProcesses { get; } = [];

    /// <summary>The volume of instances started from now on.</summary>
    public float Volume { get; set; } = 1;

    public string Category { get; set; } = "";

    protected override void PreDispose()
    {
        Processes.Clear();
        OnePlayProcesses.Clear();
        Volume = 1;
        Category = "";
    }
}
