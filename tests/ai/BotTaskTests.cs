/*
 * Runs single behaviour tree tasks and checks their result and what they write to the board. Most
 * tests use a BrainRig, whose Run gives true or false when a task ends and null while it still
 * runs. Tasks pass values to each other through the keys of AiKeys, so a test often runs one task
 * to prepare the next. Positions are mostly offsets from the rig's platform, where the bot stands.
 */
using static Game.Match.AiKeys;

namespace Tests.Bots;

public class BotTaskTests
{
    [Fact]
    public void ABotTakesTheNearestLivingEnemyThatItSees()
    {
        // Seen from the bot, the enemy at (6, 3) is about 63 degrees off the z axis, beyond the 45
        // on each side that a view of 90 leaves.
        using var rig = new BrainRig(record: new() { VisibleAngle = 90 });
        rig.Add(TeamNumber.Second, 6, 3);
        rig.Add(TeamNumber.First, 1, 5);
        rig.Add(TeamNumber.Second, -1, 6).Kill();
        var hidden = rig.Add(TeamNumber.Second, 0, 10);
        // The box spans 7.75 to 8.25 in z and hides the enemy at 10.
        rig.AddBox(BrainRig.Platform + new Vector3(0, 2, 8), new(2, 4, 0.5f));
        // Null means that the selection is still searching after its second; it does not fail for
        // want of an enemy.
        Assert.Null(rig.SelectEnemy());
        Assert.False(rig.Run(new SelectCharacterAimPivot(hidden.ID, AimPivot)));
        rig.Bot.SetLookDirection(hidden.CharacterSceneObjectsSettings.Head.Transform.Position - rig.Agent.ShootPivot.Position);
        // This check asks only whether the look direction meets the target, so it passes with the
        // box in between.
        Assert.True(rig.Run(new CheckLookHitCharacterTarget(hidden.ID)));

        rig.Add(TeamNumber.Second, 9, 20);
        // About 13.9 away, against 21.9 for the enemy at (9, 20), and both lie within the view.
        var nearer = rig.Add(TeamNumber.Second, -7, 12);
        Assert.True(rig.SelectEnemy());
        Assert.Equal(nearer.ID, rig.Get<ID>(Target));
        Assert.True(rig.Run(new Sequence(new SelectCharacterAimPivot(Target, AimPivot), new CheckVisibleCharacter(Target, AimPivot))));
        Assert.False(rig.Run(new CheckLookHitCharacterTarget(Target)));
        Assert.True(rig.Run(new CheckCharacterUnionType(Target, new List<UnionType> { UnionType.Enemy })));
        Assert.True(rig.Run(new UpdateVisibleCharactersCount(BrainRig.Platform, rig.Bot.ID, UnionType.Enemy, Parameter.From("Count"))));
        // Five enemies were created and one was killed. The four counted include the one outside
        // the view and the one behind the box.
        Assert.Equal(4, rig.Get<int>(Parameter.From("Count")));
    }

    [Theory]
    [InlineData(100, 100, 100, 100)]
    [InlineData(70, 30, 43, 57)]
    // A shot just past the head may still meet the shoulders.
    [InlineData(0, 0, 0, 12)]
    public void ShotsHitAsOftenAsTheAccuracyAtTheirDistanceSays(float near, float far, int fewestPercent, int mostPercent)
    {
        using var rig = new BrainRig();
        // A distance of 36 is halfway between the 2 and 70 passed below, so accuracies of 70 and
        // 30 should blend to 50 percent, inside the allowed 43 to 57.
        var hitBoxes = rig.Add(TeamNumber.Second, 0, 36).CharacterSceneObjectsSettings.HitBoxes;
        rig.SelectEnemy();

        var hits = Enumerable
            .Range(0, 1000)
            .Count(_ =>
            {
                rig.Run(new DoCharacterTickAccuracyLogic(ShotDirection, 2f, 70f, near, far, 30f, Target));
                // The direction is tested against the hit boxes themselves, so neither a weapon
                // nor a bullet takes part.
                return hitBoxes.Any(box => box.CastRay(rig.Agent.ShootPivot.Position, rig.Get<Vector3>(ShotDirection), 100, out var _));
            });

        // Of 1000 shots, hits / 10 is the percentage, rounded down.
        Assert.InRange(hits / 10, fewestPercent, mostPercent);
    }

    [Fact]
    public void WeaponsAreChosenByTypeAndPacedByTheirTable()
    {
        using var rig = new BrainRig();
        Assert.False(rig.Run(new ChangeWeaponTypeTask("grenade", WeaponID)));
        // From the second round on the sniper weapon is already in hand, and choosing it must
        // still succeed.
        for (var i = 0; i < 10; i++)
        {
            Assert.True(rig.Run(new Sequence(new ChangeWeaponTypeTask("sniper", WeaponID), new UpdateWeaponType(WeaponID, WeaponType))));
            Assert.Equal(("Def_Weapon_Hawk", "sniper"), (rig.Bot.CurrentActiveWeapon!.Model.DefinitionID, rig.Get<string>(WeaponType)));
        }
        // A weapon that was just taken up is not ready; the wait below has to run first.
        Assert.False(rig.Run(new CheckWeaponReady()));

        Assert.True(rig.Run(new WaitDelayWeapons(ShotDelay), seconds: 5));

        // The delay is compared with the weapon's own table value, which leaves 0.7 to 1.5 seconds
        // on top of it.
        Assert.InRange(rig.Get<float>(ShotDelay) - rig.Bot.CurrentActiveWeapon!.LevelWeaponInfo.AttackPerSeconds, 0.7f, 1.5f);
        Assert.True(rig.Run(new CheckWeaponReady()));
    }

    [Fact]
    public void ABotWalksAcrossTheArenaAndStandsWithoutAPath()
    {
        using var rig = new BrainRig();
        var far = new Vector3(0, 0, 28);
        // The bot is already walking when the task starts, so resting afterwards shows that the
        // task stopped it.
        rig.Bot.Walk(Vector2.UnitX);
        // No path leads from the platform to the arena below, and the task keeps running instead
        // of failing.
        Assert.Null(rig.Run(new MoveToPointTask(far, Waypoint), seconds: 3));
        BrainRig.AssertAtRest(rig.Bot);

        rig.Bot.Move(-far);
        // From z = -28 to z = 28 is 56 units, so 25 seconds demand at least 2.24 units per second.
        Assert.True(rig.Run(new MoveToPointTask(far, Waypoint), seconds: 25));
        Assert.InRange(Vector3.Distance(far, rig.Agent.Position), 0, 0.2f);
    }

    [Fact]
    public void ACharacterWithoutATreeCanPatrolTheCapturePoints()
    {
        using var rig = new BrainRig(Constants.Matches.CAPTURE_POINT);
        rig.Bot.Move(new(0, 0, -28));
        var patrol = rig.Battle.World.Create("Patrol").Add<AiCharacterCapturePointMove>();
        // The component is made by hand, so its dependencies must be injected before Begin.
        rig.Battle.Battle.Container.Inject(patrol);
        patrol.Begin(rig.Bot);
        HashSet<ID> visited = [];

        // Looks twice a second for 60 seconds of battle and gathers the points on which the bot
        // stood, because it is on one point at a time at best.
        for (var i = 0; i < 120; i++, rig.Battle.Run(0.5))
            visited.UnionWith(
                rig.Battle.Get<ManagerNetworkModelsCapturePoints>()
                    .Models.Keys.Where(id => rig.Run(new CheckCharacterCapturedPoint(rig.Bot.ID, id)) == true)
            );

        Assert.Equal(3, visited.Count);
    }

    [Theory]
    [InlineData(3, 2)]
    [InlineData(0, 0)]
    public void ABotFollowsTheNearestOfTheMostUrgentTasks(float distanceCost, int expected)
    {
        using var rig = new BrainRig(Constants.Matches.CAPTURE_POINT, new() { PriorityDistanceCost = distanceCost });
        Assert.False(Select());
        rig.Bot.Move(new(12, 0, -2));
        rig.Battle.Step();
        var tasks = rig.Agent.TacticsCenter!.TeamTasks[TeamNumber.First];
        // Sorted by x so that an index names a place: 1 is the middle and 2 the side nearest to
        // the bot at x = 12. With free distance and equal priorities the first of the list wins.
        tasks.Sort((a, b) => ((DefendObjectTaskModel)a).Position.X.CompareTo(((DefendObjectTaskModel)b).Position.X));

        Assert.True(Select());
        Assert.Same(tasks[expected], rig.Get<TacticsTaskModel>(TeamTask));
        // False also means that the task already held remains the best.
        Assert.False(Select());

        // The walk to the middle costs more than one point of priority, unless distance is free.
        tasks[1].Priority = 6;
        Assert.Equal(distanceCost == 0, Select());
        tasks[1].Priority = 20;
        // The result is not checked, because with free distance the middle was already chosen
        // above and only the priced case switches here.
        Select();
        Assert.True(rig.Run(new Sequence(new CheckEqualTacticsTask(TeamTask, tasks[1]), new CheckTypeTacticsTask(TeamTask, "defend"))));

        bool? Select() => rig.Run(new SelectTacticsCenterTask(TeamTask, 0));
    }

    [Fact]
    public void CoverIsTheNearestSpotThatNoRecentDamageDealerSees()
    {
        using var rig = new BrainRig();
        var spots = rig.Battle.Get<ManagerHideaways>().GetHideaways!;
        // The nearer spot, 3 away, lies in the open, and the farther, 6 away, has the box between
        // it and the ally at z = 20.
        spots[0].Position = BrainRig.Platform + new Vector3(3, 0, 0);
        spots[1].Position = BrainRig.Platform + new Vector3(-6, 0, 0);
        rig.AddBox(BrainRig.Platform + new Vector3(-6, 2, 1), new(4, 4, 0.5f));
        var ally = rig.Add(TeamNumber.First, 0, 20);
        // The ally is both dealer and victim: whoever dealt damage lately is avoided, whatever the
        // team.
        rig.Battle.Get<ManagerDamages>().TakeDamageOutWeapon(ally.ID, ally.ID, 1);

        rig.Battle.Run(2.4);
        Assert.Equal(spots[1].Position, FindCover());
        // Now 3.3 seconds after the damage it no longer counts, and the nearer spot wins. At 2.4
        // seconds it still did.
        rig.Battle.Run(0.9);
        Assert.Equal(spots[0].Position, FindCover());

        Vector3 FindCover()
        {
            Assert.True(rig.Run(new FindHideawayTask(SpotTask)));
            return ((DefendObjectTaskModel)rig.Get<TacticsTaskModel>(SpotTask)).Position;
        }
    }

    [Fact]
    public void ASniperTakesTheSpotThatSeesMostEnemies()
    {
        using var rig = new BrainRig();
        var spots = rig.Battle.Get<ManagerSnipersPositions>().SnipersPositions;
        Vector3[] places = [new(-6, 0, 0), new(8, 0, 0), new(12, 0, 0)];
        for (var i = 0; i < places.Length; i++)
            spots[i].Position = BrainRig.Platform + places[i];
        // Blocks the line from the first place to the enemy at (-16, 20), which crosses z = 2 at x
        // = -7. That place sees one enemy and the other two places see both.
        rig.AddBox(BrainRig.Platform + new Vector3(-7, 2, 2), new(2, 4, 0.5f));
        // Without an enemy there is no spot worth taking.
        Assert.False(Find(3));
        rig.Add(TeamNumber.Second, -16, 20);
        rig.Add(TeamNumber.Second, 10, 20);

        Assert.True(Find(3));
        // The second and third places see equally many, and the second is nearer to the bot, 8
        // against 12.
        Assert.Equal(BrainRig.Platform + places[1], rig.Get<Vector3>(Destination));
        // With no variants allowed the search fails, as it does below with no spots.
        Assert.False(Find(0));
        spots.Clear();
        Assert.False(Find(3));

        bool? Find(int variants) => rig.Run(new FindSniperPosition(SpotTask, variants, Destination));
    }

    /// <summary>
    /// The share of the maximum is truncated, not the value: 33.3 percent of 150 is 49.95 and
    /// becomes 49, so 49 is not less but 48 is.
    /// </summary>
    [Theory]
    [InlineData(45, Comparison.Equal, 30, true)]
    [InlineData(49, Comparison.Less, 33.3f, false)]
    [InlineData(48, Comparison.Less, 33.3f, true)]
    public void APercentageIsTruncated(int value, Comparison comparison, float percent, bool expected)
    {
        bool? outcome = null;
        var tree = new BehaviourTree(new CheckIntPercent(value, comparison, percent, 150), this, new(), new(1));
        tree.Start(success => outcome = success);
        tree.Update(0);
        Assert.Equal(expected, outcome);
    }
}
