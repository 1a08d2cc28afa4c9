/*
 * Starts sounds by name, moves them with their targets and counts them against their categories.
 * Initialize must run before any sound is played: it fills the categories, starts the Playing
 * coroutine and registers the common groups through AddSoundGroup, which ties each sound name to a
 * clip and a source pool. A play call looks up the sound and its category, takes a source from
 * that pool in Start and keeps the instance in _soundsProcesses. Playing walks over these
 * instances, and End returns the finished ones and frees their voices. Music goes through
 * _musicPlayer instead and has no category.
 */
using System.Runtime.CompilerServices;
using EngineCore.Pool;

namespace Game.Sound;

/// <summary>
/// Plays the client's sounds by name. Groups are registered under a context that a scene releases when it ends. Sounds beyond their
/// category's voice limit are dropped.
/// </summary>
public class SoundManager : Component, IInitializable, IDisposable
{
    /// <summary>
    /// Buffer for the ids that Follow removes, kept between calls so that a pass needs no new list.
    /// </summary>
    readonly List<int> _endedSounds = [];

    /// <summary>The parent category of all sound effects.</summary>
    public const string Effects = "sound";

    const string OwnContext = "soundUI";
    const int Preloaded = 20;

    /// <summary>
    /// Holds its worlds weakly, so an entry does not keep a world alive that nothing else uses.
    /// </summary>
    static readonly ConditionalWeakTable<World, SoundManager> _ofWorlds = [];

    readonly Dictionary<string, Dictionary<string, SoundGroup>> _contextSoundGroups = [];
    readonly Dictionary<string, SoundInfo> _soundsInformation = [];
    /// <summary>
    /// Keyed by sound name. An entry stays after its last instance has ended, and is used again for
    /// the next one until Dispose clears them all.
    /// </summary>
    readonly Dictionary<string, SoundProcessInfo> _soundsProcesses = [];
    readonly Dictionary<string, SoundCategory> _soundCategories = [];
    readonly GenericPool<SoundProcessInfo> _soundProcessesPool = new();
    readonly GenericPool<SoundFollowTransformProcess> _playingPool = new();
    readonly MusicPlayListPlayer _musicPlayer = new();
    ICoroutineProcessor? _process;
    AudioListener? _audioListener;
    /// <summary>
    /// Outlives Dispose, so that a second Initialize does not set up the pools again.
    /// </summary>
    bool _poolInited;

    /// <summary>The world's earlier manager, which takes over again when a developer scene ends its own.</summary>
    SoundManager? _displaced;

    [Inject]
    ICoroutineManager _coroutineManager = null!;

    [Inject]
    IErrorHandler _errorHandler = null!;

    [Inject]
    PoolManager _poolManager = null!;

    public IReadOnlyList<MusicPlayList> PlayLists { get; set; } = [];

    /// <summary>
    /// Must be set before Initialize, which hands it to the music player.
    /// </summary>
    public AudioSource MusicSource { get; set; } = null!;

    public MusicPlaySetting MusicSettings { get; set; } = new();

    /// <summary>The groups that are available in every scene.</summary>
    public IReadOnlyList<SoundGroup> SoundGroups { get; set; } = [];

    public float MusicVolume
    {
        get => _musicPlayer.Volume.Value;
        set => _musicPlayer.Volume.Value = value;
    }

    /// <summary>
    /// Works only between Initialize and Dispose, as the category lookup throws while no categories
    /// are registered.
    /// </summary>
    public float SoundFXVolume
    {
        get => GetSoundCategory(Effects).Volume;
        set => SetVolumeCategorySound(Effects, value);
    }

    /// <summary>Finds the world's sound manager, for code without a container. Null in a world without sound.</summary>
    public static SoundManager? Of(World world) => _ofWorlds.TryGetValue(world, out var manager) ? manager : null;

    /// <summary>Plays a sound without letting a failure interrupt the caller.</summary>
    public static void TryPlay(Component source, string sound)
    {
        try
        {
            // An unknown sound name throws in GetSoundInfo and ends up in the report below; a
            // world without a manager just stays silent.
            Of(source.World)?.PlaySound(sound);
        }
        catch (Exception exception)
        {
            source.World.Report(exception, source);
        }
    }

    protected override void Woken()
    {
        // Must be read before the next line replaces the entry, or the earlier manager could not
        // be put back.
        _displaced = Of(World);
        _ofWorlds.AddOrUpdate(World, this);
    }

    protected override void Destroyed()
    {
        // A manager that has itself been displaced leaves the entry alone, since it belongs to the
        // newer one.
        if (Of(World) != this)
            return;
        if (_displaced.Exists())
            _ofWorlds.AddOrUpdate(World, _displaced);
        else
            _ofWorlds.Remove(World);
    }

    /// <summary>Initialises the manager in a scene that has no container.</summary>
    public void TEST_INIT(ICoroutineManager coroutineManager, IErrorHandler errorHandler, PoolManager poolManager)
    {
        // Sets the fields that injection would fill, so it has to come before Initialize, which
        // uses the coroutine manager and the error handler.
        _coroutineManager = coroutineManager;
        _errorHandler = errorHandler;
        _poolManager = poolManager;
    }

    public void Initialize()
    {
        if (!_poolInited)
        {
            _playingPool.Init(new PoolSettings { PreloadCount = Preloaded });
            _soundProcessesPool.Init(new PoolSettings { PreloadCount = Preloaded });
            _poolInited = true;
        }
        // The settings service applies the player's volumes later.
        MusicVolume = 0.2f;
        List<SoundCategory> categories = [];
        Object.GetAllBelow(categories, alsoInactive: true);
        foreach (var category in categories)
        {
            category.CurrentSoundsCount = 0;
            // Category names must be unique, as Add throws on a second one. This is also why
            // Dispose has to empty the dictionary before Initialize can run again.
            _soundCategories.Add(category.CategoryName, category);
            UpdateVolumeSoundCategory(category, category.Volume);
        }
        _process = _coroutineManager.StartCoroutine(Playing());
        _musicPlayer.Init(MusicSource, MusicSettings, _coroutineManager, _errorHandler);
        // The list is read only here, so groups assigned to SoundGroups later are not registered.
        foreach (var group in SoundGroups)
            AddSoundGroup(OwnContext, group);
    }

    /// <summary>
    /// Ends the music and the coroutine. Registered groups and sound names remain, but playing an
    /// effect throws until Initialize has registered the categories again.
    /// </summary>
    public void Dispose()
    {
        _musicPlayer.Stop();
        _soundCategories.Clear();
        _process?.Stop();
        _soundsProcesses.Clear();
    }

    /// <summary>Registers a group. On duplicate group ids or sound names the first one wins.</summary>
    public void AddSoundGroup(string context, SoundGroup group)
    {
        if (!_contextSoundGroups.TryGetValue(context, out var groups))
            _contextSoundGroups[context] = groups = [];
        groups.TryAdd(group.GroupID, group);
        foreach (var (info, template) in group)
        {
            World.Sounds.Load(info.Clip);
            // The template's name serves as the pool's id, by which Start finds a source. Sounds
            // with the same template share one pool, so it is created only for the first of them.
            info.AudioSourceTemplateName = template.Object.Name;
            _soundsInformation.TryAdd(info.SoundName, info);
            if (!_poolManager.ExistPool(template.Object.Name))
                _poolManager.CreatePool<AudioSource, AudioSourcesPool>(
                    template.Object.Name,
                    new EnginePoolSettings { Context = template, Root = Transform }
                );
        }
    }

    /// <summary>Unloads the audio data of a context's sounds. They can still be played.</summary>
    public void ResolveAllSoundGroupsByContext(string context)
    {
        // Removing the context along with reading it makes a second call do nothing, so the clips
        // are not released twice.
        if (!_contextSoundGroups.Remove(context, out var groups))
            return;
        foreach (var group in groups.Values)
        foreach (var (info, _) in group)
            World.Sounds.Release(info.Clip);
    }

    /// <summary>
    /// Each call adds an instance, so a sound can overlap itself, unlike with PlaySoundAtFirst.
    /// </summary>
    public void PlaySound(string sound) => Play(sound, null);

    public void PlaySoundAndFollow(string sound, EngineObject target) => Play(sound, target);

    /// <summary>Plays a sound, restarting it if it is already playing.</summary>
    public void PlaySoundAtFirst(string sound) => PlaySoundAtFirstAndFollow(sound, this);

    /// <summary>Plays a sound at a target, restarting it if it is already playing there.</summary>
    public void PlaySoundAtFirstAndFollow(string sound, EngineObject? target)
    {
        if (!target.Exists())
            return;
        var (info, category) = Find(sound);
        var playing = GetProcesses(sound, category);
        var id = target.Object.Id;
        // An instance found here still holds its voice, even if it has just ended and Follow has
        // not removed it yet. Restarting it therefore needs no check of the limit and no new
        // count.
        if (playing.OnePlayProcesses.TryGetValue(id, out var process))
        {
            // The target may have been in its pool meanwhile.
            process.Follow(target);
            // Moves the source before it plays, or the sound would begin at the old place and jump
            // at the next pass.
            process.Process();
            process.Source.Play();
        }
        else if (category.CurrentSoundsCount < category.MaxSoundCount)
            playing.OnePlayProcesses.Add(id, Start(info, category, playing, target));
    }

    /// <summary>Starts a playlist after the current music has faded out.</summary>
    public void PlayMusic(string playList)
    {
        var found = PlayLists.FirstOrDefault(known => known.PlayListName == playList);
        if (found is null or { Musics.Count: 0 })
            World.Host.Console.Error(found is null ? $"There is no playlist {playList}." : $"The playlist {playList} is empty.", Object);
        _musicPlayer.Play(found);
    }

    public void StopMusic() => _musicPlayer.CurrentModel.OnStop.Dispatch(this, GameEventArgs.Empty);

    public void SetVolumeCategorySound(string categoryName, float volume)
    {
        var category = GetSoundCategory(categoryName);
        // Values outside 0 to 1 are cut off, so 1.4 is stored as 1.
        category.Volume = Math.Clamp(volume, 0, 1);
        UpdateVolumeSoundCategory(category, category.Volume);
    }

    public SoundCategory GetSoundCategory(string categoryName) =>
        _soundCategories.GetValueOrDefault(categoryName)
        ?? throw new KeyNotFoundException($"{GetType().Name}. Not found category: {categoryName}");

    public SoundInfo GetSoundInfo(string sound) =>
        _soundsInformation.GetValueOrDefault(sound)
        ?? throw new KeyNotFoundException($"{GetType().Name}. Not found sound with id: '{sound}'");

    /// <summary>
    /// Searches the world only when no listener is remembered or the remembered one is gone.
    /// </summary>
    public AudioListener? GetAudioListener() => _audioListener.Exists() ? _audioListener : _audioListener = World.Find<AudioListener>();

    void Play(string sound, EngineObject? target)
    {
        var (info, category) = Find(sound);
        // With a limit of 8, the eighth sound still starts at a count of 7, and the ninth is
        // dropped at 8.
        if (category.CurrentSoundsCount >= category.MaxSoundCount)
            return;
        var playing = GetProcesses(sound, category);
        var process = Start(info, category, playing, target);
        // Takes the first slot that Follow has emptied: with A, null, C the new instance goes to
        // index 1 and the list stays at three.
        var free = playing.Processes.IndexOf(null);
        if (free < 0)
            playing.Processes.Add(process);
        else
            playing.Processes[free] = process;
    }

    (SoundInfo Info, SoundCategory Category) Find(string sound)
    {
        var info = GetSoundInfo(sound);
        return (info, GetSoundCategory(info.Category));
    }

    SoundProcessInfo GetProcesses(string sound, SoundCategory category)
    {
        if (_soundsProcesses.TryGetValue(sound, out var playing))
            return playing;
        playing = _soundProcessesPool.GetItem();
        // Copies the volume that already includes the parent's share. Later changes reach this
        // entry through UpdateVolumeSoundCategory, which finds it by the category's name.
        playing.Volume = category.ResultVolume;
        playing.Category = category.CategoryName;
        _soundsProcesses.Add(sound, playing);
        return playing;
    }

    /// <summary>
    /// Does not check the voice limit, so callers must do that first. The source has to be assigned
    /// before the volume, which is written straight to it, and the position is set before playing
    /// so that the sound begins at its target.
    /// </summary>
    SoundFollowTransformProcess Start(SoundInfo info, SoundCategory category, SoundProcessInfo playing, EngineObject? target)
    {
        var process = _playingPool.GetItem();
        process.Source = _poolManager.GetItemFromPool<AudioSource>(info.AudioSourceTemplateName, out var poolable);
        process.SourcePoolable = poolable;
        process.Follow(target);
        process.Source.Clip = info.Clip;
        process.Volume = playing.Volume;
        process.ProcessStart();
        process.Source.Play();
        // Counts only for the sound's own category, not for its parent. End takes it back.
        category.CurrentSoundsCount++;
        return process;
    }

    IEnumerator Playing()
    {
        while (true)
        {
            foreach (var playing in _soundsProcesses.Values)
                Follow(playing);
            yield return null;
        }
    }

    void Follow(SoundProcessInfo playing)
    {
        // Finished instances leave a null slot instead of being removed, so the indexes of the
        // others do not shift during the loop.
        for (var i = 0; i < playing.Processes.Count; i++)
        {
            if (playing.Processes[i] is not { } process)
                continue;
            if (!process.IsComplete)
                process.Process();
            if (!process.IsComplete)
                continue;
            End(playing, process);
            playing.Processes[i] = null;
        }

        var ended = _endedSounds;
        ended.Clear();
        // Finished ids are only collected here and removed after the loop, so the dictionary does
        // not change while it is read.
        foreach (var (id, process) in playing.OnePlayProcesses)
            if (process.IsComplete)
                ended.Add(id);
            else
                process.Process();
        foreach (var id in ended)
        {
            playing.OnePlayProcesses.Remove(id, out var process);
            End(playing, process!);
        }
    }

    /// <summary>
    /// Disposing the process also disposes its pooled source, so the caller must drop its own
    /// reference: both may be handed out again for another sound.
    /// </summary>
    void End(SoundProcessInfo playing, SoundFollowTransformProcess process)
    {
        GetSoundCategory(playing.Category).CurrentSoundsCount--;
        process.Dispose();
    }

    void UpdateVolumeSoundCategory(SoundCategory category, float volume)
    {
        // Passes the product of the volumes down the tree. With the effects at 0.5 and weapons at
        // 0.8, weapon sounds get 0.4, both those playing and those started later. The inner
        // category's own Volume stays 0.8, so setting the effects back to 1 restores it.
        category.ResultVolume = volume;
        foreach (var playing in _soundsProcesses.Values)
        {
            if (playing.Category != category.CategoryName)
                continue;
            playing.Volume = volume;
            foreach (var process in playing.Processes)
                process?.Volume = volume;
            foreach (var process in playing.OnePlayProcesses.Values)
                process.Volume = volume;
        }
        foreach (var inner in category.SubCategories)
            UpdateVolumeSoundCategory(inner, inner.Volume * volume);
    }
}
