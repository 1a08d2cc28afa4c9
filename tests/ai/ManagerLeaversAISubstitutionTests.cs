/*
 * Runs simulated battles to check when AI takes over the character of a player who sends no input,
 * and what makes it let go. Each test starts a battle, moves its time forward in seconds with Run,
 * and then asks ManagerAI whether it controls a character's ID. The role of player 1 is where the
 * tests find a character that was created late or replaced.
 */
using Tests.MatchFlow;
using Tests.Simulation;

namespace Tests.Bots;

public class ManagerLeaversAISubstitutionTests
{
    [Fact]
    public void ABrainPlaysForAPlayerWhoNeverEnteredUntilHisFirstInput()
    {
        using var battle = Match.TeamFight(seconds: 100, lives: 20).Begin();
        var player = AddPlayerWithoutCharacter(battle);
        var role = battle.Get<ManagerControllerRoles>().GetRoleByPlayerID(1)!;
        battle.WaitForNavigation();
        battle.Run(30.6);
        var character = role.Character.Value!;
        var spawn = character.Model.Position.Value;

        battle.Run(3);
        Assert.True(Vector3.Distance(spawn, character.Model.Position.Value) > 3);

        // Connecting alone must not end the substitution: 16 seconds after this event the AI still
        // has the character and the role is still Disable. The input sent further down changes
        // both.
        battle.Get<ManagerPlayersBattle>().OnPlayerConnected.Dispatch(this, new(player));
        battle.Run(16);
        Assert.True(battle.Get<ManagerAI>().IsControlledCharacterAI(character.ID));
        Assert.Equal(RoleStates.Disable, role.Model.State.Value);

        role.PlayerInputModel.OnInputWeaponChange.Dispatch(this, new(default));
        battle.Run(0.2);
        Assert.False(battle.Get<ManagerAI>().IsControlledCharacterAI(character.ID));
        Assert.Equal(RoleStates.ControlledCharacter, role.Model.State.Value);
        BrainRig.AssertAtRest(character);
    }

    [Fact]
    public void ABrainPutsTheGrenadeAwayAndEndsWithTheMatch()
    {
        using var battle = Match.TeamFight(seconds: 19, lives: 20).Begin();
        var character = battle.AddPlayer(1, TeamNumber.First);
        // Puts a weapon other than a gun in his hand (index 2, counted from zero), so the IsGun
        // check below passes only if the weapon was changed since.
        character.ChangeWeapon(battle.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(character.ID)[2].ID);

        battle.Run(16);
        Assert.True(battle.Get<ManagerAI>().IsControlledCharacterAI(character.ID));
        Assert.True(WeaponTypes.IsGun(character.CurrentActiveWeapon!.Definition));

        // 16 + 4 = 20 seconds is past the match length of 19, so the AI must have let go.
        battle.Run(4);
        Assert.False(battle.Get<ManagerAI>().IsControlledCharacterAI(character.ID));
        Assert.False(battle.Get<ManagerNetworkModelMatchResult>().Players[1].IsBot);
    }

    [Fact]
    public void InZombieEscapeABrainWorksWithoutTacticsAndFollowsItsPlayerIntoTheZombie()
    {
        using var battle = Match.ZombieEscape(prepareSeconds: 60).Begin();
        var human = battle.AddPlayer(1, TeamNumber.First);
        var spawn = human.Model.Position.Value;
        battle.WaitForNavigation();
        battle.Run(17);
        Assert.NotEqual(spawn, human.Model.Position.Value);
        var street = battle.Get<ManagerServerZombieEscapeMapGenerator>().GeneratedParts;
        Assert.True(battle.World.Navigation.FindPath(spawn, street[^1].ConnectorIn.Position, new()));

        battle.Kill(human, human);
        battle.Run(8);

        var zombie = battle.Get<ManagerControllerRoles>().GetRoleByPlayerID(1)!.Character.Value!;
        Assert.False(human.Model.IsAlive);
        Assert.True(battle.Get<ManagerAI>().IsControlledCharacterAI(zombie.ID));
    }

    /// <summary>
    /// Announce comes first because MatchMembers[1] is read next. The player enters the map before
    /// OnCreatePlayer is dispatched, so that handlers can look him up by ID.
    /// </summary>
    static ModelServerPlayerBattle AddPlayerWithoutCharacter(ServerBattle battle)
    {
        battle.Announce(1, TeamNumber.First);
        var players = battle.Get<ManagerPlayersBattle>();
        var player = new ModelServerPlayerBattle(battle.MatchMembers[1]);
        players.IdPlayersMap.Add(1, player);
        players.OnCreatePlayer.Dispatch(players, new(player));
        return player;
    }
}
