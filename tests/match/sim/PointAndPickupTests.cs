/*
 * Checks healing pickups and capture points in a battle with characters that are placed by hand. A
 * test adds fighters to the skirmish, moves, hurts or kills them, runs some steps and reads the
 * models. Capture points are not there from the start; CreatePoint sets them up in the battle's
 * container with a capture time of the test's choice. The step counts go with about 30 steps to a
 * second.
 */
namespace Tests.Simulation;

public class PointAndPickupTests : IDisposable
{
    static readonly Vector3 _away = new(0, 0, -27);

    /// <summary>
    /// xUnit creates a new instance for each test case and disposes it afterwards, so no battle
    /// carries over to another test.
    /// </summary>
    readonly Skirmish _skirmish = new();

    public void Dispose() => _skirmish.Dispose();

    [Fact]
    public void APickupHealsOneWhoIsHurtAndComesBack()
    {
        // Reads the amounts from the definition, so that the test follows the game's data when
        // they change.
        var figures = (IDefinitionComponented)_skirmish.Battle.Get<IDefinitionHolder>()["Def_Heal"];
        var heal = ((DefinitionComponentFloat)figures.Components["heal"]).Value;
        var cooldown = ((DefinitionComponentFloat)figures.Components["cooldown"]).Value;
        // A pickup lies at (15, 0, -20), where these characters stand.
        var healthy = _skirmish.Add(TeamNumber.First, 15, 7);
        var dead = _skirmish.Add(TeamNumber.First, 15, 7.2f);
        dead.Kill();
        var pickup = (ModelHealMapObject)
            _skirmish.Battle.Get<ManagerNetworkModelsMapObject>().Models.Values.Single(model => model.DefinitionID == "Heal_1_First");
        _skirmish.Run(3);
        // Neither a character at full health nor a dead one uses up the pickup.
        Assert.Equal(DestroyableState.Normal, pickup.State.Value.Value);
        Assert.Equal(StateCharacter.Die, dead.Model.State.Value);

        // Hurt sets the health that remains: 99 is healed to the maximum of 100 here, and Hurt(1)
        // below leaves 1.
        healthy.Hurt(99);
        _skirmish.Run(2);
        Assert.Equal((100, DestroyableState.Destroyed), (healthy.Health(), pickup.State.Value.Value));
        healthy.Hurt(1);
        _skirmish.Battle.Run(cooldown / 2);
        Assert.Equal(1, healthy.Health());
        // Halfway through, the cooldown reads about 127, so it is a share of the whole time and
        // not a number of seconds.
        Assert.InRange(pickup.Cooldown.Value.Value, 125, 129);
        _skirmish.Battle.Run(cooldown / 2 + 0.2);
        Assert.Equal(1 + heal, healthy.Health());
    }

    [Fact]
    public void APointBelongsToWhoStandsOnItAlone()
    {
        var point = CreatePoint("Capture_B");
        var model = point.Model;
        var first = _skirmish.Add(TeamNumber.First, 0);
        var second = _skirmish.Add(TeamNumber.Second, 1);
        first.Move(new(2, 0, 0));
        _skirmish.Run(30);
        Assert.Equal(
            (StateCapturePoint.CaptureInProcess, TeamNumber.First, TeamNumber.Default),
            (model.State.Value, model.TeamCaptured.Value, model.TeamOwner.Value)
        );

        second.Move(new(-2, 0, 0));
        _skirmish.Run(20);
        // With both teams on the point progress must stand still, so the same value is expected 30
        // steps later.
        var contested = model.Points.Value;
        _skirmish.Run(30);
        Assert.Equal(contested, model.Points.Value);
        Assert.InRange(contested, 20, 60);

        // Once the first team has left, its progress has to be undone before the second team can
        // gather its own.
        first.Move(_away);
        _skirmish.Run(60);
        Assert.Equal((StateCapturePoint.CaptureInProcess, TeamNumber.Second), (model.State.Value, model.TeamCaptured.Value));
        _skirmish.Run(240);
        Assert.Equal((StateCapturePoint.Captured, TeamNumber.Second, 0), (model.State.Value, model.TeamOwner.Value, model.Points.Value));

        // A dead character no longer counts as standing on the point, although it still lies
        // there.
        second.Kill();
        first.Move(new(2, 0, 0));
        _skirmish.Run(20);
        Assert.Equal([first.ID], model.EntitiesOnPoint);
        var statistic = _skirmish.Battle.Get<ManagerGameStatistic>();
        // The second character was alone on the point for 300 steps, about 10 seconds.
        Assert.InRange(statistic.GetCharacterTaskTime(second.ID), 8, 11);
    }

    [Fact]
    public void ASlowCaptureMovesToo()
    {
        var point = CreatePoint("Capture_B", seconds: 60);
        var capturer = _skirmish.Add(TeamNumber.First, 0);
        capturer.Move(new(2, 0, 0));
        // A capture of 60 seconds takes about 1800 steps, so one step adds very little. Progress
        // that got lost in rounding would never finish; here it must end between step 1740 and
        // 1830.
        _skirmish.Run(1800 - 60);
        Assert.Equal((StateCapturePoint.CaptureInProcess, TeamNumber.Default), (point.Model.State.Value, point.Model.TeamOwner.Value));
        _skirmish.Run(90);
        Assert.Equal(TeamNumber.First, point.Model.TeamOwner.Value);
    }

    /// <summary>
    /// The edge lies between 3.9 and 4.5 metres from the centre. The last case is right above the
    /// centre, one floor up.
    /// </summary>
    [Theory]
    [InlineData(3.9f, 0, true)]
    [InlineData(4.5f, 0, false)]
    [InlineData(0, 3, false)]
    public void APointReachesToItsEdgeAndNotToTheFloorAbove(float x, float y, bool isOnPoint)
    {
        var point = CreatePoint("Capture_B");
        var character = _skirmish.Add(TeamNumber.First, 0);
        character.Move(new(x, y, 0));
        _skirmish.Run(1);
        Assert.Equal(isOnPoint, point.Model.EntitiesOnPoint.Contains(character.ID));
    }

    ControllerCapturePoint CreatePoint(string id, float seconds = 8)
    {
        var container = _skirmish.Battle.Battle.Container;
        // Registered before the manager of the controllers is made, so that it is available when
        // that manager needs the models.
        container.Single<ManagerNetworkModelsCapturePoints>().AsSelf();
        var points = container.Make<ManagerControllerCapturePoints>();
        points.Initialize();
        var definition = (DefinitionCapturePoint)container.Resolve<IDefinitionHolder>()[id];
        // Changes the definition that the holder returns, so it must happen before the point is
        // created from it.
        definition.captureTime = seconds;
        return points.CreateNetworkController(id);
    }
}
