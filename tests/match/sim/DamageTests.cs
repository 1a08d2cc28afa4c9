/*
 * Checks what the damage manager does with a hit: the health it takes, the events it sends and the
 * statistics and kill series that follow. The constructor sets up two soldiers against one and
 * writes the damage, death and combo events as text into one list, so tests can compare their
 * order as well as their content. Hits go straight to the manager, without weapons or aiming.
 * xUnit creates a new instance for each test, so neither the list nor the statistics carry over.
 */
namespace Tests.Simulation;

public class DamageTests : IDisposable
{
    readonly Skirmish _skirmish = new();
    readonly List<string> _told = [];
    readonly ControllerCharacter _killer;
    readonly ControllerCharacter _helper;
    readonly ControllerCharacter _target;

    public DamageTests()
    {
        _killer = _skirmish.Add(TeamNumber.First, 0);
        _helper = _skirmish.Add(TeamNumber.First, 2);
        _target = _skirmish.Add(TeamNumber.Second, 4);
        var events = _skirmish.Battle.Get<ManagerNetworkModelGlobalGameData>().BattleEvents;
        events.OnCharacterTakeDamage.AddSubscription((_, args) => _told.Add($"{args.DealerID} hits {args.TargetID}: {args.Damage}"));
        events.OnCharacterDie.AddSubscription(
            (_, args) => _told.Add($"{args.Killer} kills {args.Target}: {args.ContributionKillPercent}%")
        );
        events.OnKillCombo.AddSubscription(
            (_, args) => _told.Add($"{args.KillerID} has {args.KillCount}{(args.IsFirstBlood ? ", first blood" : "")}")
        );
    }

    ManagerDamages Manager => _skirmish.Battle.Get<ManagerDamages>();

    public void Dispose() => _skirmish.Dispose();

    /// <summary>
    /// The helper leaves the target 10 of 100 health, and the 44 that follow kill. They count in
    /// full, 44% of the health and 90 + 44 = 134 received. The hit of 0 and the one on the dead
    /// target tell nothing, and the combo is announced before the death.
    /// </summary>
    [Fact]
    public void ADeathTellsWhoHadWhichPartInIt()
    {
        Hit(_helper, 90);
        Hit(_killer, 0);
        Hit(_killer, 44);
        Hit(_killer, 20);

        Assert.Equal(
            [
                $"{_helper.ID} hits {_target.ID}: 90",
                $"{_killer.ID} hits {_target.ID}: 44",
                $"{_killer.ID} has 1, first blood",
                $"{_killer.ID} kills {_target.ID}: 44%",
            ],
            _told
        );
        var statistic = _skirmish.Battle.Get<ManagerGameStatistic>();
        Assert.Equal(
            (90u, 0, 1),
            (statistic.GetCharacterDealDamage(_helper.ID), statistic.GetCharacterFrags(_helper.ID), statistic.GetCharacterFrags(_killer.ID))
        );
        Assert.Equal((134u, 1), (statistic.GetCharacterReceiveDamage(_target.ID), statistic.GetCharacterDeaths(_target.ID)));
    }

    [Fact]
    public void EverybodyHasHisOwnKillsAndDeaths()
    {
        var other = _skirmish.Add(TeamNumber.Second, 6);
        Kill();
        Kill();
        // The killer now has 2 + 1 frags. The target was recovered by Kill, so he is alive to take
        // his revenge in the next line.
        Manager.TakeDamage(_killer.ID, other.ID, default, 200);
        Manager.TakeDamage(_target.ID, _killer.ID, default, 200);

        var statistic = _skirmish.Battle.Get<ManagerGameStatistic>();
        Assert.Equal(
            [(3, 1), (1, 2), (0, 1)],
            new[] { _killer, _target, other }.Select(one =>
                ((int)statistic.GetCharacterFrags(one.ID), (int)statistic.GetCharacterDeaths(one.ID))
            )
        );
    }

    /// <summary>The damage is sent as one byte, so a larger value must be capped.</summary>
    [Fact]
    public void AHugeHitCountsAsAHugeHit()
    {
        Hit(_killer, 300);
        Assert.Equal($"{_killer.ID} hits {_target.ID}: 255", _told[0]);
        Assert.Equal(255u, _skirmish.Battle.Get<ManagerGameStatistic>().GetCharacterDealDamage(_killer.ID));
    }

    [Fact]
    public void NoDamageEverHeals()
    {
        Hit(_killer, -50);
        Assert.Equal((100, 0), (_target.Health(), _told.Count));
        // As a signed 16-bit number, 40,000 would turn into -25,536 and no longer be a damage, so
        // such a hit must still kill.
        Hit(_killer, 40_000);
        Assert.Equal(StateCharacter.Die, _target.Model.State.Value);
    }

    [Fact]
    public void KillsInARowCountWhileTheKillerGoesOn()
    {
        Kill();
        _skirmish.Run(100);
        Kill();
        _skirmish.Run(60);
        // This small hit lies between two kills that are 140 ticks apart and keeps the series
        // going to 3. The 150 ticks without any hit further down end it, and the count starts
        // again at 1.
        Hit(_killer, 1);
        _skirmish.Run(80);
        Kill();
        _skirmish.Run(150);
        Kill();
        Kill();
        // A killer's own death restarts his series.
        Manager.TakeDamage(_target.ID, _killer.ID, default, 200);
        Kill();
        Assert.Equal(
            [1, 2, 3, 1, 2, 1, 1],
            _told.Where(told => told.Contains(" has ")).Select(told => int.Parse(told.Split(' ')[2].Trim(',')))
        );
    }

    void Hit(ControllerCharacter dealer, int damage) => Manager.TakeDamage(dealer.ID, _target.ID, default, damage, CharacterHitType.Body);

    /// <summary>
    /// Recovering the target at once makes him ready for the next kill.
    /// </summary>
    void Kill()
    {
        Hit(_killer, 200);
        _target.Recovery();
    }
}
