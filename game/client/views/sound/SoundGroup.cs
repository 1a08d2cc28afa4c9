namespace Game.Sound;

public class SoundInfo
{
    /// <summary>The name that callers play the sound by.</summary>
    public required string SoundName { get; init; }

    public string Category { get; init; } = SoundManager.Effects;

    public required SoundClip Clip { get; init; }

    /// <summary>The id of the pool of its audio sources, set at registration.</summary>
    public string AudioSourceTemplateName { get; set; } = "";
}

/// <summary>A sound, and the template of the source that plays it.</summary>
public record SoundSourceInfo(SoundInfo Info, AudioSource SourceTemplateSetting);

/// <summary>Sounds that are loaded and released together.</summary>
public class SoundGroup(string groupID = "", params IReadOnlyList<SoundSourceInfo> sounds) : IEnumerable<SoundSourceInfo>
{
    readonly Dictionary<string, SoundSourceInfo> _found = [];

    public string GroupID { get; } = groupID;

    public SoundSourceInfo GetSound(string id)
    {
        if (!_found.TryGetValue(id, out var sound))
            _found[id] = sound =
                sounds.FirstOrDefault(sound => sound.Info.SoundName == id)
                ?? throw new KeyNotFoundException($"Not found sound: '{id}' in soundGroup: '{GroupID}'");
        return sound;
    }

    public IEnumerator<SoundSourceInfo> GetEnumerator() => sounds.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
