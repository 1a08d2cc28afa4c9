/*
 * Checks which characters a registered visibility processor reports as seen. The observer's shoot
 * pivot is the eye, and the manager fills `VisibleCharacters` while the skirmish runs, so a few
 * steps must pass after each change before the result is read. The scene is then narrowed by a
 * wall and by the removal of a controller.
 */
namespace Tests.Simulation;

public class SightTests : IDisposable
{
    readonly Skirmish _skirmish = new();

    ManagerCheckVisibleServer Manager => _skirmish.Battle.Get<ManagerCheckVisibleServer>();

    public void Dispose() => _skirmish.Dispose();

    [Fact]
    public void AnObserverSeesWhomHeLooksForUnlessAWallHidesAllOfHim()
    {
        var observer = _skirmish.Add(TeamNumber.First, 0);
        var enemy = _skirmish.Add(TeamNumber.Second, 4);
        var behind = _skirmish.Add(TeamNumber.Second, 6);
        _skirmish.Add(TeamNumber.First, -4);
        // He is an enemy close to the observer with nothing in between, so only the filter added
        // below can keep him out of the result.
        var filtered = _skirmish.Add(TeamNumber.Second, 0, -1);
        // A character whose creation failed has a model but no controller.
        _skirmish.Battle.Get<ManagerNetworkModelsCharacters>().CreateModel("def_character", new(60000)).Team.Value = TeamNumber.Second;
        var eyes = new ServerVisibilityCheckerProcessor
        {
            FromCheckPosition = observer.CharacterSceneObjectsSettings.PivotShoot,
            TeamOwner = TeamNumber.First,
        };
        eyes.UnionTypes.Add(UnionType.Enemy);
        eyes.Filters.Add(model => model != filtered.Model);
        Manager.RegisterVisibilityProcessor(eyes);

        _skirmish.Run(3);
        Assert.Equal([enemy.ID, behind.ID], eyes.VisibleCharacters.Keys.Order());
        var seen = eyes.VisibleCharacters[enemy.ID];
        // The four visible points are one of the head and three of the body.
        Assert.Equal((4, 1, 3), (seen.VisiblePoints.Count, seen.HeadVisiblePoints.Count, seen.BodyVisiblePoints.Count));

        // The wall stands between the enemy at 4 and the one at 6, so it hides only the farther
        // one from the observer, and hides the enemy from the farther one.
        _skirmish.AddWall(5);
        _skirmish.Run(3);
        Assert.Equal([enemy.ID], eyes.VisibleCharacters.Keys);
        Assert.True(Manager.CheckVisibleCharacterFromPosition(enemy.ID, observer.CharacterSceneObjectsSettings.PivotShoot.Position));
        Assert.False(Manager.CheckVisibleCharacterFromPosition(enemy.ID, behind.CharacterSceneObjectsSettings.PivotShoot.Position));

        _skirmish.Battle.Get<ManagerControllerCharacters>().RemoveController(enemy.ID);
        _skirmish.Run(3);
        Assert.Empty(eyes.VisibleCharacters);
    }
}
