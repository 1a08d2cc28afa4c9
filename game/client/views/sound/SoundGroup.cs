using System.Collections;
using Engine;

namespace Game.Sound;

public class SoundInfo
{
    /// <summary>What callers play it by.</summary>
    public required string SoundName { get; init; }

    public string Category { get; init; } = SoundManager.Effects;

    public required SoundClip Clip { get; init; }

    /// <summary>The pool that its sources come from. Filled when the sound is registered.</summary>
    public string AudioSourceTemplateName { get; set; } = "";
}

/// <summary>A sound, and the template of the source that plays it.</summary>
public record SoundSourceInfo(SoundInfo Info, AudioSource SourceTemplateSetting);

/// <summary>Sounds that come and go together.</summary>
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
