using EngineCore.Pool;

namespace Game.Sound;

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
        Volume = 1;
        Category = "";
    }
}
