using System.Numerics;
using Game.Match;

namespace Tests.Simulation;

public class WorldHistoryTests
{
    [Fact]
    public void AShotFindsEverybodyWhereTheShooterSawHim()
    {
        using var battle = new ServerBattle();
        var fighter = battle.Join(1, TeamNumber.First);
        var body = battle.Find(fighter).MovableComponent;
        var history = battle.Get<ManagerWorldHistoryStates>();
        var random = new Random(1);
        var places = new List<(float Time, Vector3 Place)>();
        for (var i = 0; i < 60; i++)
        {
            if (i % 10 == 0)
                fighter.Move = new(random.NextSingle() * 2 - 1, random.NextSingle());
            battle.Step();
            places.Add((history.CurrentWorldTime, body.Position));
        }
        var now = body.Position;

        void Check(float time, Vector3 expected)
        {
            history.RollbackWorldToTime(time);
            Assert.Equal(expected, body.Position, (a, b) => Vector3.Distance(a, b) < 0.002f);
            history.ReturnToCurrentTime();
            Assert.Equal(now, body.Position);
        }

        for (var i = places.Count - 36; i < places.Count - 1; i++)
        {
            var before = places[i];
            var after = places[i + 1];
            Check(before.Time, before.Place);
            Check(before.Time + 0.25f * (after.Time - before.Time), Vector3.Lerp(before.Place, after.Place, 0.25f));
        }
        Check(0, places[^37].Place);
        Check(places[^1].Time, now);
        Check(places[^1].Time + 5, now);
    }

    [Fact]
    public void WhoeverCameOrWentIsLeftAlone()
    {
        using var battle = new ServerBattle();
        var gone = battle.CreateCharacter(TeamNumber.First, new(0, 0, -27));
        var stays = battle.CreateCharacter(TeamNumber.First, new(2, 0, -27));
        var history = battle.Get<ManagerWorldHistoryStates>();
        battle.Step();
        stays.Move(new(4, 0, -27));
        battle.Step();
        battle.Get<ManagerControllerCharacters>().RemoveController(gone.ID);
        var came = battle.CreateCharacter(TeamNumber.First, new(6, 0, -27));
        battle.Step();
        stays.Move(new(8, 0, -27));

        // A second rollback without a return, as after a shot that failed, still leads back to the present.
        history.RollbackWorldToTime(0);
        history.RollbackWorldToTime(0);
        Assert.Equal((2, 6), (stays.MovableComponent.Position.X, came.MovableComponent.Position.X));
        history.ReturnToCurrentTime();
        Assert.Equal((8, 6), (stays.MovableComponent.Position.X, came.MovableComponent.Position.X));
    }
}
