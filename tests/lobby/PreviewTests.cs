/*
 * Checks the three-dimensional previews that the lobby makes of characters and items. xUnit builds
 * a new instance of the class for each test, so each one has its own LobbyDesk, which Dispose
 * closes. The tests open views through Factory, drag or rearm them, and then search the scene for
 * what came of it.
 */
using Client.Views;
using EngineCore.View;
using Game.Client;

namespace Tests.Lobby;

public sealed class PreviewTests : IDisposable
{
    readonly LobbyDesk _desk = new();

    IFactory3dView Factory => _desk.Get<IFactory3dView>();
    /// <summary>
    /// Searches again on each use and throws unless the scene has exactly one character, so a test
    /// that reads it keeps one character view open at a time.
    /// </summary>
    ViewCharacter Soldier => _desk.FindAll<ViewCharacter>().Single();

    public void Dispose() => _desk.Dispose();

    [Fact]
    public void AClosedPreviewGivesBackItsPlaceItsTextureAndItsController()
    {
        var first = Factory.CreateCharacterView();
        using var second = Factory.CreateItem3dView(PreviewTemplates.ItemPrefix + "chest1");
        var texture = first.RenderTexture!;
        first.Dispose();
        first.Dispose();
        Assert.True(texture.IsReleased);
        Assert.Equal([second], ((ManagerControllerBase)_desk.Get<IManagerLogicController>()).Controllers.Keys);

        using var third = Factory.CreateCharacterView();
        // The third view must take the place that the first gave back, so the two open ones stand
        // at 300 and 330 and not further out.
        Assert.Equal([300, 330], _desk.FindAll<ViewControllerComponentContainer>().Select(view => view.Transform.Position.X).Order());
    }

    [Fact]
    public void ASteadyDragKeepsTurningAndTheNextUseStartsStraight()
    {
        var preview = Factory.CreateCharacterView();
        var start = Soldier.ViewModel.LookDirection;
        // Eighteen drags of 10 add up to 180, half a turn, so X and Z of the look direction change
        // sign.
        for (var i = 0; i < 18; i++)
            preview.DoRotate(new(10, 0));
        Assert.Equal(-start.X, Soldier.ViewModel.LookDirection.X, 0.001f);
        Assert.Equal(-start.Z, Soldier.ViewModel.LookDirection.Z, 0.001f);

        preview.DoRotate(new(0, 250));
        Assert.Equal(1, _desk.World.Find("Aim")!.Transform.LocalPosition.Y);
        preview.Dispose();
        using var next = Factory.CreateCharacterView();
        Assert.True(Vector3.Distance(start, Soldier.ViewModel.LookDirection) < 0.001f);
    }

    [Fact]
    public void ANewWeaponReplacesTheOldOneAndOneWithoutATemplateDisarms()
    {
        _desk.Stage.ExtraDefinitions.AddOrReplaceDefinition(new DefinitionWeaponGrenadeHandThrower { definitionId = "bare" });
        using var preview = Factory.CreateCharacterView();
        // The cases build on each other: an id that is no weapon leaves the AK47 in the hand,
        // while a weapon without a template empties it.
        foreach (
            var (item, weapons) in new[] { ("Def_Weapon_Hawk", 1), ("Def_Weapon_AK47", 1), ("money_soft", 1), ("unknown", 1), ("bare", 0) }
        )
        {
            preview.SetPreviewItem(item);
            _desk.Step();
            Assert.Equal(weapons, _desk.FindAll<ViewWeapon>().Count);
        }
    }

    [Fact]
    public void ASkinKeepsItsColorsOrElseThoseOfTheModel()
    {
        var resources = _desk.World.Resources;
        var dyed = new DefinitionSkin
        {
            definitionId = "dyed",
            Mesh = new("models/soldier/Skin_Scout", resources),
            Materials = [new("models/soldier/team", resources)],
        };
        _desk.Stage.ExtraDefinitions.AddOrReplaceDefinition(dyed);
        using var preview = Factory.CreateCharacterView();
        // ToList takes the names and colors now; a lazy query would read the materials after the
        // skin has changed them.
        var own = Soldier.SkinnedMesh.Materials.Select(material => (material.Name, material.Color)).ToList();

        preview.SetPreviewItem("dyed");
        // Rules out that the next comparison holds merely because both colors are white.
        Assert.NotEqual(Color.White, dyed.Materials[0].Value!.Color);
        Assert.Equal(dyed.Materials[0].Value!.Color, Assert.Single(Soldier.SkinnedMesh.Materials).Color);
        preview.SetPreviewItem("defSkin2");
        Assert.Equal(own, Soldier.SkinnedMesh.Materials.Select(material => (material.Name, material.Color)));
    }

    [Fact]
    public void AGrenadeWithTheModelOfAnotherHasAPreviewOfItsOwnName()
    {
        var library = new Library(Library.FindContentFolder()!);
        PreviewTemplates.Register(library, [new("Frost", WeaponAction.Thrown) { Art = "Canister" }]);
        using var world = new World(new Host { Library = library });
        var preview = world.Copy(world.Resources.Require<SceneObject>(PreviewTemplates.ItemPrefix + "frost"));
        Assert.NotNull(preview.GetBelow<MeshRenderer>());
    }

    [Fact]
    public void AMissingTemplateIsNamed()
    {
        // Assert.Throws wants the exact type, so an empty name and an unknown one must fail with
        // different exceptions.
        Assert.Throws<ExceptionGUIManager>(() => Factory.CreateItem3dView(""));
        Assert.Contains("nowhere", Assert.Throws<ExceptionGUIResourceLoader>(() => Factory.CreateItem3dView("nowhere")).Message);
    }
}
