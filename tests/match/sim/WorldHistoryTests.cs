/*
 * Checks that `ManagerWorldHistoryStates` can put characters where they were at an earlier time
 * and bring them back. The battle records states as it steps. `RollbackWorldToTime` then moves the
 * live characters, and `ReturnToCurrentTime` has to follow before the present is read or the
 * battle goes on.
 */
namespace Tests.Simulation;

public class WorldHistoryTests
{
    [Fact]
    public void AShotFindsEverybodyWhereTheShooterSawHim()
    {
        using var battle = new ServerBattle();
        var fighter = battle.Join(1, TeamNumber.First);
        var character = battle.Find(fighter);
        var body = character.MovableComponent;
        var head = character.CharacterSceneObjectsSettings.Head.Transform;
        var history = battle.Get<ManagerWorldHistoryStates>();
        // The fixed seed repeats the same walk in each run, so a failure can be reproduced.
        var random = new Random(1);
        var places = new List<(float Time, Vector3 Place, Vector3 Head)>();
        for (var i = 0; i < 60; i++)
        {
            if (i % 10 == 0)
            {
                fighter.Move = new(random.NextSingle() * 2 - 1, random.NextSingle());
                fighter.Look = new(random.NextSingle() * 2 - 1, random.NextSingle() - 0.5f, random.NextSingle() * 2 - 1);
            }
            battle.Step();
            places.Add((history.CurrentWorldTime, body.Position, head.Position));
        }
        var now = (body.Position, head.Position);

        // The past may differ by 0.002 units, but the return must restore the present exactly.
        // Without `expectedHead` the head is compared with itself, so only the body is really
        // checked.
        void Check(float time, Vector3 expected, Vector3? expectedHead = null)
        {
            history.RollbackWorldToTime(time);
            Assert.Equal(0, Vector3.Distance(expected, body.Position), 0.002f);
            Assert.Equal(0, Vector3.Distance(expectedHead ?? head.Position, head.Position), 0.002f);
            history.ReturnToCurrentTime();
            Assert.Equal(now, (body.Position, head.Position));
        }

        // Each of the last 35 pairs of steps is checked at the recorded time and a quarter of the
        // way to the next, where the body must lie on the straight line between both places.
        for (var i = places.Count - 36; i < places.Count - 1; i++)
        {
            var before = places[i];
            var after = places[i + 1];
            Check(before.Time, before.Place, before.Head);
            Check(before.Time + 0.25f * (after.Time - before.Time), Vector3.Lerp(before.Place, after.Place, 0.25f));
        }
        // A time before the history gives the oldest state kept, here the 37th from the end. The
        // newest time and later ones give the present.
        Check(0, places[^37].Place);
        Check(places[^1].Time, now.Item1);
        Check(places[^1].Time + 5, now.Item1);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    [InlineData(150)]
    public void NobodyCanBeHitWhereHeFellInAnEarlierLife(int stepsUntilHeIsBack)
    {
        using var skirmish = new Skirmish();
        var fallen = skirmish.Add(TeamNumber.Second, 0);
        var history = skirmish.Battle.Get<ManagerWorldHistoryStates>();
        skirmish.Run(40);
        fallen.Kill();
        skirmish.Run(stepsUntilHeIsBack);
        fallen.Recovery();
        fallen.Move(new(4, 0, -27));
        // He fell at x = 0 and came back at 4. Looking back up to 1.5 s after each step must give
        // exactly 4: a smaller x would mean that his earlier life, or a path blended between both
        // places, is still in the history.
        for (var steps = 0; steps < 40; steps++)
        {
            skirmish.Run(1);
            for (var past = 0f; past < 1.5f; past += 0.02f)
            {
                history.RollbackWorldToTime(history.CurrentWorldTime - past);
                Assert.Equal(4, fallen.MovableComponent.Position.X);
                history.ReturnToCurrentTime();
            }
        }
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
        // No step follows this move, so the place at 8 is in no recorded state. The rollback
        // itself has to remember it.
        stays.Move(new(8, 0, -27));

        // A second rollback without a return, as after a shot that failed, still leads back to the present.
        history.RollbackWorldToTime(0);
        history.RollbackWorldToTime(0);
        // The oldest state has `stays` at 2. It doesn't know `came`, who therefore keeps his
        // present place at 6, and it still contains `gone`, who no longer exists and must be
        // skipped.
        Assert.Equal((2, 6), (stays.MovableComponent.Position.X, came.MovableComponent.Position.X));
        history.ReturnToCurrentTime();
        Assert.Equal((8, 6), (stays.MovableComponent.Position.X, came.MovableComponent.Position.X));
    }
}
