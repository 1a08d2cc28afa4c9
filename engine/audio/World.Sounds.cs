namespace Engine;

public sealed partial class World
{
    /// <summary>Loads and releases the data of sounds.</summary>
    public Sounds Sounds => field ??= new(this);

    partial void StepSounds() => Sounds.Step();
}

public sealed partial class Host
{
    /// <summary>The loudspeaker, if there is one.</summary>
    public ISpeaker? Speaker { get; init; }
}
