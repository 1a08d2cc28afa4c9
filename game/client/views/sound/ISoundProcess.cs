namespace Game.Sound;

/// <summary>One sound that is playing.</summary>
public interface ISoundProcess
{
    bool IsComplete { get; }

    float Volume { get; set; }

    void Process();

    void ProcessStart();
}
