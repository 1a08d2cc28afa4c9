using NotEngineApplication.Network.UDP;
using static Game.Core.Constants;

namespace Game.Match;

/// <summary>
/// The server-authoritative controller of a weapon: its states, hits and damage. Every shot is resolved with lag compensation.
/// </summary>
public abstract class ControllerWeapon : ControllerBaseDefinitions<ModelWeapon, DefinitionWeapon>, IControllerWeapon
{
    /// <summary>How far a player's screen may lag behind the newest snapshot that he has acknowledged.</summary>
    const float MaxSecondsBehindSnapshot = 0.35f;

    /// <summary>How far it may be ahead of it, because newer snapshots may have arrived since.</summary>
    const float MaxSecondsAheadOfSnapshot = 0.1f;

    [Inject]
    readonly ManagerDamages _managerDamages = null!;

    [Inject]
    readonly ManagerWorldHistoryStates _managerWorldHistory = null!;

    [Inject]
    readonly ManagerNetworkModelsCharacters _managerModelsCharacters = null!;

    [Inject]
    readonly ManagerControllerCharacters _characters = null!;

    [Inject]
    readonly ManagerControllerRoles _roles = null!;

    [Inject]
    readonly ManagerContainerMetaCalculator _metaCalculator = null!;

    [Inject]
    readonly ManagerNetworkServerSync _serverSender = null!;

    [Inject]
    readonly World _world = null!;

    readonly MessageWeaponShoot _messageWeaponShoot = new();
    readonly List<CharacterHit> _hits = [];
    bool _isInHand;

    /// <summary>Seconds until it is prepared or reloaded.</summary>
    float _timeLeft;

    /// <summary>Fractional damage carried over to the next hit.</summary>
    float _accumulatedDamage;

    // The parameters of the last shooting call.
    Vector3 _shootingPosition;
    Vector3 _shootingDirection;
    float _dispersion;
    float _visibleWorldTime;
    TeamNumber _teamOwner;

    public WeaponInfo LevelWeaponInfo { get; private set; } = null!;

    ushort FullReserve => (ushort)(Definition.HoldersCount * Definition.BulletsInHolder);

    public virtual void Setup(IInventoryDescription description) => SetLevel(description.Get<int>(Components.LEVEL));

    public virtual bool Matches(IInventoryDescription description) =>
        Definition.DefinitionId == description.Id && Model.Level.Value == description.Get<int>(Components.LEVEL);

    public void SetLevel(int level)
    {
        LevelWeaponInfo = _metaCalculator.Calculator.GetWeaponInfo(Definition.DefinitionId, level);
        Model.Level.Value = (byte)level;
    }

    public void Activate()
    {
        _isInHand = true;
        _accumulatedDamage = 0;
        Model.State.Value = WeaponState.Prepare;
        _timeLeft = Definition.PrepareTime;
    }

    public void Deactivate()
    {
        _isInHand = false;
        Model.IsShooting.Value = false;
    }

    /// <summary>Does nothing unless the weapon is ready and not full.</summary>
    public void Reload()
    {
        if (!_isInHand || Model.State.Value != WeaponState.Ready || !CanReload())
            return;
        Model.IsShooting.Value = false;
        Model.State.Value = WeaponState.Reload;
        _timeLeft = Definition.ReloadTime;
    }

    /// <summary>Fills the magazine at once. The reserve is only displayed and never runs down.</summary>
    public void ReloadImmediately()
    {
        Model.Bullets.Value += (ushort)Math.Min(Definition.BulletsInHolder - Model.Bullets.Value, Model.BulletsInHolder.Value);
        Model.BulletsInHolder.Value = FullReserve;
    }

    public virtual void Restore()
    {
        Model.Bullets.Value = Definition.BulletsInHolder;
        Model.BulletsInHolder.Value = FullReserve;
    }

    public virtual void Shooting(
        Vector3 shootingPosition,
        Vector3 shootingDirection,
        float dispersion,
        float visibleWorldTime,
        TeamNumber teamOwner
    )
    {
        _shootingPosition = shootingPosition;
        _shootingDirection = shootingDirection;
        _dispersion = dispersion;
        _visibleWorldTime = visibleWorldTime;
        _teamOwner = teamOwner;
    }

    public void StopShooting() => Model.IsShooting.Value = false;

    public bool CanShooting() => Model.State.Value == WeaponState.Ready && (Definition.BulletsInHolder == 0 || Model.Bullets.Value > 0);

    public void ChangeAim(bool isAim) => Model.IsAim.Value = isAim;

    public virtual bool CanReload() =>
        Definition.BulletsInHolder > 0 && Model.BulletsInHolder.Value > 0 && Model.Bullets.Value < Definition.BulletsInHolder;

    protected override void CustomInit()
    {
        base.CustomInit();
        SetLevel(Model.Level.Value);
        Restore();
        ProcessAggregator.RegisterIEnumerateProcessor(Process());
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        Model.IsShooting.Value = false;
    }

    /// <summary>Called when the weapon becomes ready after being drawn or reloaded.</summary>
    protected virtual void HandleReady(bool isReloaded) { }

    /// <summary>Once a step while the weapon is ready.</summary>
    protected virtual void ReadyTick() { }

    protected virtual float ModifyDamage(float damage) => damage;

    /// <summary>Fires several shots along one ray, limited by the magazine.</summary>
    protected void Shoot(int count)
    {
        var hasMagazine = Definition.BulletsInHolder > 0;
        if (hasMagazine)
            count = Math.Min(count, Model.Bullets.Value);
        if (count == 0)
            return;
        // The bullets are spent first, so a damage listener that throws cannot make the shot free.
        if (hasMagazine)
            Model.Bullets.Value -= (ushort)count;
        ReloadIfEmpty();
        FindHits();
        foreach (var (character, hitType) in _hits)
        {
            var whole = TakeWholeDamage(hitType);
            for (var shot = 0; shot < count; shot++)
                _managerDamages.TakeDamage(Model.CharacterOwnerId.Value, character.ID, ID, whole, hitType);
        }
    }

    /// <summary>Notifies all clients of a single shot.</summary>
    protected void SendShoot(Channels channel)
    {
        _messageWeaponShoot.WeaponID = ID;
        _serverSender.SendMessageAllClients(NetMsgType.WeaponShoot, channel, _messageWeaponShoot);
    }

    void FindHits()
    {
        _hits.Clear();
        // An automatic weapon keeps firing without new messages, while its owner may have moved away from the claimed origin.
        if (_characters.TryGetController(Model.CharacterOwnerId.Value, out var owner))
            _shootingPosition = owner.ValidatePosition(_shootingPosition);
        try
        {
            _managerWorldHistory.RollbackWorldToTime(ValidateTime(_visibleWorldTime));
            var direction = DispersionWeaponComponent.Disperse(_shootingDirection, _dispersion, _world.Host.Random);
            // The hits are copied, because damage listeners may reuse the selector.
            _hits.AddRange(
                Definition.Selector.Select(
                    _world.Physics,
                    _managerModelsCharacters,
                    new(_shootingPosition, direction, Model.CharacterOwnerId.Value, _teamOwner)
                )
            );
        }
        finally
        {
            _managerWorldHistory.ReturnToCurrentTime();
        }
    }

    /// <summary>
    /// Limits the claimed time of a shot to what its player can have seen. A cheat would choose a moment at which an enemy stood in the
    /// open.
    /// </summary>
    float ValidateTime(float time)
    {
        // Bots see the present, and so does the brain that plays for an absent player.
        if (_roles.GetRoleByCharacter(Model.CharacterOwnerId.Value) is not { Model: { State.Value: RoleStates.ControlledCharacter } role })
            return time;
        var snapshot = _serverSender.GetAcknowledgedTime(role.OwnerPlayerID);
        return Math.Clamp(time, snapshot - MaxSecondsBehindSnapshot, snapshot + MaxSecondsAheadOfSnapshot);
    }

    int TakeWholeDamage(CharacterHitType hitType)
    {
        var damage = ModifyDamage(
            hitType switch
            {
                CharacterHitType.Head => _accumulatedDamage + LevelWeaponInfo.Damage * Definition.HeadDamageModifier,
                CharacterHitType.Body => _accumulatedDamage + LevelWeaponInfo.Damage,
                _ => 0,
            }
        );
        var whole = (int)damage;
        _accumulatedDamage = Math.Clamp(damage - whole, 0, 1);
        return whole;
    }

    IEnumerator Process()
    {
        while (true)
        {
            try
            {
                if (_isInHand)
                    Tick();
            }
            catch (Exception exception)
            {
                // A failing damage listener must not stop the weapon.
                _errorHandler.Process(exception);
            }
            yield return null;
        }
    }

    void Tick()
    {
        if (Model.State.Value == WeaponState.Ready)
        {
            ReadyTick();
            // The battle console can empty the magazine, too.
            ReloadIfEmpty();
            return;
        }
        _timeLeft -= DeltaTime;
        if (_timeLeft > 0)
            return;
        var isReloaded = Model.State.Value == WeaponState.Reload;
        if (isReloaded)
            ReloadImmediately();
        Model.State.Value = WeaponState.Ready;
        HandleReady(isReloaded);
        ReloadIfEmpty();
    }

    void ReloadIfEmpty()
    {
        if (Definition.BulletsInHolder == 0 || Model.Bullets.Value > 0)
            return;
        Model.IsShooting.Value = false;
        Reload();
    }
}
