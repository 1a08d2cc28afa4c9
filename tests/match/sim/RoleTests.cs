/*
 * Checks the link between a player's role, the character it controls and the grenades that
 * character carries. A client joins a ServerBattle and sends its input over the simulated network,
 * while the tests change roles, ammunition and characters directly on the server. After each
 * change the battle has to run for a while, because messages need time to arrive and take effect.
 */
namespace Tests.Simulation;

public class RoleTests
{
    static void Throw(Fighter fighter) =>
        fighter.Send(
            NetMsgType.ClientRequestThrowGrenade,
            new MessageClientRequestThrowGrenade
            {
                Position = fighter.Character!.Position.Value + new Vector3(0, 1.6f, 0),
                Direction = Vector3.Normalize(new(0, 1, 1)),
            }
        );

    [Fact]
    public void OnlyGrenadesThatFlyAreSpentAndTheLastOneGivesTheRifleBack()
    {
        using var battle = new ServerBattle();
        var fighter = battle.Join(1, TeamNumber.First);
        var character = battle.Find(fighter);
        var rifle = character.CurrentActiveWeapon!.ID;
        var grenades = (ModelWeaponGrenadeHandThrower)battle.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(character.ID)[2];
        // A function, so that each call reads the current count. It gives 0 as long as none has
        // been spent.
        var spent = () =>
            battle.Get<ManagerGameStatistic>().GetPlayerCharacterConsumableSpent(character.ID).GetValueOrDefault(grenades.DefinitionID);

        fighter.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = grenades.ID });
        battle.Run(1.5);
        Throw(fighter);
        // The cooldown has not ended, so this throw is ignored.
        Throw(fighter);
        battle.Run(0.3);
        // One of three grenades is gone, counted once and reported with one command, although two
        // throws were sent.
        Assert.Equal((2, 1, 1), (grenades.Bullets.Value, spent(), battle.Commands.Commands.Count));

        // Leaves one grenade and ends the cooldown, so that the next throw is the last one and
        // needs no waiting.
        grenades.Bullets.Value = 1;
        grenades.Cooldown.Value = 0;
        Throw(fighter);
        battle.Run(0.3);
        Assert.Equal((0, 2), (grenades.Bullets.Value, spent()));
        // The rifle comes back without a request from the client.
        Assert.Equal(rifle, character.CurrentActiveWeapon!.ID);
        var command = battle.Commands.Commands[^1];
        Assert.Equal(
            (1, "CmdClientItemConsumable", grenades.DefinitionID),
            (command.AccId, command.CommandName, ((SharedArgsSimpleString)command.CommandArgs).value)
        );

        // Without grenades, the weapon change is refused.
        fighter.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = grenades.ID });
        battle.Run(0.3);
        Assert.Equal(rifle, character.CurrentActiveWeapon!.ID);
    }

    [Fact]
    public void APlayerControlsTheCharacterThatHeHasNow()
    {
        using var battle = new ServerBattle();
        var fighter = battle.Join(1, TeamNumber.First);
        var former = battle.Find(fighter);
        var role = battle.Get<ManagerControllerRoles>().GetRoleByPlayerID(1)!;
        var next = battle.CreateCharacter(TeamNumber.First, new(0, 0, -25));
        // The client keeps these inputs for the rest of the test, so whether a character moves
        // depends on the role and the character's own state.
        fighter.Move = Vector2.UnitX;
        fighter.IsAiming = true;
        battle.Run(0.3);

        role.SetCharacter(next);
        battle.Run(0.3);
        // Read a while after the switch, when the former character has had time to stop; from here
        // on it must not move at all.
        var stopped = former.Model.Position.Value;
        battle.Run(0.3);
        Assert.Equal(stopped, former.Model.Position.Value);
        Assert.True(next.Model.Position.Value.X > 2);
        // The lookup by character has to follow the switch, or the former character would still
        // lead to this player.
        Assert.Same(role, battle.Get<ManagerControllerRoles>().GetRoleByCharacter(next.ID));
        Assert.Null(battle.Get<ManagerControllerRoles>().GetRoleByCharacter(former.ID));

        Assert.True(next.CurrentActiveWeapon!.Model.IsAim.Value);
        role.ChangeEnabled(false);
        // Read right after disabling, so not a single further step is allowed. Aiming ends as
        // well, although the client still asks for it.
        stopped = next.Model.Position.Value;
        battle.Run(0.2);
        Assert.Equal(
            (RoleStates.Disable, stopped, false),
            (role.Model.State.Value, next.Model.Position.Value, next.CurrentActiveWeapon.Model.IsAim.Value)
        );
        role.ChangeEnabled(true);
        battle.Run(0.2);
        Assert.NotEqual(stopped, next.Model.Position.Value);

        // A dead character ignores input. After its recovery, input moves it again.
        next.Kill();
        battle.Run(0.2);
        next.Recovery();
        // Read after the recovery, so that only movement from input counts, not a change of place
        // by the recovery itself.
        stopped = next.Model.Position.Value;
        battle.Run(0.2);
        Assert.NotEqual(stopped, next.Model.Position.Value);
    }
}
