using MiniFsm;

namespace Game.Match;

/// <summary>The server-authoritative controller of a character, whether a player or a bot drives it.</summary>
public class ControllerCharacter(ManagerControllerWeapons managerControllersWeapon)
    : ControllerMapObject<ModelCharacter, DefinitionCharacter>
{
    public const string STATE_LIFE = "StateLife";
    public const string STATE_DEAD = "StateDead";

    /// <summary>
    /// How far from the shoot pivot a player may claim to fire, in metres along the ground. His client moves him before the server does.
    /// </summary>
    const float VALIDATION_SHOOT_DISTANCE = 2;

    /// <summary>The same for the height.</summary>
    const float VALIDATION_SHOOT_HEIGHT = 1;

    /// <summary>A falling character has fallen up to this many steps farther on its player's client.</summary>
    const int VALIDATION_SHOOT_FALL_STEPS = 7;

    readonly OrderedDictionary<ID, IControllerWeapon> _weapons = [];
    bool _inputJump;

    public IControllerWeapon? CurrentActiveWeapon { get; private set; }

    public DispersionWeaponComponent DispersionWeaponLogic { get; } = new();

    public MovableCharacterComponent MovableComponent { get; } = new();

    public CharacterSettings CharacterSceneObjectsSettings { get; private set; } = null!;

    /// <summary>Counts its lives, from 1.</summary>
    public int Life { get; private set; }

    public void SetInputMoveDirection(ExactNormalizedVector2 direction) => Model.MoveDirection.Value = direction;

    public void SetLookDirection(Vector3 lookDirection) => Model.LookDirection.Value = lookDirection;

    /// <summary>Sets the movement state for weapon spread. Bots need it because they have no role that does so.</summary>
    public void SetIsMovingHACK(bool isMoving) => DispersionWeaponLogic.SetIsMoving(isMoving);

    /// <summary>Sets the jump input, which applies to every step until it is changed.</summary>
    public void InputJump(bool isJump) => _inputJump = isJump;

    public void SetIsAim(bool isAim)
    {
        if (CurrentActiveWeapon is { } weapon)
        {
            weapon.ChangeAim(isAim);
            isAim = weapon.Model.IsAim.Value;
        }
        DispersionWeaponLogic.SetAim(isAim);
    }

    /// <param name="visibleWorldTime">The moment of the battle that the shooter saw.</param>
    public void Shooting(Vector3 shootPosition, Vector3 direction, float visibleWorldTime)
    {
        if (CurrentActiveWeapon is not { } weapon || !Model.IsAlive)
            return;
        weapon.Shooting(
            ValidatePosition(shootPosition),
            direction,
            DispersionWeaponLogic.Model.DispersionAngle.Value,
            visibleWorldTime,
            Model.Team.Value
        );
    }

    public void StopShooting() => CurrentActiveWeapon?.StopShooting();

    public void ReloadWeapon()
    {
        if (Model.IsAlive)
            CurrentActiveWeapon?.Reload();
    }

    public void ChangeWeapon(ID weaponID)
    {
        if (CurrentActiveWeapon?.ID == weaponID)
            return;
        var weapon = _weapons[weaponID];
        SetCurrentWeapon(weapon);
        DispersionWeaponLogic.SetWeaponDefinition(weapon.Definition);
    }

    /// <summary>Returns false if the current weapon is not a grenade or cannot throw now.</summary>
    public bool ThrowGrenade(Vector3 position, Vector3 direction, Vector3 additionalForce) =>
        CurrentActiveWeapon is IGrenadeController grenades
        && grenades.Throw(ValidatePosition(position), direction, additionalForce, Model.Team.Value);

    /// <summary>Teleports the character.</summary>
    public void Move(Vector3 position)
    {
        MovableComponent.Move(position);
        Model.Position.Value = position;
    }

    public void SetTeam(TeamNumber team) => Model.Team.Value = team;

    public void SetSkin(string definitionSkinID) => Model.DefinitionSkinID.Value = definitionSkinID;

    /// <summary>Replaces the inventory and equips the first weapon.</summary>
    public void SetInventory(IReadOnlyList<IInventoryDescription> inventoryDescriptions)
    {
        RemoveAllWeapons();
        foreach (var description in inventoryDescriptions)
        {
            var weapon = CreateInnerController(managerControllersWeapon, description.Id, made => made.Setup(description));
            _weapons.Add(weapon.ID, weapon);
            weapon.Model.CharacterOwnerId.Value = ID;
            if (_weapons.Count == 1)
                ChangeWeapon(weapon.ID);
        }
    }

    /// <summary>Whether the inventory consists of these items, with their levels and as many grenades.</summary>
    public bool Carries(IReadOnlyList<IInventoryDescription> inventoryDescriptions) =>
        _weapons.Count == inventoryDescriptions.Count
        && _weapons.Values.Zip(inventoryDescriptions).All(pair => pair.First.Matches(pair.Second));

    public void RemoveAllWeapons()
    {
        SetCurrentWeapon(null);
        foreach (var (id, _) in _weapons)
            RemoveInnerController(id);
        _weapons.Clear();
    }

    public void Kill() => Model.Health = 0;

    /// <summary>Revives a dead character.</summary>
    public void Recovery()
    {
        if (Model.State.Value == StateCharacter.Die)
            Model.Health = Model.MaxHealth;
    }

    /// <summary>One step of movement.</summary>
    public void Execute()
    {
        if (!Model.IsAlive)
            return;
        MovableComponent.MoveByDirection(Model.MoveDirection.Value, _inputJump);
        Model.Position.Value = MovableComponent.Position;
        Model.Velocity.Value = MovableComponent.Velocity;
        Model.IsJumping.Value = MovableComponent.IsJumped.Value;
        CharacterSceneObjectsSettings.Posture = Posture.Of(Model);
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        CharacterSceneObjectsSettings =
            Root.Object.GetBelow<CharacterSettings>()
            ?? throw new InvalidOperationException($"{Root.Object.Name} has no {nameof(CharacterSettings)}.");
        MovableComponent.Init(CharacterSceneObjectsSettings, Model, Definition, server: true);
        var max = Model.Attributes.HealthBasedAttribute;
        var current = Model.Attributes.HealthCurrentAttribute;
        max.BaseValue.Value = max.Value.Value = current.Value.Value = Definition.health;
        Model.State.Value = StateCharacter.Live;
        Model.LookDirection.Value = Vector3.UnitZ;
        var fsm = ProcessAggregator.GetFsm();
        fsm.RegisterState(STATE_LIFE, new StateLive(this));
        fsm.RegisterState(STATE_DEAD, new StateDie(this));
        fsm.Launch(STATE_LIFE);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        // The weapons have been released, but a role may still call StopShooting.
        _weapons.Clear();
        CurrentActiveWeapon = null;
    }

    void SetCurrentWeapon(IControllerWeapon? weapon)
    {
        if (weapon == CurrentActiveWeapon)
            return;
        CurrentActiveWeapon?.Deactivate();
        CurrentActiveWeapon = weapon;
        if (weapon is null)
            return;
        weapon.Activate();
        Model.CurrentWeaponID.Value = weapon.ID;
    }

    /// <summary>
    /// Returns the claimed origin of a shot or throw if it is near the shoot pivot with no wall between them, and the pivot otherwise.
    /// </summary>
    public Vector3 ValidatePosition(Vector3 position)
    {
        var pivot = CharacterSceneObjectsSettings.PivotShoot.Position;
        var way = position - pivot;
        var fall = MathF.Max(0, -MovableComponent.Velocity.Y) * VALIDATION_SHOOT_FALL_STEPS;
        var isNear =
            new Vector2(way.X, way.Z).Length() <= VALIDATION_SHOOT_DISTANCE
            && way.Y <= VALIDATION_SHOOT_HEIGHT
            && way.Y >= -VALIDATION_SHOOT_HEIGHT - fall;
        var level = Layers.Of(PhysicsLayers.ServerLevel);
        return isNear && !Root.Object.Scene.Physics.CastRayNearest(pivot, way, way.Length(), level, out _) ? position : pivot;
    }

    void StopJump()
    {
        _inputJump = false;
        Model.IsJumping.Value = false;
    }

    sealed class StateLive(ControllerCharacter character) : FsmContextedBaseState<ControllerCharacter>(character)
    {
        const int CHECKS_BEFORE_RESTORE = 6;

        /// <summary>For each holstered weapon, the consecutive checks that found it not full.</summary>
        readonly Dictionary<ID, int> _restoreWeaponCounter = [];

        readonly CoroutineSystemWaitForSeconds _timer = new(1);
        ICoroutineProcessor? _restoring;

        protected override void CustomEnter()
        {
            Context.Life++;
            Context.StopJump();
            // A character that died in the air must not keep its velocity after respawning.
            Context.MovableComponent.Velocity = Context.Model.Velocity.Value = default;
            _restoreWeaponCounter.Clear();
            _restoring = Context.ProcessAggregator.RegisterIEnumerateProcessor(RestoreWeapons());
            Context.Model.State.Value = StateCharacter.Live;
            SubscribeAggregator.ListenEvent(
                Context.Model.Attributes.HealthCurrentAttribute.Value,
                (_, args) =>
                {
                    if (args.Value == 0)
                        ChangeState(STATE_DEAD);
                }
            );
        }

        protected override void CustomExit()
        {
            Context.StopJump();
            Context.ProcessAggregator.UnregisterIEnumerateProcessor(_restoring!);
        }

        protected override IEnumerator CustomExecute()
        {
            while (true)
            {
                Context.DispersionWeaponLogic.Tick(Context.DeltaTime);
                yield return null;
            }
        }

        /// <summary>Reloads holstered weapons after a while.</summary>
        IEnumerator RestoreWeapons()
        {
            while (true)
            {
                yield return _timer;
                foreach (var (id, weapon) in Context._weapons)
                {
                    var checks = _restoreWeaponCounter.GetValueOrDefault(id);
                    _restoreWeaponCounter.Remove(id);
                    if (weapon == Context.CurrentActiveWeapon || !weapon.CanReload())
                        continue;
                    if (checks == CHECKS_BEFORE_RESTORE)
                        weapon.ReloadImmediately();
                    else
                        _restoreWeaponCounter.Add(id, checks + 1);
                }
            }
        }
    }

    sealed class StateDie(ControllerCharacter character) : FsmContextedBaseState<ControllerCharacter>(character)
    {
        protected override void CustomEnter()
        {
            Context.Model.State.Value = StateCharacter.Die;
            Context.StopShooting();
            SubscribeAggregator.ListenEvent(
                Context.Model.Attributes.HealthCurrentAttribute.Value,
                (_, args) =>
                {
                    if (args.Value != 0)
                        ChangeState(STATE_LIFE);
                }
            );
        }

        protected override void CustomExit() => Context.StopJump();

        protected override IEnumerator? CustomExecute() => null;
    }
}
