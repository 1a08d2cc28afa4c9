/*
 * Checks on a client stage that weapon definitions lead to view templates of the right kind, and
 * that a running match has as many view controllers as network models.
 */
using Client.Views;
using Game.Views;
using Tests.ClientMatch;

namespace Tests.Views;

public class ViewTemplatesTests
{
    /// <summary>Servers know no client templates, so nothing checks these paths when the definitions are loaded.</summary>
    [Fact]
    public void EveryWeaponNamesTemplatesThatFitIt()
    {
        using var stage = ClientStage.Open();
        var weapons = stage
            .Application.Container.Resolve<IDefinitionHolder>()
            .GetDefinitions(typeof(DefinitionWeapon))
            .Cast<DefinitionWeapon>();

        Assert.All(
            weapons.Where(weapon => weapon.DefinitionId != "Def_Weapon_ZombieUndead"),
            weapon =>
            {
                // The first two results are dropped, so only an exception from GetTemplate can
                // fail the test here.
                weapon.HandTemplate.GetTemplate<HandAnimationSettings>();
                weapon.ViewWeaponTemplate.GetTemplate<ViewWeapon>();
                var logic = weapon.ViewMyWeaponTemplate.GetTemplate<ClientLogicShootingBase>();
                // Both sides must agree: a fast-shooting weapon needs the fast-shooting logic, and
                // a weapon of another class must not have it. The grenade check below works the
                // same way.
                Assert.Equal(weapon is DefinitionWeaponFastShooting, logic is ClientLogicFastShooting);
                Assert.Equal(weapon is DefinitionWeaponGrenadeHandThrower, logic is ClientLogicThrowGrenade);
                if (weapon.Preview3d is { } preview)
                    stage.World.Resources.Require<SceneObject>(preview.assetId);
            }
        );
    }

    [Theory]
    [InlineData(Constants.Matches.CAPTURE_POINT)]
    [InlineData(Constants.Matches.ZOMBIE_ESCAPE)]
    public void EverythingInAMatchGetsItsView(string mode)
    {
        using var stage = ClientStage.Join(mode);

        stage.Play();
        stage.Run(1);

        // Only the counts are compared, so this finds a missing or surplus view, not a view tied
        // to the wrong model.
        Assert.Equal(stage.Get<ManagerNetworkModelsCharacters>().Models.Count, stage.Get<ManagerViewCharacters>().ViewControllers.Count);
        Assert.Equal(stage.Get<ManagerNetworkModelsMapObject>().Models.Count, stage.Get<ManagerViewMapObjects>().ViewControllers.Count);
    }
}
