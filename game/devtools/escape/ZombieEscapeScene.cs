/*
 * Generates a level from a seed, checks that its parts join up, and offers a view into nine of
 * them. Furnish replaces the level, and the steps look up parts in _level only when they run, so
 * they follow the latest one.
 */
namespace Game.DevTools;

/// <summary>Levels of zombie escape as their seeds make them, seen from above and along the street.</summary>
[SceneGroup(SceneGroup.Battle)]
sealed class ZombieEscapeScene : DeveloperScene
{
    readonly Vector3 _eye = new(0, 1.7f, 3);

    Camera _camera = null!;
    List<MapPart> _level = [];
    int _seed;

    protected override void Build()
    {
        AddDaylight();
        // Must exist before Furnish, which aims it.
        _camera = AddCamera(default, default);
        Furnish();
        Step("Another level", Furnish);
        // Pairs each part with its successor and allows a centimetre for rounding.
        Check(
            "It goes on from part to part",
            () =>
                _level
                    .Zip(_level.Skip(1))
                    .All(pair => Vector3.Distance(pair.First.ConnectorOut.Position, pair.Second.ConnectorIn.Position) < 0.01f)
        );
        for (var part = 0; part < 9; part++)
        {
            // A for loop has one variable for all its turns; without this copy every step would
            // read 9 when it runs.
            var place = part;
            Step(
                $"Into part {place + 1}",
                () => Look(_level[place].ConnectorIn.Position + _eye, _level[place].ConnectorOut.Position + _eye)
            );
        }
    }

    void Furnish()
    {
        _level.ForEach(part => part.Object.Destroy());
        // The seed is raised first, so levels start at seed 1 and come in the same order on every
        // run.
        _level = ZombieEscapeMapGenerator.BuildMap(World, ++_seed, serverMap: false);
        Look(new(-34, 34, -44), _level[1].Transform.Position);
    }

    void Look(Vector3 from, Vector3 at)
    {
        _camera.Transform.Position = from;
        _camera.Transform.LookAt(at);
    }
}
