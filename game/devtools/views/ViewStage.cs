/*
 * Runs a client battle on a container whose network client is silent, and plays the server's part
 * for it. Woken builds the battle, after which the Add methods fill models and register them, and
 * the battle's managers supply the views. FixedStep then moves characters by their MoveDirection
 * and grenades by the velocities in _flights, and announces a tick. A scene must call Watch or
 * LookOutOf to place the camera; LookOutOf also creates the first-person rig that Destroyed takes
 * down again.
 */
using Client.Views;
using Core.EventSystem;
using Game.Views;
using NotEngineApplication.Network.UDP;

namespace Game.DevTools;

/// <summary>
/// A client's battle without a server or a match. Its owner writes the replicated models by hand, and the real views follow them. It
/// stands in for the server just enough to move characters and grenades.
/// </summary>
public sealed class ViewStage : Component
{
    /// <summary>
    /// The height at which a grenade comes to rest; FixedStep moves only those above it.
    /// </summary>
    const float GrenadeRadius = 0.07f;

    /// <summary>
    /// The present velocity of the grenades, which FixedStep changes as gravity acts.
    /// </summary>
    readonly Dictionary<ModelGrenadeProjectile, Vector3> _flights = [];
    /// <summary>
    /// One instance serves all ticks: a handler that keeps it will see its number change. After
    /// 65535 the number wraps to 0.
    /// </summary>
    readonly GameEventSimpleArg<ushort> _tick = new(0);
    /// <summary>
    /// Set only if the world had no application to share, so Destroyed disposes just what the stage
    /// created.
    /// </summary>
    ManagerApplicationClient? _ownApplication;
    ManagerBattleClient _battle = null!;
    GUIControllerPlayerInputScreen? _inputScreen;
    ushort _lastId;

    public SilentClient Client { get; } = new();

    /// <summary>Null until <see cref="LookOutOf"/>.</summary>
    public ClientMyCharacter Rig { get; private set; } = null!;

    public CameraController Camera => Get<CameraController>();

    public GlobalBattleEvents Events => Get<ManagerNetworkModelGlobalGameData>().BattleEvents;

    public Container Application { get; private set; } = null!;

    public T Get<T>()
        where T : class => _battle.Container.Resolve<T>();

    public DefinitionWeapon DefinitionOf(ModelWeapon weapon) => (DefinitionWeapon)Get<IDefinitionHolder>()[weapon.DefinitionID];

    /// <summary>
    /// Goes by CurrentWeaponID, so the result changes once a character takes another weapon.
    /// </summary>
    public ModelWeapon WeaponOf(ClientLogicControllerCharacterBattle character) =>
        Get<ManagerNetworkModelsWeapons>().Models[character.Model.CurrentWeaponID.Value];

    /// <summary>A loaded weapon that is ready to fire.</summary>
    public ModelWeapon AddWeapon(string definition, ID owner)
    {
        // No Models.Add follows, unlike for characters and grenades, yet WeaponOf finds the weapon
        // in Models: it relies on CreateModel to register it.
        var weapon = Get<ManagerNetworkModelsWeapons>().CreateModel(definition, NextId());
        weapon.CharacterOwnerId.Value = owner;
        weapon.State.Value = WeaponState.Ready;
        weapon.Bullets.Value = 30;
        return weapon;
    }

    /// <summary>With the zombie's weapon it is a zombie.</summary>
    public ClientLogicControllerCharacterBattle AddCharacter(
        string weapon,
        Vector3 position,
        TeamNumber team = TeamNumber.First,
        Action<ModelCharacter>? setUp = null
    )
    {
        var isZombie = weapon == "Def_Weapon_ZombieUndead";
        var characters = Get<ManagerNetworkModelsCharacters>();
        var model = characters.GetModel(isZombie ? "def_zombie_undead" : "def_character", NextId());
        // The model's ID exists before the model is registered, so weapon and character can point
        // at each other first.
        model.CurrentWeaponID.Value = AddWeapon(weapon, model.ID).ID;
        model.DefinitionSkinID.Value = isZombie ? "defSkin14" : "defSkin1";
        model.Position.Value = position;
        model.LookDirection.Value = Vector3.UnitZ;
        model.Team.Value = team;
        model.State.Value = StateCharacter.Live;
        // Runs after the defaults, so it can override them, and before the model is announced.
        setUp?.Invoke(model);
        // A view expects its model to be filled when it is announced, as a snapshot does it.
        characters.Models.Add(model.ID, model);
        // Relies on the view having been created by the time Add returns.
        return Get<ManagerViewCharacters>().GetViewController(model.ID);
    }

    /// <summary>Switches to the first-person view, as the player's role does.</summary>
    public ViewMyHand LookOutOf(ClientLogicControllerCharacterBattle character)
    {
        _inputScreen = Get<GUIManager>()
            .CreateDialog<GUIControllerPlayerInputScreen>(GUIMap.ViewPlayerInputScreen, ShowDialogOptions.DefaultScreenOption);
        Get<ManagerCrosshair>().SetPlayerInputScreen(_inputScreen);
        var weapon = WeaponOf(character);
        var definition = DefinitionOf(weapon);
        // The copy gets its services from the battle's container before Init is called on it.
        Rig = World.Copy(World.Resources.Require<ClientMyCharacter>(ClientMyCharacter.TemplatePath));
        _battle.Container.Inject(Rig);
        Rig.Init(character, weapon, definition.Info, definition);
        character.SetIsMyCharacter(true);
        character.ChangeMode(ViewCharacterModeType.Hidden);
        Camera.HandCamera.IsEnabled = true;
        Camera.WatchImmediately(Rig.CameraPivot);
        Camera.SetLookDirection(character.Model.LookDirection.Value);
        Get<ManagerGrenadeVisualizer>().StartVisualize(character.Model.Team.Value);
        return Rig.Hand;
    }

    /// <summary>Watches from a fixed place.</summary>
    public void Watch(Vector3 from, Vector3 at)
    {
        // The camera follows a transform, so a fixed place needs an object to stand there. The
        // look direction is the difference: from (0, 2, 0) to (0, 1, 3) gives (0, -1, 3).
        var stand = Object.AddChild("Stand").Transform;
        stand.Position = from;
        Camera.WatchImmediately(stand);
        Camera.SetLookDirection(at - from);
    }

    /// <summary>It flies until it reaches the height 0.</summary>
    public ModelGrenadeProjectile AddGrenade(Vector3 position, Vector3 velocity = default, TeamNumber team = TeamNumber.First)
    {
        var projectiles = Get<ManagerNetworkModelsProjectiles>();
        var grenade = (ModelGrenadeProjectile)projectiles.GetModel("Def_Consumable_Grenade", NextId());
        grenade.Position.Value.Value = position;
        grenade.Team.Value.Value = team;
        projectiles.Models.Add(grenade.ID, grenade);
        // With the default velocity it drops straight down, or stays put if it starts at the
        // resting height.
        _flights.Add(grenade, velocity);
        return grenade;
    }

    public void Kill(
        ClientLogicControllerCharacterBattle victim,
        ModelWeapon weapon,
        CharacterHitType hitType,
        ModelGrenadeProjectile? grenade = null
    )
    {
        // Without this FixedStep would go on sliding the dead character across the floor.
        victim.Model.MoveDirection.Value = default;
        victim.Model.State.Value = StateCharacter.Die;
        // The killer is whoever owns the weapon, so the weapon needs its owner set. Without a
        // grenade the death counts as a direct hit and the projectile ID stays default.
        Events.OnCharacterDie.Dispatch(
            this,
            new()
            {
                Target = victim.ID,
                Killer = weapon.CharacterOwnerId.Value,
                HitType = hitType,
                UseWeapon = true,
                WeaponID = weapon.ID,
                IsProjectileKiller = grenade is not null,
                ProjectileId = grenade?.ID ?? default,
            }
        );
    }

    protected override void Woken()
    {
        var application = World.Find<ApplicationInitializer>()?.managerApplication;
        if (application is null)
        {
            application = _ownApplication = new(World);
            application.Initialize();
        }
        // A container on top of the application's takes the silent client and the empty player
        // state. Both have to be in place before the battle is built from it.
        Application = new(application.Container);
        Application.Given<IUDPClient>(Client);
        Application.Given<IModelPlayerState>(new Nobody());
        _battle = new(Application, new());
        _battle.Initialize();
    }

    protected override void FixedStep()
    {
        foreach (var character in Get<ManagerViewCharacters>().ViewControllers)
        {
            // MoveDirection is flat: its Y becomes the world's Z. At speed 5 and a step of 0.02 a
            // unit direction moves the character 0.1.
            var way = character.Model.MoveDirection.Value.Vector * character.Definition.speed * World.FixedDeltaTime;
            character.Model.Position.Value += new Vector3(way.X, 0, way.Y);
        }
        foreach (var (grenade, velocity) in _flights)
            if (grenade.Position.Value is { Value.Y: > GrenadeRadius } place)
            {
                // Overwriting the value of an existing key leaves the enumeration valid on modern
                // .NET; adding or inserting a grenade here would break it. The move below still
                // uses the velocity from before this change.
                _flights[grenade] += World.Physics.Gravity * World.FixedDeltaTime;
                var next = place.Value + velocity * World.FixedDeltaTime;
                // Stops the grenade at the resting height: from 0.1 with a fall of 0.1 it would
                // reach 0, and is put at 0.07. The condition above then fails, which ends its
                // sideways motion too.
                place.Value = next with { Y = Math.Max(next.Y, GrenadeRadius) };
            }
        _tick.value++;
        // Comes after the moves, so listeners find this step's positions in the models.
        Get<ClientAggregatorManagersNetworkModels>().OnDeserialize.Dispatch(this, _tick);
    }

    protected override void Destroyed()
    {
        // Rig and screen go before the battle they were created from, and the application goes
        // last, because the battle's container is built on its container.
        if (Rig.Exists())
        {
            Rig.Uninit();
            Rig.Object.Destroy();
        }
        _inputScreen?.Close();
        _battle.Dispose();
        _ownApplication?.Dispose();
    }

    /// <summary>
    /// Weapons, characters and grenades share the counter. It rises before use, so the first ID is
    /// made from 1.
    /// </summary>
    ID NextId() => new(++_lastId);

    sealed class Nobody : IModelPlayerState
    {
        public ModelPlayerState PlayerState { get; set; } = new();
    }
}
