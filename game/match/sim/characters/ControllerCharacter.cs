/*
 * Turns commands for one character into changes of its model, its weapons and its body. Setters
 * store input in the model or in this object, and Execute hands the stored direction and jump to
 * MovableComponent and copies the outcome back to the model. Weapons are inner controllers,
 * created by SetInventory and kept by ID, of which one at most is active. Shooting, reloading and
 * movement are ignored unless the state is Live.
 */
using System.Numerics;
using ApplicationSystems;

namespace Game.Match;

/// <summary>The server's authority over one character, whoever plays it.</summary>
public class ControllerCharacter(ManagerControllerWeapons managerControllersWeapon) : ControllerMapObject<ModelCharacter, DefinitionCharacter>
{
    public const string STATE_LIFE = "StateLife";
    public const string STATE_DEAD = "StateDead";

    /// <summary>Metres from its own pivot within which a claimed origin of a shot is believed.</summary>
    public const float VALIDATION_SHOOT_DISTANCE = 7;

    /// <summary>
    /// Holds the weapons created by SetInventory. CurrentActiveWeapon is one of them, or null when
    /// nothing is carried.
    /// </summary>
    readonly Dictionary<ID, IControllerWeapon> _weapons = [];
    bool _inputJump;

    public IControllerWeapon? CurrentActiveWeapon { get; private set; }

    public DispersionWeaponComponent DispersionWeaponLogic { get; } = new();

    public MovableCharacterComponent MovableComponent { get; } = new();

    public CharacterSettings CharacterObjectsSettings { get; private set; } = null!;

    public void SetInputMoveDirection(ExactNormalizedVector2 direction) => Model.MoveDirection.Value = direction;

    public void SetLookDirection(Vector3 lookDirection) => Model.LookDirection.Value = lookDirection;

    /// <summary>Whether its weapon spreads like that of one who moves.</summary>
    public void SetIsMoving(bool isMoving) => DispersionWeaponLogic.SetIsMoving(isMoving);

    /// <summary>Holds for every step until it is set again.</summary>
    public void InputJump(bool isJump) => _inputJump = isJump;

    public void SetIsAim(bool isAim)
    {
        if (CurrentActiveWeapon is { } weapon)
        {
            weapon.ChangeAim(isAim);
            // The weapon has the last word: its model is read back, so that the spread follows the
            // aim it really took and not the one asked for. Without a weapon the request counts as
            // it is.
            isAim = weapon.Model.IsAim.Value;
        }
        DispersionWeaponLogic.SetAim(isAim);
    }

    /// <param name="visibleWorldTime">The moment of the battle that the shooter saw.</param>
    public void Shooting(Vector3 shootPosition, Vector3 direction, float visibleWorldTime)
    {
        if (CurrentActiveWeapon is not { } weapon || Model.State.Value != StateCharacter.Live)
            return;
        var pivot = CharacterObjectsSettings.PivotShoot.Position;
        // A claim from too far away is replaced by the pivot and the shot still happens: at 6.9
        // metres the claim stands, at 7.1 it does not. The negated comparison also catches a
        // distance that is not a number, which a plain "greater than" would let through.
        if (!(Vector3.Distance(shootPosition, pivot) <= VALIDATION_SHOOT_DISTANCE))
            shootPosition = pivot;
        weapon.Shooting(shootPosition, direction, DispersionWeaponLogic.Model.DispersionAngle.Value, visibleWorldTime, Model.Team.Value);
    }

    /// <summary>
    /// Asks for no living state, unlike Shooting, so one who died while firing can still be
    /// stopped.
    /// </summary>
    public void StopShooting() => CurrentActiveWeapon?.StopShooting();

    public void ReloadWeapon()
    {
        if (Model.State.Value == StateCharacter.Live)
            CurrentActiveWeapon?.Reload();
    }

    public void ChangeWeapon(ID weaponID)
    {
        if (CurrentActiveWeapon?.ID == weaponID)
            return;
        // The ID has to be one that it carries; the dictionary throws for any other.
        var weapon = _weapons[weaponID];
        SetCurrentWeapon(weapon);
        DispersionWeaponLogic.SetWeaponDefinition(weapon.Definition);
    }

    /// <summary>False if the weapon in hand throws nothing, or nothing now.</summary>
    public bool ThrowGrenade(Vector3 position, Vector3 direction, Vector3 additionalForce) =>
        CurrentActiveWeapon is IGrenadeController grenades && grenades.Throw(position, direction, additionalForce, Model.Team.Value);

    /// <summary>Puts it somewhere else at once.</summary>
    public void Move(Vector3 position)
    {
        // Body and model are set together. With the model alone changed, the next Execute would
        // overwrite it with the body's old place.
        MovableComponent.Move(position);
        Model.Position.Value = position;
    }

    public void SetTeam(TeamNumber team) => Model.Team.Value = team;

    public void SetSkin(string definitionSkinID) => Model.DefinitionSkinID.Value = definitionSkinID;

    /// <summary>Replaces all that it carries. The first weapon is taken in hand.</summary>
    public void SetInventory(IReadOnlyList<IInventoryDescription> inventoryDescriptions)
    {
        RemoveAllWeapons();
        foreach (var description in inventoryDescriptions)
        {
            var weapon = CreateInnerController<IControllerWeapon>(managerControllersWeapon, description.Id, made => ((IControllerWeapon)made).Setup(description));
            _weapons.Add(weapon.ID, weapon);
            // Set before ChangeWeapon, so that the weapon already has its owner when it is
            // activated.
            weapon.Model.CharacterOwnerId.Value = ID;
            // True only for the first, since the dictionary was emptied above. An empty inventory
            // leaves the hands empty.
            if (_weapons.Count == 1)
                ChangeWeapon(weapon.ID);
        }
    }

    public void RemoveAllWeapons()
    {
        foreach (var (id, _) in _weapons)
            RemoveInnerController(id);
        _weapons.Clear();
        SetCurrentWeapon(null);
    }

    /// <summary>
    /// Touches health only; the state is not set here.
    /// </summary>
    public void Kill() => Model.Attributes.HealthCurrentAttribute.Value.Value = 0;

    /// <summary>Brings a dead one back to life.</summary>
    public void Recovery()
    {
        if (Model.State.Value == StateCharacter.Die)
            Model.Attributes.HealthCurrentAttribute.Value.Value = Model.Attributes.HealthBasedAttribute.Value.Value;
    }

    /// <summary>One step of movement.</summary>
    public void Execute()
    {
        if (Model.State.Value != StateCharacter.Live)
            return;
        MovableComponent.MoveByDirection(Model.MoveDirection.Value, _inputJump);
        Model.Position.Value = MovableComponent.Position;
        Model.Velocity.Value = MovableComponent.Velocity;
        Model.IsJumping.Value = MovableComponent.IsJumped.Value;
    }

    void SetCurrentWeapon(IControllerWeapon? weapon)
    {
        // Taking the same weapon again must not deactivate and reactivate it.
        if (weapon == CurrentActiveWeapon)
            return;
        // The old weapon is put away before the new one is activated, so two are not active at
        // once. With null, the method ends after this and the model keeps the last
        // CurrentWeaponID.
        CurrentActiveWeapon?.Deactivate();
        CurrentActiveWeapon = weapon;
        if (weapon is null)
            return;
        weapon.Activate();
        Model.CurrentWeaponID.Value = weapon.ID;
    }
}
