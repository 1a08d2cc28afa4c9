/*
 * Checks the loaded definitions as one catalogue: the references they hold, the rows and pictures
 * of items, the spread of rarities, the balance of guns and the state of a new player. The
 * constructor builds a world on the content library and loads the definition holder from it, and
 * Dispose releases that world. The tests query the holder through All and the shortcuts built on
 * it.
 */
using System.Collections;
using System.Reflection;

namespace Tests.Content;

public sealed class CatalogueTests : IDisposable
{
    readonly World _world;
    readonly DefinitionHolderProject _definitions;

    public CatalogueTests()
    {
        var library = Role.OpenLibrary(Library.FindContentFolder()!);
        // Registration comes before the load of the definitions, which goes through this same
        // library.
        ManagerApplicationClient.Register(library);
        _world = new(new Host { Library = library });
        _definitions = _world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!;
    }

    /// <summary>
    /// Single also demands that there is exactly one such definition; none or two make each test
    /// that reads it fail.
    /// </summary>
    DefinitionGameMeta Meta => All<DefinitionGameMeta>().Single();

    List<DefinitionWeapon> Guns => All<DefinitionWeapon>().FindAll(weapon => weapon.itemType == TypeItem.Main);

    public void Dispose() => _world.Dispose();

    /// <summary>Ids are not checked here, because loading the definitions has resolved them.</summary>
    [Fact]
    public void EveryPictureTemplateAndTextThatADefinitionNamesExists()
    {
        var keys = _world.Resources.Library.Load<string>("Localization/Keys")!.Split('\n');
        List<string> missing = [];
        foreach (var (id, definition) in _definitions)
            Follow(id, definition);
        Assert.True(missing.Count == 0, string.Join('\n', missing));

        // Walks a definition recursively and extends the place by each field name, so a fault
        // reads like "id.field: key_x". Strings count only with one of the two key prefixes. List
        // items keep the place of their list. Other values are entered only if their class belongs
        // to the assembly of IDefinition, and only through public instance fields, so properties
        // and structs other than ResourceLink are not looked into. Visited objects are not
        // remembered, so the definitions must not form a cycle.
        void Follow(string place, object? value)
        {
            switch (value)
            {
                case string text:
                    if ((text.StartsWith("key_") || text.StartsWith("skin_description_")) && !keys.Contains(text))
                        missing.Add($"{place}: {text}");
                    break;
                case IList list:
                    foreach (var item in list)
                        Follow(place, item);
                    break;
                // The generic type is known only at run time, so Value is read by reflection. This
                // case stands before the class case, so a link is judged by what it resolves to
                // and not by its fields.
                case not null
                    when value.GetType() is { IsGenericType: true } link && link.GetGenericTypeDefinition() == typeof(ResourceLink<>):
                    if (link.GetProperty(nameof(ResourceLink<>.Value))!.GetValue(value) is null)
                        missing.Add($"{place}: {value}");
                    break;
                case not null when value.GetType() is { IsClass: true } type && type.Assembly == typeof(IDefinition).Assembly:
                    foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
                        Follow($"{place}.{field.Name}", field.GetValue(value));
                    break;
            }
        }
    }

    [Fact]
    public void EveryItemThatCanBeOwnedHasARowANameAndAPicture()
    {
        // Only items that carry a rarity and have it set to notRarity are left out; items without
        // any rarity are checked as well.
        foreach (var item in All<DefinitionItem>().Where(item => item is not IRareItem { Rarity: TypeRarity.notRarity }))
        {
            var id = item.DefinitionId;
            Assert.True(Meta.FindItem(id) is not null && item is { nameKey: not "", descriptionKey: not "", uiSmallSprite: not null }, id);
        }
        Assert.All(_definitions.HardGetAllComponents<ChestShardfallRandom>(), box => Assert.NotNull(Meta.FindItem(box.Id)));
    }

    [Fact]
    public void EveryRarityHasAStyleAGunAndASkinForBots()
    {
        var styles = All<DefinitionGuiViewSettings>().Single();
        foreach (var rarity in Enum.GetValues<TypeRarity>())
        {
            Assert.Equal((rarity, $"key_rare_{rarity}"), (styles.GetRareStyle(rarity).rarity, styles.GetRareKey(rarity)));
            // The comparison works both ways: each real rarity needs a gun, and notRarity must
            // have none. The next line asks the same of skins for bots.
            Assert.Equal(rarity != TypeRarity.notRarity, Guns.Exists(gun => gun.rarity == rarity));
            Assert.Equal(rarity != TypeRarity.notRarity, All<DefinitionSkin>().Exists(skin => skin.rare == rarity && skin.useInMmRandom));
        }
    }

    [Fact]
    public void NoGunBeatsAnotherInEverything()
    {
        // Each entry is turned so that more is better, which is why times and angles are negated:
        // a reload of 2 s gives -2 and beats 3 s with -3.
        Func<DefinitionWeapon, float>[] strengths =
        [
            gun => gun.Damage,
            gun => gun.Damage * gun.AttackPerSeconds,
            gun => gun.Damage * gun.BulletsInHolder,
            gun => -gun.ReloadTime,
            gun => -gun.DispersionSettings.AngleMovableDispersion,
            gun => -gun.DispersionZoomSettings.AngleStaticDispersion,
        ];
        // Each pair is tried in both directions. The comparison is strict, so two guns with equal
        // values in all six entries fail.
        foreach (var gun in Guns)
        foreach (var rival in Guns.Where(rival => rival != gun))
            Assert.True(
                strengths.Any(strength => strength(gun) > strength(rival)),
                $"{rival.DefinitionId} outdoes {gun.DefinitionId} in damage per shot, second and magazine, in reload time and in accuracy."
            );
    }

    [Fact]
    public void ANewPlayerOwnsWhatIsEquippedAndCanPayForAFirstUpgrade()
    {
        var state = ModelPlayerState.CreateNew(1, _definitions);

        Assert.Equal(1, state.version);
        // The slots are compared in order, and the last one must be empty. Single also rejects a
        // second preset.
        Assert.Equal(
            ["Def_Weapon_Separator", "Def_Weapon_Hawk", "defSkin1", "Def_Weapon_Grenade_Common", null],
            Assert.Single(state.presets).slots.Select(slot => slot.content.Value)
        );
        // The skin and the preset itself are looked up as owned items too, next to the weapons.
        Assert.All(state.presets[0].GetWeapons().Append("defSkin1").Append("presset_0"), id => Assert.NotNull(state.FindItem(id)));
        Assert.True(state.GetSoftCurrency() >= Meta.upgradesPrice[0].soft && state.GetHardCurrency() > 0);
    }

    /// <summary>
    /// OfType also accepts derived classes, so asking for DefinitionWeapon includes its special
    /// kinds.
    /// </summary>
    List<T> All<T>() => [.. _definitions.Select(entry => entry.Value).OfType<T>()];
}
