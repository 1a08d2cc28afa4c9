namespace Game.Sound;

/// <summary>Creates the sound service. Each folder of content/sounds is a group, and each file a sound of that name.</summary>
public static class SoundRoot
{
    const string Flat = "Sound/SoundFlat";
    const string Spatial = "Sound/SoundSpatial";
    const string SpatialFar = "Sound/SoundSpatialFar";

    // The effect categories and their voice limits.
    static readonly (string Name, int MaxVoices)[] _categories =
    [
        ("ui", 8),
        ("weapons", 24),
        ("steps", 12),
        ("character", 12),
        ("battle", 8),
    ];

    /// <summary>Registers the audio source templates.</summary>
    public static void Register(Library library)
    {
        library.AddTemplate(Flat, source => source.Add<AudioSource>());
        library.AddTemplate(Spatial, source => source.Add<AudioSource>(spatial => spatial.IsSpatial = true));
        library.AddTemplate(
            SpatialFar,
            source =>
                source.Add<AudioSource>(far =>
                {
                    far.IsSpatial = true;
                    far.FullDistance = 12;
                    far.MaxDistance = 100;
                })
        );
    }

    /// <summary>Creates the sound manager, which survives scene loads. The caller injects and initialises it.</summary>
    public static SoundManager Create(World world)
    {
        var root = world.Create("Sounds");
        root.Keep();
        var effects = root.Add<SoundCategory>(category =>
        {
            category.CategoryName = SoundManager.Effects;
            category.MaxSoundCount = 24;
        });
        effects.SubCategories =
        [
            .. _categories.Select(part => root.Add<SoundCategory>(category => (category.CategoryName, category.MaxSoundCount) = part)),
        ];
        return root.Add<SoundManager>(manager =>
        {
            manager.MusicSource = root.Add<AudioSource>();
            manager.PlayLists = [new("LobbyPlaylist", LoadMusic(world, "lobby")), new("GamePlaylist", LoadMusic(world, "battle"))];
            manager.SoundGroups = [LoadGroup(world, "ui", "ui")];
        });
    }

    /// <summary>Loads a folder as a group of 2D or spatial sounds.</summary>
    public static SoundGroup LoadGroup(World world, string folder, string category = SoundManager.Effects, bool isSpatial = false) =>
        new(
            folder,
            [
                .. LoadClips(world, folder + "/")
                    .Select(sound => new SoundSourceInfo(
                        new SoundInfo
                        {
                            SoundName = sound.Name,
                            Category = category,
                            Clip = sound.Clip,
                        },
                        world.Resources.Load<AudioSource>(
                            !isSpatial ? Flat
                            : CarriesFar(sound.Name) ? SpatialFar
                            : Spatial
                        )!
                    )),
            ]
        );

    /// <summary>Shots and explosions are heard as far as people fight; a magazine is not.</summary>
    static bool CarriesFar(string sound) =>
        sound.EndsWith("Shot", StringComparison.Ordinal) || sound.StartsWith("explosion", StringComparison.Ordinal);

    static IReadOnlyList<SoundClip> LoadMusic(World world, string place) =>
        [.. LoadClips(world, "music/" + place).Select(piece => piece.Clip)];

    static IEnumerable<(string Name, SoundClip Clip)> LoadClips(World world, string start) =>
        from path in world.Host.Library.Paths
        where path.StartsWith("sounds/" + start, StringComparison.Ordinal)
        let clip = world.Resources.Load<SoundClip>(path)
        select (path[("sounds/" + start).Length..], clip);
}
