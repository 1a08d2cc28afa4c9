using static Game.Match.AiKeys;
using static Game.Match.TreePhrases;

namespace Game.Match;

/// <summary>
/// How a bot plays. While it lives, its legs and its hands run side by side: the hands look, aim and shoot, and tell the legs through
/// the flag IsFighting whether to advance or to dodge.
/// </summary>
public static class SoldierTree
{
    public static Node Build() =>
        new Sequence(
            Try(DrawFirstGun()),
            new Race(
                Until(new CheckMatchCompleted()),
                new Repeat(new DynamicSelector(new Sequence(Is(MyCharacterID, StateCharacter.Die), Respawn()), Live()))
            ),
            new DoStandDown()
        );

    static Node Live() =>
        new Together(
            new WatchHealth(CurrentCharacterHP, IsUnderFire, seconds: 1.5f),
            new Repeat(SoldierLegs.Build()),
            new Repeat(SoldierHands.Build())
        );

    static Node Respawn() =>
        new Sequence(
            new DoStandDown(),
            new DoForgetTargets(),
            Until(new CheckCanRespawnCharacter(MyCharacterID)),
            new Wait(0.1f, 0.9f),
            Try(new DoRespawnCharacter(MyCharacterID))
        );

    /// <summary>An absent player may have left a grenade in the character's hand.</summary>
    static Node DrawFirstGun() =>
        new Sequence(
            new UpdateSelfWeaponType(WeaponID, FavoriteWeaponType),
            new Selector(new ChangeWeaponTypeTask(FavoriteWeaponType, WeaponID), new ChangeWeaponTypeTask(WeaponTypes.Assault, WeaponID)),
            new UpdateWeaponType(WeaponID, FavoriteWeaponType)
        );
}
