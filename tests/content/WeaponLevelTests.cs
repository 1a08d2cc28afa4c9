/*
 * Asks UpgradeWeaponCalculator for the damage of each DefinitionWeapon at each level from 0 to the
 * best. SetContent has to give it the definitions first.
 */
namespace Tests.Content;

public class WeaponLevelTests
{
    /// <summary>Level 0 is that of a weapon which its player does not own.</summary>
    [Fact]
    public void EveryWeaponHasFiguresAtEveryLevelThatCanBeReached()
    {
        using var world = new World(new Host { Library = Role.OpenLibrary(Library.FindContentFolder()!) });
        var definitions = world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!;
        var meta = (DefinitionGameMeta)definitions["DefinitionGameMeta"];
        var calculator = new UpgradeWeaponCalculator();
        calculator.SetContent(definitions);
        foreach (var weapon in definitions.Select(entry => entry.Value).OfType<DefinitionWeapon>())
        {
            var canBeUpgraded = meta.gameItems.Exists(item => item.definitionId == weapon.DefinitionId);
            // A weapon that isn't among the game items is checked at levels 0 and 1 only. If the
            // highest level with a price is 5, the others are checked at six levels, 0 to 5.
            var best = canBeUpgraded ? meta.upgradesPrice.Max(price => price.level) : 1;
            var damages = Enumerable
                .Range(0, best + 1)
                .Select(level => calculator.GetWeaponInfo(weapon.DefinitionId, level).Damage)
                .ToList();
            // A list that equals its sorted self doesn't fall, though equal neighbors pass. The
            // check of level 0 below therefore covers the higher levels too.
            Assert.Equal(damages.Order(), damages);
            Assert.True(damages[0] > 0, weapon.DefinitionId);
        }
    }
}
