/*
 * Checks what becomes of a player's character on the server when he disconnects, returns, dies or
 * asks for a respawn, and which equipment he may bring into a match. Tests that need connected
 * clients start with Play: Join or Add gives a client, Close cuts it, and Find leads from the
 * client to the server's character. The others start with Begin and drive the server's managers
 * directly. Time is advanced by hand with Run and Step, so the order of closing, changing the
 * state and running decides what a test proves. Each test builds and disposes its own battle, so
 * nothing is shared between them.
 */
using NotEngineApplication.Network.UDP;
using Tests.Simulation;

namespace Tests.MatchFlow;

public class MatchPlayerTests
{
    /// <summary>
    /// The character belongs to the match and not to the connection: position, health and the
    /// object itself must survive a lost client.
    /// </summary>
    [Fact]
    public void WhoComesBackFindsHisCharacterAsItWas()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Play();
        var state = battle.Server.Announce(1, TeamNumber.First);
        var player = battle.Join(state);
        var character = battle.Find(player);
        character.Hurt(40);
        player.Move(Vector2.UnitX);
        battle.Run(0.5);
        battle.Close(player);
        // Without its player, the character soon stops.
        battle.Run(0.3);
        // The place is read after the 0.3 s of slowing down. Read any earlier, it would still
        // change during the next second and the comparison would fail.
        var place = character.Model.Position.Value;
        battle.Run(1);
        Assert.Equal((place, 40), (character.Model.Position.Value, character.Health()));

        player = battle.Join(state);
        Assert.Same(character, battle.Find(player));
        // Moving the other way shows that the new client really controls the old character, and
        // that the first client's movement is not still in force.
        player.Move(-Vector2.UnitX);
        battle.Run(1);
        Assert.InRange(Vector3.Distance(place, character.Model.Position.Value), 2, 6);

        // If the character died meanwhile, the player has to request a respawn.
        battle.Close(player);
        // The kill comes while nobody is connected, so the returning client has never seen this
        // character die.
        character.Kill();
        player = battle.Add(state);
        // Six seconds outlast the respawn countdown, which starts at 5, so only the missing
        // request keeps him from playing.
        battle.Run(6);
        Assert.False(player.IsPlaying);
        player.Input.SendRespawnRequest();
        battle.Run(1);
        Assert.True(player.IsPlaying);
        Assert.Same(character, battle.Find(player));
    }

    /// <summary>
    /// Returns three times with the same helper. The first two returns bring unchanged equipment
    /// and must leave the rifle with its 3 bullets; the third brings other equipment and must
    /// replace the weapons, whether the character is alive or dead.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoIsSentBackFromTheLobbyCarriesWhatHeHasEquippedThere(bool isAlive)
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Play();
        var state = battle.Server.Announce(1, TeamNumber.First);
        var player = battle.Join(state);
        var character = battle.Find(player);
        var rifle = character.CurrentActiveWeapon!;
        rifle.Model.Bullets.Value = 3;
        // Takes the grenades from 3 to 2 on the server alone, so the player's state still says 3
        // at the first return.
        battle.Server.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(character.ID)[2].Bullets.Value = 2;
        // After a mere reconnection, the state is older than the grenade that he has thrown.
        Return();
        // This state counts 2 grenades, as the server does, so nothing differs from what the
        // character carries.
        state = Announce();
        Return();
        Assert.Equal((rifle, 3), (character.CurrentActiveWeapon, rifle.Model.Bullets.Value));

        state = Announce();
        // Dropping the first slot removes the rifle and leaves the sniper rifle and the grenades.
        // The new level of the sniper rifle shows that the weapon is built from the new state and
        // not merely kept.
        state.presets[0].slots.RemoveAt(0);
        state.FindItem(Skirmish.Sniper)!.level.Value = 4;
        if (!isAlive)
            character.Kill();
        Return();
        // Sorted by ID, because the expected list and the check of the current weapon below both
        // depend on the order.
        var weapons = player.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(character.ID).OrderBy(weapon => weapon.ID).ToArray();
        Assert.Equal(
            [(Skirmish.Sniper, 4), (Skirmish.Grenades, 1)],
            weapons.Select(weapon => (weapon.DefinitionID, (int)weapon.Level.Value))
        );
        Assert.Equal(weapons[0].ID, player.Character!.CurrentWeaponID.Value);

        ModelPlayerState Announce()
        {
            var announced = battle.Server.Announce(1, TeamNumber.First);
            announced.FindItem(Skirmish.Grenades)!.count.Value = 2;
            return announced;
        }

        // Reads the captured state at the moment of the call, so a caller assigns the state first,
        // and replaces the captured player with the new client. The request at the end matters to
        // the dead character, who stays out without it; 6 s let his countdown pass first.
        void Return()
        {
            battle.Close(player);
            battle.Run(3);
            player = battle.Add(state);
            battle.Run(6);
            player.Input.SendRespawnRequest();
            battle.Run(1);
            Assert.True(player.IsPlaying);
        }
    }

    /// <summary>
    /// A new state reaches the server while the player is still in the match. He then either
    /// reconnects after 1 s or identifies himself again over the open connection. Both must store
    /// the new state yet leave the weapons alone, unlike the absence of 3 s in the test above.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoIsSentBackWithoutHavingBeenAwayKeepsHisWeapons(bool reconnects)
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Play();
        var player = battle.Join(1, TeamNumber.First);
        var character = battle.Find(player);
        var rifle = character.CurrentActiveWeapon!;
        rifle.Model.Bullets.Value = 3;
        var state = battle.Server.Announce(1, TeamNumber.First);
        // Without this slot the new state no longer contains the rifle, so a rebuild of the
        // weapons would be noticed below.
        state.presets[0].slots.RemoveAt(0);

        if (reconnects)
        {
            battle.Close(player);
            battle.Run(1);
            player = battle.Add(state);
        }
        else
        {
            player
                .Get<IUDPClient>()
                .SendMessageToServerByChannel(
                    NetMsgType.ClientIdentification,
                    new MessageIdentification { PlayerID = 1 },
                    Channels.SystemsMessages
                );
        }
        battle.Run(6);

        // The new state must have arrived. Otherwise the kept rifle would prove nothing, since the
        // server might just have missed the change.
        Assert.Same(state, battle.Server.Get<ManagerPlayersBattle>().IdPlayersMap[1].MatchMember.PlayerState);
        Assert.Equal((rifle, 3), (character.CurrentActiveWeapon, rifle.Model.Bullets.Value));
    }

    /// <summary>
    /// Follows one death from the countdown to the respawn. Bullets and look direction are changed
    /// beforehand, so that the values after the respawn can't be mere leftovers.
    /// </summary>
    [Fact]
    public void TheDeadWaitAndComeBackWhole()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        var character = battle.AddPlayer(1, TeamNumber.First);
        var enemy = battle.AddPlayer(2, TeamNumber.Second);
        var input = battle.Get<ManagerControllersPlayerInputs>().Inputs[1];
        var timers = battle.Get<ManagerNetworkModelsRespawn>().ModelRespawn.CharactersRespawnTimer;
        // Raises the event of a received request directly, without a client or the network. It is
        // handled at once, so results can be checked without another step.
        void Ask() => input.OnReceiveRequestRespawn.Dispatch(this, new(new()));

        var role = battle.Get<ManagerControllerRoles>().GetRoleByPlayerID(1)!.Model;
        Assert.Equal(RoleStates.ControlledCharacter, role.State.Value);
        character.CurrentActiveWeapon!.Model.Bullets.Value = 3;
        character.SetLookDirection(Vector3.UnitY);
        battle.Kill(character, enemy);
        // The snapshot of the step in which he dies already shows the countdown.
        var shown = new List<int> { timers[character.ID] };
        // At about 30 steps a second, 140 steps are some 4.7 s and end just before the 5 s are
        // over. He asks in each step, so requests during the countdown must neither revive him nor
        // change its course.
        for (var step = 0; step < 140; step++)
        {
            battle.Step();
            Ask();
            if (timers[character.ID] != shown[^1])
                shown.Add(timers[character.ID]);
        }
        Assert.Equal([5, 4, 3, 2, 1], shown);
        Assert.Equal((StateCharacter.Die, RoleStates.Disable), (character.Model.State.Value, role.State.Value));

        // The respawned character must wear the player's current skin.
        battle
            .MatchMembers[1]
            .PlayerState.presets[0]
            .slots.Add(new() { type = ApplicationSystems.DataModels.TypeItem.Skin, content = { Value = "defSkin2" } });
        // Another 15 steps bring the total to about 5.2 s, past the countdown, so the single
        // request that follows must succeed.
        battle.Run(0.5);
        Ask();
        // The scene's marks for the first team are found by the end of their names. Position and
        // direction must come from the same mark, hence the pairs.
        var spawns = battle
            .World.Scene.Roots.SelectMany(root => root.Children)
            .Where(mark => mark.Object.Name.EndsWith("_First"))
            .Select(mark => (mark.Position, mark.Forward));
        Assert.Contains((character.Model.Position.Value, character.Model.LookDirection.Value), spawns);
        Assert.Equal(
            (
                StateCharacter.Live,
                RoleStates.ControlledCharacter,
                character.Definition.health,
                character.CurrentActiveWeapon!.Definition.BulletsInHolder,
                "defSkin2"
            ),
            (
                character.Model.State.Value,
                role.State.Value,
                character.Health(),
                character.CurrentActiveWeapon.Model.Bullets.Value,
                character.Model.DefinitionSkinID.Value
            )
        );
        Assert.False(battle.Get<ManagerRespawnCharacters>().CanRespawn(character.ID));
    }

    /// <summary>
    /// 270 steps are about 9 s with a refused request in each, and just two messages may remain of
    /// them.
    /// </summary>
    [Fact]
    public void RequestsForARespawnWhileAliveDoNotFloodTheLog()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        battle.AddPlayer(1, TeamNumber.First);
        var input = battle.Get<ManagerControllersPlayerInputs>().Inputs[1];
        using var log = new OwnLog((_, _) => true);
        for (var step = 0; step < 270; step++)
        {
            input.OnReceiveRequestRespawn.Dispatch(this, new(new()));
            battle.Step();
        }
        Assert.Equal(2, log.Messages.Count(message => message.Contains("is not dead")));
    }

    [Fact]
    public void RequestsThatAreRefusedDoNotFloodTheLog()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        // Without slots the preset has no weapons, so each request to start is refused for the
        // same reason.
        battle.Announce(1, TeamNumber.First).presets[0].slots.Clear();
        var player = new Fighter(battle.CreateClient(), 1, battle.Get<IDefinitionHolder>());
        using var log = new OwnLog((_, _) => true);
        for (var step = 0; step < 270; step++)
        {
            player.Send(NetMsgType.ClientRequestStartBattle, new MessageClientRequestStartBattle());
            // Begin steps no clients, so the test moves its own player before the server in each
            // round.
            player.Step();
            battle.Step();
        }
        Assert.Equal(2, log.Messages.Count(message => message.Contains("The preset has no weapons")));
    }

    /// <summary>
    /// Fifteen requests make three rounds of five. Each round must contain five different places,
    /// and all rounds together no more than five, so the places repeat only after a full round.
    /// </summary>
    [Fact]
    public void ATeamUsesAllItsPlacesBeforeOneAgain()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        var spawns = battle.Get<IManagerSpawnPoints>();
        var places = Enumerable.Range(0, 15).Select(_ => spawns.GetSpawnPoint(TeamNumber.Second)).ToArray();
        Assert.All(places.Chunk(5), round => Assert.Equal(5, round.Distinct().Count()));
        Assert.Equal(5, places.Distinct().Count());
        // The second team looks along negative Z, with some tolerance for places that are turned a
        // little.
        Assert.All(places, place => Assert.Equal(-1, Vector3.Dot(place.Direction, Vector3.UnitZ), 0.3f));
    }

    /// <summary>
    /// The preset decides which items come along, and the inventory decides their level. The sniper
    /// rifle is still in its slot but no longer owned, so it comes with level 0 instead of being
    /// left out.
    /// </summary>
    [Fact]
    public void APlayerBringsWhatHeOwns()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        var state = battle.Announce(1, TeamNumber.First);
        state.inventory.Find(item => item.definitionId == Skirmish.Rifle)!.level.Value = 4;
        state.inventory.RemoveAll(item => item.definitionId == Skirmish.Sniper);
        Assert.True(battle.Get<IInventoryInitializeFactory>().TryGetDescriptions(state, out var given, out _));
        Assert.Equal(
            [(Skirmish.Rifle, 4), (Skirmish.Sniper, 0), (Skirmish.Grenades, 1)],
            given.Select(item => (item.Id, item.Get<int>("level")))
        );
        Assert.Equal(3, given[2].Get<int>("count"));
        // Only items that are counted have a count. Asking a rifle for one throws instead of
        // giving 0.
        Assert.Throws<KeyNotFoundException>(() => given[0].Get<int>("count"));
    }

    /// <summary>
    /// Tells two cases apart: player 1 has no preset at all, player 2 has one with empty slots.
    /// Each must get his own reason, after a common beginning that names the player.
    /// </summary>
    [Fact]
    public void WhoHasEquippedNothingIsRefusedWithTheReason()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        var creation = battle.Battle.Container.Make<LogicCreateCharacterForPlayerSimple>();
        battle.Announce(1, TeamNumber.First).presets.Clear();
        battle.Announce(2, TeamNumber.First).presets[0].slots.Clear();
        foreach (var (player, reason) in new[] { (1, "Not found preset in state. Preset id: presset_0"), (2, "The preset has no weapons") })
        {
            Assert.False(creation.CreateCharacter(new(battle.MatchMembers[player]), out var error, out _));
            Assert.Equal($"Can't create character for player: {player}. {reason}", error);
        }
    }

    /// <summary>
    /// The player is announced but never added, so he has no role. The creation must return false
    /// with the zombie's definition in the message rather than throw.
    /// </summary>
    [Fact]
    public void AZombieForAPlayerWithoutARoleIsRefusedByItsDefinition()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Begin();
        battle.Announce(1, TeamNumber.First);
        var creation = battle.Battle.Container.Make<LogicCreateCharacterForPlayerZombieEscape>();
        Assert.False(creation.CreateZombie(new(battle.MatchMembers[1]), out var error, out _));
        Assert.Equal("Can't create character def: def_zombie_undead. for player: 1", error);
    }
}
