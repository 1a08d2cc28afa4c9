using System.Numerics;
using ApplicationSystems;
using Engine;
using EngineCore.Aggregators;
using Game.Definitions;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>
/// Plays a match without a screen, and is no lesser player for it: connects, keeps the server's time, moves at once, sees the others
/// as they were a moment ago and shoots where it sees them. What it does is up to its owner.
/// </summary>
public sealed class HeadlessClient : ISystem, IDisposable
{
    readonly ManagerBattleClient _battle;
    readonly World _world;
    readonly IDefinitionHolder _definitions;
    readonly ManagerPrediction _prediction;
    readonly ManagerInterpolation _interpolation;
    readonly SubscribeAggregator _subscribeAggregator = new();
    readonly Dictionary<ID, (SeenCharacter Character, ID Interpolation)> _seen = [];
    PredictionContext? _body;
    double _nextShot;

    /// <param name="application">Holds the services that a client's battle shares with its application.</param>
    public HeadlessClient(Container application, GameInfo match)
    {
        application.Resolve<IUDPClient>().CreateClient(match.ip, match.port);
        _battle = MatchBuilder.CreateClientBattleManager(application, match);
        _battle.Initialize();
        (_world, _definitions) = (Get<World>(), Get<IDefinitionHolder>());
        (_prediction, _interpolation, Input) = (Get<ManagerPrediction>(), Get<ManagerInterpolation>(), Get<ManagerPlayerInput>());
        var characters = Get<ManagerNetworkModelsCharacters>().Models;
        _subscribeAggregator.ListenEvent(characters.OnAddItem, (_, args) => Watch(args.Value));
        _subscribeAggregator.ListenEvent(characters.OnRemoveItem, (_, args) => Forget(args.Value));
        Get<SystemExecutor>().AddSystem(this);
        Get<ClientLogicNetwork>().Start();
    }

    /// <summary>For all that a player can ask of the server.</summary>
    public ManagerPlayerInput Input { get; }

    /// <summary>The own one as the server last told it; null without one.</summary>
    public ModelCharacter? Character =>
        Get<ManagerClientRoles>().MyRole.Value is { HasCharacter: true } role ? Get<ManagerNetworkModelsCharacters>().Models.GetSafe(role.ControlledCharacterID.Value) : null;

    /// <summary>Whether the own character lives and does what the player wants.</summary>
    public bool IsPlaying => _body is not null;

    /// <summary>Where the player believes to stand.</summary>
    public Vector3 Position => _prediction.CharacterPosition.Value;

    /// <summary>Where his shots start.</summary>
    public Vector3 Eye => _body?.CharSettings.PivotShoot.Position ?? Position;

    /// <summary>Everybody else.</summary>
    public IEnumerable<SeenCharacter> Others => _seen.Values.Select(seen => seen.Character).Where(seen => seen.Model != Character);

    /// <summary>Whom to keep looking at.</summary>
    public SeenCharacter? Target { get; set; }

    /// <summary>As long as nobody is the <see cref="Target"/>.</summary>
    public Vector3 Look { get; set; } = Vector3.UnitZ;

    /// <summary>Holds the trigger: the weapon in hand fires as fast as it can.</summary>
    public bool IsFiring { get; set; }

    public T Get<T>() where T : class => _battle.Container.Resolve<T>();

    /// <summary>In the world's X and Z, until told otherwise.</summary>
    public void Move(Vector2 direction) => Input.SendInput(direction);

    public void Jump() => Input.JumpInput();

    /// <summary>The nearest living enemy without a wall before him.</summary>
    public SeenCharacter? FindEnemy() => Others
        .Where(other => other.Model.State.Value == StateCharacter.Live && other.Model.Team.Value != Character?.Team.Value && Sees(other.Chest))
        .MinBy(other => Vector3.DistanceSquared(other.Position, Position));

    public bool Sees(Vector3 point)
    {
        Span<RayHit> wall = [default];
        return _world.Physics.CastRay(Eye, point - Eye, Vector3.Distance(Eye, point), Layers.Of(PhysicsLayers.Level), wall, Triggers.Skip) == 0;
    }

    /// <summary>A fixed step, after the own character has moved.</summary>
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
        Release();
        _battle.Dispose();
    }

    void FollowOwnCharacter()
    {
        var living = Character is { State.Value: StateCharacter.Live } character ? character : null;
        if (living == _body?.Model)
            return;
        Release();
        if (living is null)
            return;
        var definition = (DefinitionCharacter)_definitions[living.DefinitionID];
        var body = _world.Copy(definition.ServerTemplate!.Value!).GetBelow<CharacterSettings>()!;
        body.Object.Layer = PhysicsLayers.ClientMovement;
        body.HitboxModelRoot.Object.SetLayerBelow(PhysicsLayers.ClientHitBoxes);
        var movement = new MovableCharacterComponent();
        movement.Init(body, living, definition, server: false);
        _body = new(body, movement, living);
        _prediction.RegisterCharacterPrediction(_body);
    }

    void Release()
    {
        _prediction.StopPrediction(_body);
        _body?.CharSettings.Object.Root.Destroy();
        _body = null;
    }

    void UseWeapon(ModelCharacter character)
    {
        if (Get<ManagerNetworkModelsWeapons>().Models.GetSafe(character.CurrentWeaponID.Value) is not { } weapon)
            return;
        var definition = (DefinitionWeapon)_definitions[weapon.DefinitionID];
        var isFiring = IsFiring && weapon.State.Value == WeaponState.Ready && (definition.BulletsInHolder == 0 || weapon.Bullets.Value > 0);
        if (definition is DefinitionWeaponFastShooted)
        {
            if (isFiring)
                Input.SendShootingUnreliable(Eye, Look, _interpolation.WorldTimeVisible);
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
        var data = _interpolation.CreateInterpolationEntity<InterpolationCharacterData>();
        data.Setup(model);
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
