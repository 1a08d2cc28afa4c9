/*
 * Builds a sequence that watches for an enemy, fights him and then releases the trigger. While
 * watching, the target search races against looking round and tending weapons; while fighting, a
 * check on the target races against aiming, shooting and looking for a nearer enemy. The nodes
 * pass their results on through shared keys such as Target, AimPivot, LookPoint and ShotDirection,
 * so a node that writes a key has to run before those that read it.
 */
using static Game.Match.AiKeys;
using static Game.Match.TreePhrases;

namespace Game.Match;

/// <summary>The part of a bot's tree that looks and shoots: watch until an enemy is seen, then fight until he is dead or gone.</summary>
static class SoldierHands
{
    /// <summary>Nearer than this, a bot changes from a slow weapon to an automatic one.</summary>
    const float CloseQuarters = 8;

    /// <summary>
    /// The search is the branch that ends the race, since the other two repeat. Its short wait acts
    /// as reaction time. Try lets the trigger be released even after a failed fight.
    /// </summary>
    public static Node Build() =>
        new Sequence(
            new Race(
                new Sequence(SelectEnemy(), new Wait(0.1f, 0.25f)),
                new Sequence(new Wait(0.1f, 0.4f), new Repeat(Watch())),
                new Repeat(TendWeapons())
            ),
            Try(Fight()),
            ReleaseTrigger()
        );

    static Node SelectEnemy() => new SelectCharacterTarget(Target, [UnionType.Enemy], [StateCharacter.Live]);

    /// <summary>
    /// The order sets the priority: being under fire comes before walking, and also widens the
    /// earshot from 25 to 100.
    /// </summary>
    static Node Watch() =>
        new DynamicSelector(
            new Sequence(IsSet(IsUnderFire), LookRound(earshot: 100)),
            new Sequence(new CheckIsWalking(), LookAhead()),
            LookRound(earshot: 25)
        );

    /// <summary>
    /// Gunfire is preferred, and an open view is the fallback if none is heard. Turn does one step,
    /// so it is repeated until the wait of 0.9 to 1.8 seconds is over.
    /// </summary>
    static Node LookRound(float earshot) =>
        new Sequence(
            new Selector(new SelectGunfireLookPoint(LookPoint, earshot), new SelectOpenLookPoint(LookPoint)),
            new Wait(0.15f, 0.35f),
            new Race(new Wait(0.9f, 1.8f), new Repeat(Turn()))
        );

    /// <summary>The direction to a waypoint is mere noise when the bot is almost on it.</summary>
    static Node LookAhead() =>
        new Sequence(
            new Selector(new CheckPointWithin(Waypoint, 0.6f), new CalcLookRotationPointForMove(Waypoint, LookPoint, CharacterPosition)),
            Turn()
        );

    /// <summary>
    /// The speed has to be updated first, as the rotation uses it.
    /// </summary>
    static Node Turn() => new Sequence(new UpdateTurnSpeed(LookPoint, TurnSpeed), new DoRotateCharacterToPoint(LookPoint, TurnSpeed));

    /// <summary>
    /// Try keeps the reload going when the bot owns no gun of its favorite type.
    /// </summary>
    static Node TendWeapons() => new Sequence(new Wait(1f, 2f), Try(Draw(FavoriteWeaponType)), new DoReloadWeapon());

    /// <summary>
    /// The first branch ends the fight once the target is not alive or shows no visible point. The
    /// close-range weapon change comes before the choice between sniping and bursts, because that
    /// choice depends on the weapon held. The last branch lets a nearer enemy take over as target
    /// every few seconds.
    /// </summary>
    static Node Fight() =>
        new Race(
            Until(new Invert(new Sequence(Is(Target, StateCharacter.Live), KeepAimPivot()))),
            new HoldFlag(IsFighting),
            new Repeat(new DoAimToCharacterTarget(AimPivot)),
            new Sequence(
                Try(new Sequence(new CheckTargetWithin(Target, CloseQuarters), Draw(WeaponTypes.Assault))),
                new Selector(Snipe(), FireBursts())
            ),
            new Repeat(new Sequence(new Wait(1.5f, 2.5f), SelectEnemy()))
        );

    /// <summary>
    /// The current point is kept while it stays visible, so the aim does not jump between points.
    /// This fails only when no point is seen.
    /// </summary>
    static Node KeepAimPivot() => new Selector(new CheckVisibleCharacter(Target, AimPivot), new SelectCharacterAimPivot(Target, AimPivot));

    /// <summary>
    /// Each burst lasts 0.6 to 1.2 seconds, and every shot in it gets a newly rolled direction.
    /// </summary>
    static Node FireBursts() =>
        new Repeat(new Sequence(React(), UntilOnTarget(), new Race(new Wait(0.6f, 1.2f), new Repeat(Shoot())), ReleaseTrigger()));

    /// <summary>
    /// The delay between two shots is limited, because <see cref="WaitDelayWeapons"/> makes it longer for a higher rate of fire.
    /// </summary>
    static Node Snipe() =>
        new Sequence(
            Holds(WeaponTypes.Sniper),
            new Together(
                new DoAimDownSights(),
                new Sequence(
                    new Wait(0.3f, 0.5f),
                    new Repeat(new Sequence(React(), UntilOnTarget(), Shoot(), Within(1.6f, new WaitDelayWeapons(ShotDelay))))
                )
            )
        );

    static Node React() => new Wait(MicroReactionMin, MicroReactionMax);

    static Node UntilOnTarget() => Until(new Sequence(new CheckWeaponReady(), new CheckLookHitCharacterTarget(Target)));

    /// <summary>
    /// The direction must be written before the trigger is pulled, or the shot would use the
    /// previous one.
    /// </summary>
    static Node Shoot() =>
        new Sequence(
            new DoCharacterTickAccuracyLogic(
                ShotDirection,
                LowDistance,
                HighDistance,
                AccuracyLowDistance,
                AccuracyHighDistance,
                HeadshotChance,
                Target
            ),
            new DoCharacterShooting(true, ShotDirection)
        );

    static Node ReleaseTrigger() => new DoCharacterShooting(false, ShotDirection);

    /// <summary>
    /// Checking the held weapon first keeps a bot from swapping one gun for another of the same
    /// type.
    /// </summary>
    static Node Draw(Parameter<string> type) => new Selector(Holds(type), new ChangeWeaponTypeTask(type, WeaponID));
}
