/*
 * Builds the movement half of a bot's behaviour tree out of small subtrees that pass data through
 * shared variables. A selecting step writes a task or a point, mostly Destination, and GoTo then
 * walks there. Build ranks the subtrees, and SoldierTree repeats the result beside the hands,
 * whose IsFighting flag switches between fighting and peaceful movement.
 */
using static Game.Match.AiKeys;
using static Game.Match.TreePhrases;

namespace Game.Match;

/// <summary>The part of a bot's tree that moves. An earlier branch interrupts a later one.</summary>
static class SoldierLegs
{
    /// <summary>From farther than this, a bot with an automatic weapon closes in.</summary>
    const float FightingDistance = 20;

    /// <summary>
    /// Try makes the fighting branch succeed even when Footwork fails, so a fighting bot doesn't
    /// fall through to sniping, scouting or roaming. The last entry of the peaceful selector needs
    /// no destination, which gives the bot something to do when no path is found.
    /// </summary>
    public static Node Build() =>
        new DynamicSelector(
            new Sequence(new CheckStuck(), new DoStepAside(Waypoint)),
            new Sequence(IsSet(IsUnderFire), IsHurt(), new Throttle(10, Retreat())),
            new Sequence(IsSet(IsFighting), Try(Footwork())),
            new Selector(TakeSniperSpot(), Scout(), FollowTactics(), Roam(), new Sequence(Stand(0.4f, 0.8f), new DoStepAside(Waypoint)))
        );

    static Node IsHurt() => new CheckIntPercent(CurrentCharacterHP, Comparison.Less, HpPercentFindHideaway, MaxCharacterHP);

    /// <summary>
    /// Uses SpotTask, so the team's choice in TeamTask survives the retreat. The closing pause is
    /// cut short, as a failure, once IsFighting is set.
    /// </summary>
    static Node Retreat() =>
        new Sequence(
            new FindHideawayTask(SpotTask),
            new UpdateMovePositionByTacticsTask(SpotTask, Destination),
            new CheckPathExists(Destination),
            GoTo(Destination, seconds: 4),
            new AbortWhen(IsSet(IsFighting), Stand(1.2f, 2.5f))
        );

    /// <summary>
    /// Options are tried in order, and the plain Stand at the end catches the case where all others
    /// fail. The chase is meant to be short: its wait of 0.5 to 1 second ends before GoTo's limit
    /// of 2, so a moving target gets a fresh chase point on a later pass.
    /// </summary>
    static Node Footwork() =>
        new Selector(
            new Sequence(Holds(WeaponTypes.Sniper), Stand(0.4f, 0.7f)),
            new Sequence(new Chance(30f), PushToCapturePoint()),
            new Sequence(
                new SelectChasePosition(Target, Destination, FightingDistance),
                new Race(new Wait(0.5f, 1f), GoTo(Destination, seconds: 2))
            ),
            new Sequence(new Chance(ChanceStrafe), new SelectStrafePosition(Target, Destination), GoTo(Destination, seconds: 1.2f)),
            Stand(0.4f, 0.9f)
        );

    /// <summary>Without this, bots would trade shots beside a point and nobody would step onto it.</summary>
    static Node PushToCapturePoint() =>
        new Sequence(
            new CheckExistCapturePointTarget([UnionType.Neutral, UnionType.Enemy]),
            SelectTeamDestination(),
            new Race(new Wait(1f, 1.8f), GoTo(Destination, seconds: 2))
        );

    /// <summary>
    /// Try lets the steps go on with the task already in TeamTask when no new one is selected. The
    /// path check then fails the whole sequence, so callers never walk to a Destination without a
    /// path.
    /// </summary>
    static Node SelectTeamDestination() =>
        new Sequence(
            Try(new SelectTacticsCenterTask(TeamTask, PriorityModifier)),
            new UpdateMovePositionByTacticsTask(TeamTask, Destination),
            new CheckPathExists(Destination)
        );

    /// <summary>
    /// Depends on the bot's favourite weapon type, whereas Footwork looks at the weapon in hand.
    /// </summary>
    static Node TakeSniperSpot() =>
        new Sequence(
            new CheckEqual<string>(FavoriteWeaponType, WeaponTypes.Sniper),
            new Throttle(
                8,
                new Sequence(
                    new FindSniperPosition(SpotTask, 4, Destination),
                    new CheckPathExists(Destination),
                    GoTo(Destination, seconds: 10),
                    Stand(2, 4)
                )
            )
        );

    /// <summary>All tasks of a team fight lie around one enemy, so some bots go their own way.</summary>
    static Node Scout() =>
        new Sequence(
            new Invert(new CheckExistCapturePointTarget([UnionType.Neutral, UnionType.Enemy, UnionType.Union])),
            new Chance(25f),
            Roam()
        );

    /// <summary>
    /// While the bot travels, the second runner of the race waits a reaction time and selects a
    /// task again. Once that succeeds it ends the walk, and the next pass of the legs computes a
    /// Destination from the new TeamTask.
    /// </summary>
    static Node FollowTactics() =>
        new Sequence(
            SelectTeamDestination(),
            new Race(
                new Sequence(Travel(), Stand(0.6f, 1.6f)),
                Until(
                    new Sequence(new Wait(TacticsReactionMin, TacticsReactionMax), new SelectTacticsCenterTask(TeamTask, PriorityModifier))
                )
            )
        );

    /// <summary>
    /// The wait caps the trip: Travel alone could take up to 40 seconds, but the race ends after 8
    /// at the latest and counts as a success.
    /// </summary>
    static Node Roam() =>
        new Sequence(new SelectRoamPosition(Destination), new Race(new Wait(5f, 8f), new Sequence(Travel(), Stand(0.3f, 0.9f))));

    /// <summary>
    /// The detour is optional, so a missing or unreached one still leads on to Destination. The
    /// limits add up to 15 + 25 seconds.
    /// </summary>
    static Node Travel() =>
        new Sequence(Try(new Sequence(new SelectDetour(Destination, Detour), GoTo(Detour, seconds: 15))), GoTo(Destination, seconds: 25));

    /// <summary>Walking never fails by itself, so it gets a time limit, after which the bot stands and this fails.</summary>
    static Node GoTo(VariableName point, float seconds) =>
        new Selector(
            Within(seconds, new Race(new MoveToPointTask(point, Waypoint), new DoCoastThroughCorners())),
            new Invert(new DoStand())
        );

    static Node Stand(float minSeconds, float maxSeconds) => new Sequence(new DoStand(), new Wait(minSeconds, maxSeconds));
}
