using EngineCore.Aggregators;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>
/// A whole player without a screen: it connects, synchronises its clock, predicts its own movement, interpolates the others and shoots
/// where it sees them. Its owner decides what it does.
/// </summary>
public sealed class HeadlessClient : ISystem, IDisposable
{
    readonly HeadlessApplication _application;
    readonly HeadlessBattle _battle;
    readonly ManagerNetworkModelsCharacters _characters;
    readonly IDefinitionHolder _definitions;
    readonly ManagerInterpolation _interpolation;
    readonly ManagerPrediction _prediction;
    readonly ManagerClientRoles _roles;
    readonly Dictionary<ID, (SeenCharacter Character, ID Interpolation)> _seen = [];
    readonly SubscribeAggregator _subscribeAggregator = new();
    readonly ManagerNetworkModelsWeapons _weapons;
    readonly World _world;
    PredictionContext? _body;
    double _nextShot;

    /// <param name="world">Has the match's level loaded. Several players can live in one.</param>
    /// <param name="createSocket">Where the connection gets its socket, if not from the system.</param>
    public HeadlessClient(World world, GameInfo match, ModelPlayerState player, Func<ILightSocket>? createSocket = null)
    {
        _world = world;
        _application = new(world, player, createSocket);
        _application.Initialize();
        _application.Container.Resolve<IUDPClient>().CreateClient(match.ip, match.port);
        _battle = new(_application.Container, match);
        _battle.Initialize();
        _characters = Get<ManagerNetworkModelsCharacters>();
        _weapons = Get<ManagerNetworkModelsWeapons>();
        _roles = Get<ManagerClientRoles>();
        _prediction = Get<ManagerPrediction>();
        _interpolation = Get<ManagerInterpolation>();
        Input = Get<ManagerPlayerInput>();
        _definitions = Get<IDefinitionHolder>();
        _subscribeAggregator.ListenEvent(_characters.Models.OnAddItem, (_, args) => Watch(args.Value));
        _subscribeAggregator.ListenEvent(_characters.Models.OnRemoveItem, (_, args) => Forget(args.Value));
        Get<SystemExecutor>().AddSystem(this);
        Get<ClientLogicNetwork>().Start();
    }

    /// <summary>Sends the player's inputs and requests.</summary>
    public ManagerPlayerInput Input { get; }

    /// <summary>The own character as the server last sent it; null without one.</summary>
    public ModelCharacter? Character =>
        _roles.MyRole.Value is { HasCharacter: true } role ? _characters.Models.GetSafe(role.ControlledCharacterID.Value) : null;

    /// <summary>Whether the own character lives and does what the player wants.</summary>
    public bool IsPlaying => _body is not null;

    /// <summary>The own character's predicted position.</summary>
    public Vector3 Position => _prediction.CharacterPosition.Value;

    /// <summary>Where his shots start.</summary>
    public Vector3 Eye => _body?.CharSettings.PivotShoot.Position ?? Position;

    public IEnumerable<SeenCharacter> Others => _seen.Values.Select(seen => seen.Character).Where(seen => seen.Model != Character);

    /// <summary>Whom to keep aiming at.</summary>
    public SeenCharacter? Target { get; set; }

    /// <summary>Where to look as long as nobody is the <see cref="Target"/>.</summary>
    public Vector3 Look { get; set; } = Vector3.UnitZ;

    /// <summary>Holds the trigger: the weapon in hand fires as fast as it can.</summary>
    public bool IsFiring { get; set; }

    /// <summary>A service of the player's battle.</summary>
    public T Get<T>()
        where T : class => _battle.Container.Resolve<T>();

    /// <summary>Moves along the world's X and Z until the next call.</summary>
    public void Move(Vector2 direction) => Input.SendInput(direction);

    public void Jump() => Input.JumpInput();

    /// <summary>The nearest living enemy without a wall before him.</summary>
    public SeenCharacter? FindEnemy() =>
        Others
            .Where(other => other.Model.IsAlive && other.Model.Team.Value != Character?.Team.Value && Sees(other.Chest))
            .MinBy(other => Vector3.DistanceSquared(other.Position, Position));

    public bool Sees(Vector3 point)
    {
        Span<RayHit> wall = [default];
        return _world.Physics.CastRay(Eye, point - Eye, Vector3.Distance(Eye, point), Layers.Of(PhysicsLayers.Level), wall, Triggers.Skip)
            == 0;
    }

    /// <summary>The end of a fixed step: the own character has moved already.</summary>
    public void Execute()
    {
        FollowOwnCharacter();
        if (_body is null)
            return;
        if (Target is { } target)
            Look = Vectors.Normalize(target.Chest - Eye);
        Input.SendDirection(Look);
        UseWeapon(_body.Model);
    }

    public void Dispose()
    {
        _subscribeAggregator.Unsubscribe();
        LeaveCharacter();
        _battle.Dispose();
        _application.Dispose();
    }

    void FollowOwnCharacter()
    {
        var living = Character is { State.Value: StateCharacter.Live } character ? character : null;
        if (living == _body?.Model)
            return;
        LeaveCharacter();
        if (living is not null)
            TakeCharacter(living);
    }

    void TakeCharacter(ModelCharacter character)
    {
        var definition = (DefinitionCharacter)_definitions[character.DefinitionID];
        var body = _world.Copy(definition.ServerTemplate!.Value!).Get<CharacterSettings>()!;
        body.Object.Layer = PhysicsLayers.ClientMovement;
        body.HitboxModelRoot.Object.SetLayerBelow(PhysicsLayers.ClientHitBoxes);
        var movement = new MovableCharacterComponent();
        movement.Init(body, character, definition, server: false);
        _body = new(body, movement, character);
        _prediction.RegisterCharacterPrediction(_body);
    }

    void LeaveCharacter()
    {
        _prediction.StopPrediction(_body);
        _body?.CharSettings.Object.Destroy();
        _body = null;
    }

    void UseWeapon(ModelCharacter character)
    {
        if (_weapons.Models.GetSafe(character.CurrentWeaponID.Value) is not { } weapon)
            return;
        var definition = (DefinitionWeapon)_definitions[weapon.DefinitionID];
        var isFiring = IsFiring && weapon.State.Value == WeaponState.Ready && (definition.BulletsInHolder == 0 || weapon.Bullets.Value > 0);
        if (definition is DefinitionWeaponFastShooting)
        {
            if (isFiring)
                Input.SendAutomaticShooting(Eye, Look, _interpolation.WorldTimeVisible);
            else
                Input.SendStopShooting();
        }
        else if (isFiring && _world.GameTime >= _nextShot)
        {
            _nextShot = _world.GameTime + 1 / definition.AttackPerSeconds;
            if (definition is DefinitionWeaponGrenadeHandThrower)
                Input.SendThrowGrenade(Eye, Look, default);
            else
                Input.SendShootingFastReliable(Eye, Look, _interpolation.WorldTimeVisible);
        }
    }

    void Watch(ModelCharacter model)
    {
        var seen = new SeenCharacter(model);
        var data = new InterpolationCharacterData(model);
        data.OnInterpolatePosition += position => seen.Position = position;
        _seen.Add(model.ID, (seen, _interpolation.RegisterInterpolationEntity(data)));
    }

    void Forget(ModelCharacter model)
    {
        _seen.Remove(model.ID, out var seen);
        _interpolation.StopInterpolateEntity(seen.Interpolation);
        if (Target == seen.Character)
            Target = null;
    }
}
