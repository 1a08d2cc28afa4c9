/*
 * Drives a server's state through random changes and checks that a client's copy matches it. Step
 * sets the tick, then lets the generic Change create, alter or remove models of one manager after
 * another, and in about half of the steps ChangeMatch alters the match-wide data. One seeded
 * generator feeds all of this, so a seed repeats the same run, and adding or reordering a draw
 * changes everything after it. AssertSame compares the texts that Describe builds, in which tables
 * without a fixed order are sorted.
 */
using static Tests.Replication.Wire;

namespace Tests.Replication;

/// <summary>Creates, changes and removes models of every kind on a server at random.</summary>
public class LivelyBattle(BattleState<ServerAggregatorManagersNetworkModels> server, int seed)
{
    readonly Random _random = new(seed);
    /// <summary>
    /// Shared by all kinds of models and only counted up, so an ID is not used again after its
    /// model is removed.
    /// </summary>
    int _lastID;

    public void Step(ushort tick)
    {
        server.Snapshot.SetTick(tick);
        // The last argument is the overload of Change that takes a ModelCharacter; the compiler
        // picks it by the model type.
        Change<ManagerNetworkModelsCharacters, ModelCharacter>(["character"], Change);
        Change<ManagerNetworkModelsWeapons, ModelWeapon>(["gun", "thrower"], Change);
        Change<ManagerNetworkModelsRoles, ModelRole>(
            ["role"],
            role =>
            {
                role.OwnerPlayerID = _random.Next();
                role.HasCharacter = Flag();
                role.ControlledCharacterID.Value = AnyID();
                role.State.Value = Any<RoleStates>();
            }
        );
        Change<ManagerNetworkModelsCapturePoints, ModelCapturePoint>(
            ["point"],
            point =>
            {
                point.State.Value = Any<StateCapturePoint>();
                point.Points.Value = AnyByte();
                point.TeamOwner.Value = Any<TeamNumber>();
                point.TeamCaptured.Value = Any<TeamNumber>();
                // Two separate draws: if the first ID is not there to remove, another one is
                // added. With 5 of the 19 possible IDs present, a removal happens about 5 times in
                // 19, so the collection both grows and shrinks.
                if (!point.EntitiesOnPoint.Remove(AnyID()))
                    point.EntitiesOnPoint.Add(AnyID());
            }
        );
        Change<ManagerNetworkModelsProjectiles, ModelProjectile>(
            ["grenade"],
            projectile =>
            {
                // The cast holds because "grenade" is the only definition this call creates.
                // Another kind of projectile in the list would need a branch of its own.
                var grenade = (ModelGrenadeProjectile)projectile;
                grenade.Position.Value.Value = AnyPlace();
                grenade.State.Value.Value = Any<DestroyableState>();
                grenade.Team.Value.Value = Any<TeamNumber>();
                grenade.OwnerId.Value.Value = AnyID();
            }
        );
        Change<ManagerNetworkModelsMapObject, ModelMapObject>(
            ["heal"],
            mapObject =>
            {
                var heal = (ModelHealMapObject)mapObject;
                heal.Cooldown.Value.Value = AnyByte();
                heal.State.Value.Value = Any<DestroyableState>();
            }
        );
        if (Flag())
            ChangeMatch(tick);
    }

    /// <summary>
    /// Compares text instead of objects, so a failed assertion shows where the two states part.
    /// </summary>
    public void AssertSame<T>(BattleState<T> client)
        where T : AggregatorManagersNetworkModels, new() => Assert.Equal(Describe(server.Snapshot), Describe(client.Snapshot));

    /// <summary>The same for equal states, whatever order their tables are in.</summary>
    public static string Describe(AggregatorManagersNetworkModels state) =>
        string.Join(
            '\n',
            state.Managers.Select(pair =>
                pair.Value switch
                {
                    IManagerNetworkModelEntities entities => string.Join(
                        ' ',
                        entities
                            .BaseModels.OrderBy(model => model.Key.Value)
                            .Select(model => $"{model.Key} {model.Value.DefinitionID} {Describe(model.Value)}")
                    ),
                    ManagerNetworkModelsRespawn respawn => string.Join(
                        ' ',
                        respawn.ModelRespawn.CharactersRespawnTimer.OrderBy(entry => entry.Key.Value)
                    ),
                    ManagerNetworkModelGlobalGameData data => string.Join(' ', data.CharacterNicks.OrderBy(entry => entry.Key.Value))
                        + string.Join(' ', data.CharactersDieInfo.Select(death => $"{death.Key} by {death.Value.Killer}")),
                    var other => Hex(other.Serialize),
                }
            )
        );

    /// <summary>
    /// A capture point is written out with its entity IDs sorted, because equal collections may
    /// list them in different orders. Other models are compared by their serialized bytes.
    /// </summary>
    static string Describe(ModelNetworkBase model) =>
        model is ModelCapturePoint point
            ? $"{point} {point.State.Value} {point.TeamCaptured.Value} {string.Join(' ', point.EntitiesOnPoint.OrderBy(id => id.Value))}"
            : Hex(model.Serialize);

    /// <summary>
    /// Creation has a chance of one in ten while there are fewer than 8 models, each model changes
    /// with a chance of one in three, and one is removed with a chance of one in a hundred.
    /// Creating outpaces removing, so the count climbs towards 8 and never passes it.
    /// </summary>
    void Change<TManager, TModel>(string[] definitions, Action<TModel> change)
        where TManager : AbstractManagerNetworkModels<TModel>
        where TModel : ModelNetworkBase
    {
        var manager = server.Get<TManager>();
        // The new model is filled in at once, and the loop below may change it again in the same
        // step. Both creation and removal stay outside that loop, which enumerates the same
        // collection.
        if (manager.Models.Count < 8 && _random.Next(10) == 0)
            change(manager.CreateModel(definitions[_random.Next(definitions.Length)], Id(++_lastID)));
        foreach (var (_, model) in manager.Models)
            if (_random.Next(3) == 0)
                change(model);
        // The draw comes before the count check, so it is consumed even when there are no models.
        if (_random.Next(100) == 0 && manager.Models.Count > 0)
            manager.RemoveModel(manager.Models.Keys.First());
    }

    void Change(ModelCharacter character)
    {
        character.Position.Value = AnyPlace();
        // Half of the time the character stands still, so changes to and from zero velocity are
        // covered too.
        character.Velocity.Value = Flag() ? Vector3.Zero : AnyVector(5);
        character.LookDirection.Value = Vector3.Normalize(AnyVector(1));
        character.MoveDirection.Value = new(new Vector2(_random.NextSingle(), _random.NextSingle()));
        character.IsJumping.Value = Flag();
        character.State.Value = Any<StateCharacter>();
        character.Team.Value = Any<TeamNumber>();
        character.DefinitionSkinID.Value = Flag() ? "skin" : "";
        character.CurrentWeaponID.Value = AnyID();
        character.Attributes.HealthBasedAttribute.BaseValue.Value = 100;
        character.Attributes.HealthBasedAttribute.Value.Value = AnyByte();
        character.Health = AnyByte();
    }

    void Change(ModelWeapon weapon)
    {
        weapon.CharacterOwnerId.Value = AnyID();
        weapon.Level.Value = AnyByte();
        weapon.State.Value = Any<WeaponState>();
        weapon.Bullets.Value = AnyByte();
        weapon.BulletsInHolder.Value = (ushort)_random.Next(1000);
        weapon.IsShooting.Value = Flag();
        // Aiming with a grenade travels only with a whole model.
        if (weapon is ModelWeaponGrenadeHandThrower thrower)
            thrower.Cooldown.Value = AnyByte();
        else
            weapon.IsAim.Value = Flag();
    }

    void ChangeMatch(ushort tick)
    {
        var fight = server.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        fight.Timer.Value = tick;
        fight.State.Value = Any<MatchState>();
        fight.TeamFirstHealth.Value = AnyByte();
        fight.ComebackTimer.Value = AnyByte();
        fight.LastChance.Value = Flag();
        server.Get<ManagerNetworkModelsMatchCapturePoint>().Model.TeamSecondHealth.Value = AnyByte();
        server.Get<ManagerNetworkModelsMatchZombieEscape>().Model.PrepareMatchProgress.Value = AnyByte();
        server.Get<ManagerNetworkModelsRespawn>().ModelRespawn.CharactersRespawnTimer[AnyID()] = AnyByte();

        var data = server.Get<ManagerNetworkModelGlobalGameData>();
        data.CharacterNicks[AnyID()] = $"Player {_random.Next(100)}";
        // The key is the same each time, so this replaces one entry with a new killer instead of
        // adding entries.
        data.CharactersDieInfo[Id(1)] = new() { Target = Id(1), Killer = AnyID() };

        var result = server.Get<ManagerNetworkModelMatchResult>();
        // The completed flag latches: it can first be set at tick 801, and later steps cannot
        // clear it.
        result.MatchIsCompleted.Value |= tick > 800;
        result.Timer.Value = AnyByte();
        // Keys run from 0 to 4. On a miss the key is drawn again, so a missing 2 may put a new
        // player at 4, replacing the one already there.
        if (!result.Players.TryGetValue(_random.Next(5), out var player))
            result.Players[_random.Next(5)] = player = new();
        player.Likes.Value = AnyByte();
        player.PlayerName = $"Player {_random.Next(100)}";
    }

    /// <summary>
    /// The upper bound is exclusive, so IDs run from 1 to 19. They need not belong to an existing
    /// model.
    /// </summary>
    ID AnyID() => Id(_random.Next(1, 20));

    byte AnyByte() => (byte)_random.Next(256);

    bool Flag() => _random.Next(2) == 0;

    /// <summary>
    /// Picks evenly among the declared values, so the enum must have at least one.
    /// </summary>
    T Any<T>()
        where T : struct, Enum => _random.GetItems(Enum.GetValues<T>(), 1)[0];

    // Far enough from each other to be told apart: smaller moves may go unsent.
    Vector3 AnyPlace() => new(_random.Next(4), 0.25f, _random.Next(4));

    /// <summary>
    /// Stretches each component from 0..1 to -length..length: with length 5, a draw of 0.9 becomes
    /// 0.8 and then 4.
    /// </summary>
    Vector3 AnyVector(float length) =>
        (new Vector3(_random.NextSingle(), _random.NextSingle(), _random.NextSingle()) * 2 - Vector3.One) * length;
}
