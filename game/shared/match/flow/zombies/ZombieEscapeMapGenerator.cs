/*
 * Builds a level by copying section templates and joining each one's entry connector to the exit
 * of the one before. BuildMap loads and checks all three template lists, then adds a start, middle
 * sections until the length is reached, and an end. Each Add draws one random number, so the
 * number and order of draws are part of what a seed means: an extra draw on only one side would
 * give server and client different levels.
 */
namespace Game.Match;

/// <summary>
/// Chains a start section, middle sections and an end section. The same seed gives the same level, so only the seed is replicated.
/// </summary>
public static class ZombieEscapeMapGenerator
{
    const string Config = ZombieEscapeMapConfig.Path;

    /// <param name="serverMap">Whether to put the level on the server's physics layer and hide it.</param>
    public static List<MapPart> BuildMap(World world, int randomSeed, bool serverMap)
    {
        var config =
            world.Resources.Load<ZombieEscapeMapConfig>(Config)
            ?? throw new InvalidOperationException($"There is no resource \"{Config}\".");
        var start = Load(config.StartMapPart);
        var middle = Load(config.MapParts);
        var end = Load(config.EndMapPart);
        var random = new RandomNumbers((ulong)randomSeed);
        var parts = new List<MapPart>();
        Add(start);
        // The end section is not counted. With sections of 80 m and a limit of 600, the start
        // gives 80 and seven middle sections bring it to 640, which makes nine sections in all.
        for (var length = parts[0].Length; length < config.MaxLevelLength; length += parts[^1].Length)
            Add(middle);
        Add(end);
        return parts;

        void Add(List<MapPart> choice)
        {
            var part = world.Copy(choice[random.Int(0, choice.Count)]);
            if (serverMap)
                MakeServers(part);
            // The part joins the list only after it is placed, because the last entry must still
            // be the previous section. For the start there is none.
            Place(part.Transform, part.ConnectorIn, parts.LastOrDefault()?.ConnectorOut);
            parts.Add(part);
        }

        // Checks every template of a list, even those that the seed will not choose, so a bad
        // configuration fails for each seed and before anything is copied.
        List<MapPart> Load(List<string> paths)
        {
            List<MapPart> templates =
            [
                .. paths.Select(path =>
                    world.Resources.Load<MapPart>(path)
                    ?? throw new InvalidOperationException($"{Config} names \"{path}\", which is not a map part.")
                ),
            ];
            if (templates.Count == 0)
                throw new InvalidOperationException($"{Config} needs at least one part for the start, the middle and the end.");
            // With such a section the level would never reach its length.
            if (templates.FindIndex(part => part.Length <= 0) is var wrong and >= 0)
                throw new InvalidOperationException(
                    $"The map part \"{paths[wrong]}\" is {templates[wrong].Length} m long. It must be longer than 0."
                );
            return templates;
        }
    }

    /// <summary>
    /// Renderers are only disabled, on inactive objects too, so that none shows if its object is
    /// activated later.
    /// </summary>
    static void MakeServers(MapPart part)
    {
        var renderers = new List<Renderer>();
        part.Object.GetAllBelow(renderers, alsoInactive: true);
        foreach (var renderer in renderers)
            renderer.IsEnabled = false;
        ManagerServerStaticMapInitializer.MoveLevel(part.Transform);
    }

    static void Place(Transform part, Transform connectorIn, Transform? previousOut)
    {
        // With the root at the origin and unrotated, the connector's world position equals its
        // offset from the root, which the next step relies on.
        part.Set(default, Quaternion.Identity);
        // Turns the offset with the previous exit and subtracts it, so that the entry lands on
        // that exit. For an unrotated exit at z = 100 and an entry at z = -40 the root goes to z =
        // 140.
        if (previousOut is not null)
            part.Set(previousOut.Position - Vector3.Transform(connectorIn.Position, previousOut.Rotation), previousOut.Rotation);
    }
}
