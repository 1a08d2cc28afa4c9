using Game.Sound;

namespace Client.Views;

/// <summary>The sound groups of a fight. Each is made once for a world and shared by all copies of the templates that use it.</summary>
public static class BattleSounds
{
    public const string Steps = "steps";
    public const string Character = "character";

    public static IEnumerable<string> Weapons => WeaponLook.All.Select(look => look.Sounds).Distinct();

    public static void Register(Library library)
    {
        foreach (var folder in Weapons)
            Add(library, folder, "weapons", isSpatial: true);
        Add(library, Steps, "steps", isSpatial: false);
        Add(library, Character, "character", isSpatial: true);
    }

    public static SoundGroup GetSounds(this World world, string folder) =>
        world.Resources.Require<SoundGroupContainer>(PathOf(folder)).Group;

    static void Add(Library library, string folder, string category, bool isSpatial) =>
        library.AddTemplate(
            PathOf(folder),
            root => root.Add<SoundGroupContainer>().Group = SoundRoot.LoadGroup(root.World, folder, category, isSpatial)
        );

    static string PathOf(string folder) => "Sound/Group_" + folder;
}
