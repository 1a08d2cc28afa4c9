/*
 * Covers a soldier's life on the server: creation, death and recovery, the reloading of weapons he
 * has put away, and the check of the place he claims to fire from. Most tests act on the
 * controller and read the result from its model after the battle has run for a while. Times passed
 * to ServerBattle.Run are seconds, while those passed to Skirmish.Run are ticks, 30 to a second.
 * The faulty classes at the end exist to make a creation break off halfway.
 */
using System.Runtime.CompilerServices;

namespace Tests.Simulation;

public class CharacterTests
{
    [Fact]
    public void TheDeadStandStillAndComeBackWhole()
    {
        using var battle = new ServerBattle();
        var character = battle.Find(battle.Join(1, TeamNumber.First));
        // The test steers the character directly, so the role of player 1 is switched off before
        // the first input.
        battle.Get<ManagerControllerRoles>().GetRoleByPlayerID(1)!.ChangeEnabled(false);
        var model = character.Model;
        character.InputJump(true);
        battle.Step();
        battle.Step();
        Assert.True(model.IsJumping.Value);

        character.Recovery();
        Assert.Equal(character.Definition.health, model.Health);
        // He dies during a jump. The jump must end at once, and neither it nor the direction set
        // below may move him while he is dead.
        character.Kill();
        Assert.Equal(StateCharacter.Die, model.State.Value);
        Assert.False(model.IsJumping.Value);
        var place = model.Position.Value;
        character.SetInputMoveDirection(new(Vector2.UnitY));
        battle.Run(0.5);
        Assert.Equal(place, model.Position.Value);

        // The order matters: he is moved while dead and recovers at the new place, where he must
        // stand on the ground at y 0 instead of continuing from where he died.
        character.Move(new(0, 0, -27));
        character.Recovery();
        Assert.Equal(StateCharacter.Live, model.State.Value);
        Assert.Equal(character.Definition.health, model.Health);
        battle.Run(0.2);
        Assert.Equal(0, model.Position.Value.Y, 0.01f);
    }

    /// <summary>Decoding it takes a tenth of a second and more, for which the match would stand still.</summary>
    [Fact]
    public void TheModelOfCharactersStaysLoadedForTheNextOne()
    {
        using var world = new World(new Host { Library = Role.OpenLibrary(Library.FindContentFolder()!) });
        world.Resources.Load<SceneObject>(SoldierBody.ServerTemplate);
        var model = GetWeakly(world.Host.Library);
        GC.Collect();
        Assert.True(model.IsAlive);

        // A strong reference in the test's own frame would keep the model alive and let the test
        // pass without proving anything, so it stays inside this method, which must not be
        // inlined.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference GetWeakly(Library library) => new(library.Load<Model>("models/soldier"));
    }

    [Fact]
    public void AWeaponThatWasPutAwayIsFullAfterSevenSeconds()
    {
        using var battle = new ServerBattle();
        var fighter = battle.Join(1, TeamNumber.First);
        var character = battle.Find(fighter);
        var rifle = character.CurrentActiveWeapon!;
        var sniper = battle.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(character.ID)[1].ID;
        rifle.Model.Bullets.Value = 3;

        // Five seconds put away are not enough, and taking the rifle out again discards them. The
        // second time, 5.9 s still leave 3 bullets although both times add up to 10.9 s; only 5.9
        // + 1.2 = 7.1 s without a break fill the holder.
        character.ChangeWeapon(sniper);
        battle.Run(5);
        character.ChangeWeapon(rifle.ID);
        battle.Run(1.1);
        Assert.Equal(3, rifle.Model.Bullets.Value);
        character.ChangeWeapon(sniper);
        battle.Run(5.9);
        Assert.Equal(3, rifle.Model.Bullets.Value);
        battle.Run(1.2);
        Assert.Equal(rifle.Definition.BulletsInHolder, rifle.Model.Bullets.Value);
    }

    /// <summary>The last position is behind a wall; the one before it is still on the character's side.</summary>
    [Theory]
    [InlineData(0, 0, 0, true)]
    [InlineData(0, 0, 1.9f, true)]
    [InlineData(0, 0, 2.1f, false)]
    [InlineData(-1.5f, 0, 1.5f, false)]
    [InlineData(-1.7f, 0.9f, 0, true)]
    [InlineData(0, 1.1f, 0, false)]
    [InlineData(0, -1.1f, 0, false)]
    [InlineData(float.MaxValue, 0, 0, false)]
    [InlineData(0.7f, 0, 0, true)]
    [InlineData(1.5f, 0, 0, false)]
    public void AClientMayOnlyClaimToFireFromALittleElsewhere(float x, float y, float z, bool isAccepted)
    {
        using var skirmish = new Skirmish();
        var shooter = skirmish.Add(TeamNumber.First, 0);
        skirmish.AddWall(1);
        var pivot = shooter.CharacterSceneObjectsSettings.PivotShoot.Position;
        var claimed = pivot + new Vector3(x, y, z);
        // A refused claim is replaced by the server's own pivot. The cases put the limit at about
        // 2 m sideways and 1 m up or down: 1.5 m along both x and z makes 2.12 m and is refused,
        // while 0.7 m towards the wall at x 1 is still in front of it.
        Assert.Equal(isAccepted ? claimed : pivot, shooter.ValidatePosition(claimed));
    }

    /// <summary>On his client, a falling shooter is lower already.</summary>
    [Theory]
    [InlineData(1.1f, false)]
    [InlineData(-1.6f, true)]
    [InlineData(-2.5f, false)]
    public void AFallingClientMayClaimToFireFromLower(float y, bool isAccepted)
    {
        using var skirmish = new Skirmish();
        var shooter = skirmish.Add(TeamNumber.First, 0);
        // Lifted by 3 m, he has been falling for 15 ticks, half a second, when he claims his
        // position. Now 1.6 m below the pivot is accepted, more than a standing shooter may claim,
        // but the limit upwards stays as it was.
        shooter.Move(shooter.Model.Position.Value + 3 * Vector3.UnitY);
        skirmish.Run(15);
        var pivot = shooter.CharacterSceneObjectsSettings.PivotShoot.Position;
        var claimed = pivot + new Vector3(0, y, 0);
        Assert.Equal(isAccepted ? claimed : pivot, shooter.ValidatePosition(claimed));
    }

    /// <summary>
    /// The cases also fix the order of the checks: the first has an unknown weapon too, yet the
    /// team is what is reported. The weapon's definition is looked up only when there is a team and
    /// at least one weapon.
    /// </summary>
    [Theory]
    [InlineData(TeamNumber.Default, 1, "Can not create character with team: Default")]
    [InlineData(TeamNumber.First, 0, "Can not create character without weapons")]
    [InlineData(TeamNumber.First, 1, "DefinitionId:gun not find!")]
    public void NobodyIsCreatedWithoutTeamOrKnownWeapon(TeamNumber team, int weapons, string message)
    {
        using var battle = new ServerBattle();
        var data = new CharacterInitializeData
        {
            DefinitionID = "def_character",
            Team = team,
            Inventory = [.. Enumerable.Repeat(new InventoryDescription("gun"), weapons)],
        };
        var error = Assert.ThrowsAny<Exception>(() => battle.Get<ManagerControllerCharacters>().CreateCharacter(data));
        Assert.Equal(message, error.Message);
        Assert.Empty(battle.Get<ManagerNetworkModelsCharacters>().Models);
    }

    [Fact]
    public void WhatCannotBeMadeLeavesNothingBehind()
    {
        using var battle = new ServerBattle();
        var known = battle.Join(1, TeamNumber.First);
        battle.Definitions.AddOrReplaceDefinition(
            new FaultyDefinition { ServerTemplate = new(SoldierBody.ServerTemplate, battle.World.Resources) }
        );
        var characters = battle.Get<ManagerControllerCharacters>();
        var objects = battle.World.Scene.Roots.Count;

        // The failure comes when the creation is already under way. The model, the controller and
        // the scene object must all be taken back, so that the known character is the only one
        // left and can still walk.
        Assert.Throws<InvalidOperationException>(() => characters.CreateNetworkController("faulty"));
        Assert.Single(battle.Get<ManagerNetworkModelsCharacters>().Models);
        Assert.Single(characters.Controllers);
        Assert.Equal(objects, battle.World.Scene.Roots.Count);
        known.Move = Vector2.UnitX;
        battle.Run(0.3);
        Assert.True(known.Character!.Position.Value.X > -7.5f);
    }

    sealed class FaultyDefinition : DefinitionCharacter
    {
        public FaultyDefinition() => definitionId = "faulty";

        public override Type GetControllerType() => typeof(FaultyController);
    }

    /// <summary>
    /// CustomInit runs as part of the creation, so throwing here interrupts it at a point where
    /// there is already something to clean up.
    /// </summary>
    sealed class FaultyController(ManagerControllerWeapons weapons) : ControllerCharacter(weapons)
    {
        protected override void CustomInit() => throw new InvalidOperationException("It does not work.");
    }
}
