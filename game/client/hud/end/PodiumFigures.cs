/*
 * Builds the posed character figures for the podium and takes them down again. Add takes a body
 * from the pool, places and dresses it, and calls Arm to give it a random gun. Clear returns guns
 * and bodies, after which the same instance can be filled anew. Bodies are kept in Views and guns
 * in a separate list, because they go back through different owners.
 */
using Client.Views;
using EngineCore.Pool;

namespace Game.Match;

/// <summary>The pooled figures on the podium, each in its character's skin and with one of its guns.</summary>
public class PodiumFigures(
    World world,
    PoolManager poolManager,
    FactoryViewWeapons weaponViews,
    ManagerNetworkModelsWeapons weapons,
    IDefinitionHolder definitions,
    ClientViewConfig viewConfig
)
{
    const string TemplatePath = "Prefabs/Views/ViewCharacter";

    readonly List<ViewWeapon> _weapons = [];

    /// <summary>In the order of their stands.</summary>
    public OrderedDictionary<ID, ViewCharacter> Views { get; } = [];

    public ViewCharacter Add(ModelCharacter character, UnionType union, DemonstrationCharacterSettings stand)
    {
        var view = poolManager.Take(world.Resources.Require<ViewCharacter>(TemplatePath), out _);
        // Throws if the character already has a figure, so callers check Views first when a
        // character could come up twice.
        Views.Add(character.ID, view);
        view.Object.Active = true;
        view.Transform.SetParent(null);
        view.Transform.Set(stand.Position.Position, stand.Position.Rotation);
        if (definitions.TryGetTypedDefinition<DefinitionSkin>(character.DefinitionSkinID.Value, out var skin))
            view.SetSkin(skin);
        view.SetTeamColor(viewConfig.GetTeamColor(union));
        Arm(view, character.ID);
        // The direction is measured from the head, so the figure must already stand in its place.
        view.SetLookDirection(stand.LookAtPosition.Position - view.PivotHead.Position);
        view.EnabledRightHandIK = true;
        return view;
    }

    public void Clear()
    {
        // When the scene is unloaded first, they are gone already.
        foreach (var weapon in _weapons.Where(weapon => weapon.Exists()))
            weaponViews.DisposeWeapon(weapon);
        foreach (var view in Views.Values.Where(view => view.Exists()))
        {
            // The body goes back to the pool and will be used again, so it must not keep reaching
            // for a gun that was disposed of above.
            view.SetIKTargetLeftHand(null);
            EnginePoolableObject.DisposeAny(view);
        }
        _weapons.Clear();
        Views.Clear();
    }

    void Arm(ViewCharacter view, ID owner)
    {
        // Grenade throwers and weapons without a view template can't be shown in the hands, so
        // they don't take part in the draw.
        var guns = weapons
            .GetWeaponsForOwner(owner)
            .Select(weapon => (DefinitionWeapon)definitions[weapon.DefinitionID])
            .Where(definition => definition is not DefinitionWeaponGrenadeHandThrower && definition.ViewWeaponTemplate is not null)
            .ToList();
        // A character without a suitable gun stands there unarmed.
        if (guns.Count == 0)
            return;
        var gun = weaponViews.GetWeapon(guns[world.Host.Random.Int(0, guns.Count)]);
        _weapons.Add(gun);
        ComponentViewWeaponCommonSetupRoot.Setup(gun, view);
    }
}
