/*
 * Runs one weapon on the server as a state machine: it prepares, is ready, reloads and is ready
 * again. CustomInit registers the states, Activate starts them and Deactivate stops them. Shooting
 * only remembers the aim; a derived class decides in its hooks, such as ReadyTick, when to call
 * Shoot, which uses the aim remembered last. Shoot finds the hits in the rolled back world,
 * returns to the present, deals the damage there and then takes the bullets. Emptying the magazine
 * makes the ready state go to reload.
 */
using System.Collections;
using System.Numerics;
using Core.EventSystem;
using Engine;
using EngineCore.CoroutineSystem;
using MiniFsm;
using NotEngineApplication.Network.UDP;
using static Game.Core.Constants;

namespace Game.Match;

/// <summary>
/// The server's authority over one weapon: when it may fire, what its shots meet and how much they hurt. Every shot is judged in the
/// world that the shooter saw.
/// </summary>
public abstract class ControllerWeapon : ControllerBaseDefinitions<ModelWeapon, DefinitionWeapon>, IControllerWeapon
{
    public const string STATE_PREPARE = "weaponStatePrepare";
    public const string STATE_READY = "weaponStateReady";
    public const string STATE_RELOAD = "weaponStateReload";

    [Inject]
    readonly ManagerDamages _managerDamages = null!;

    [Inject]
    readonly ManagerWorldHistoryStates _managerWorldHistory = null!;

    [Inject]
    readonly ManagerNetworkModelsCharacters _managerModelsCharacters = null!;

    [Inject]
    readonly ManagerContainerMetaCalculator _metaCalculator = null!;

    [Inject]
    readonly ManagerNetworkServerSync _serverSender = null!;

    [Inject]
    readonly World _world = null!;

    readonly MessageWeaponShoot _messageWeaponShoot = new();
    readonly GameEvent<GameEventArgs> _onReloadRequest = new();
    /// <summary>
    /// Filled anew by each search for hits, and read by Shoot only after the world is back in the
    /// present.
    /// </summary>
    readonly List<CharacterHit> _hits = [];
    /// <summary>
    /// Made in CustomInit, so Activate and Deactivate need an initialised weapon.
    /// </summary>
    Fsm _fsm = null!;

    /// <summary>The part of a point that the last hits did not do.</summary>
    float _accumulatedDamage;

    // Of the last call to shoot.
    Vector3 _shootingPosition;
    Vector3 _shootingDirection;
    float _dispersion;
    float _visibleWorldTime;
    TeamNumber _teamOwner;

    public WeaponInfo LevelWeaponInfo { get; private set; } = null!;

    /// <summary>
    /// Three holders of 30 bullets give 90.
    /// </summary>
    ushort FullReserve => (ushort)(Definition.HoldersCount * Definition.BulletsInHolder);

    /// <summary>
    /// Asks for a reload without the player only when the magazine is empty; a half full one waits
    /// for a request.
    /// </summary>
    bool NeedReload => Model.Bullets.Value == 0 && CanReload();

    /// <summary>
    /// Writes only the model. LevelWeaponInfo follows when CustomInit passes this level to
    /// SetLevel.
    /// </summary>
    public virtual void Setup(IInventoryDescription description) => Model.Level.Value = (byte)description.Get<int>(Components.LEVEL);

    public void SetLevel(int level)
    {
        // The damage of every later hit comes from here, so it has to change together with the
        // level in the model.
        LevelWeaponInfo = _metaCalculator.Calculator.GetWeaponInfo(Definition.DefinitionId, level);
        Model.Level.Value = (byte)level;
    }

    public void Activate()
    {
        // An empty name means that no state is running. Launching twice would break a preparation
        // or a reload that is under way.
        if (_fsm.CurrentStateName.Length > 0)
            throw new InvalidOperationException($"{this}. FSM already exist.");
        _accumulatedDamage = 0;
        _fsm.Launch(STATE_PREPARE);
    }

    public void Deactivate()
    {
        Model.IsShooting.Value = false;
        _fsm.Stop();
    }

    /// <summary>Is heard only while the weapon is ready.</summary>
    public void Reload() => _onReloadRequest.Dispatch(this, GameEventArgs.Empty);

    /// <summary>The reserve is shown to the player and never runs down.</summary>
    public void ReloadImmediately()
    {
        // Fills up what is missing, as far as the reserve goes: with 7 of 30 bullets and 90 in
        // reserve it adds 23.
        Model.Bullets.Value += (ushort)Math.Min(Definition.BulletsInHolder - Model.Bullets.Value, Model.BulletsInHolder.Value);
        Model.BulletsInHolder.Value = FullReserve;
    }

    public virtual void Restore()
    {
        Model.Bullets.Value = Definition.BulletsInHolder;
        Model.BulletsInHolder.Value = FullReserve;
    }

    /// <summary>
    /// Fires nothing by itself. An override that begins to shoot has to store these values first,
    /// since the search for hits reads them.
    /// </summary>
    public virtual void Shooting(Vector3 shootingPosition, Vector3 shootingDirection, float dispersion, float visibleWorldTime, TeamNumber teamOwner) =>
        (_shootingPosition, _shootingDirection, _dispersion, _visibleWorldTime, _teamOwner) = (shootingPosition, shootingDirection, dispersion, visibleWorldTime, teamOwner);

    public void StopShooting() => Model.IsShooting.Value = false;

    /// <summary>
    /// A magazine size of 0 means a weapon without bullets, which may fire whenever it is ready.
    /// </summary>
    public bool CanShooting() => Model.State.Value == WeaponState.Ready && (Definition.BulletsInHolder == 0 || Model.Bullets.Value > 0);

    public void ChangeAim(bool isAim) => Model.IsAim.Value = isAim;

    /// <summary>
    /// Without a magazine, without a reserve or with a full magazine there is nothing to reload.
    /// </summary>
    public virtual bool CanReload() =>
        Definition.BulletsInHolder > 0 && Model.BulletsInHolder.Value > 0 && Model.Bullets.Value < Definition.BulletsInHolder;

    protected override void CustomInit()
    {
        base.CustomInit();
        SetLevel(Model.Level.Value);
        Restore();
        // Init has made the aggregator before this point. The states are only registered here;
        // none runs until Activate.
        _fsm = ProcessAggregator.GetFsm();
        _fsm.RegisterState(STATE_PREPARE, new StateWeaponPrepare(this));
        _fsm.RegisterState(STATE_READY, new StateWeaponReady(this));
        _fsm.RegisterState(STATE_RELOAD, new StateWeaponReload(this));
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        Model.IsShooting.Value = false;
    }

    /// <summary>Taken in hand, or with a new magazine.</summary>
    protected virtual void HandleReady(bool isReloaded) { }

    /// <summary>Once a step while the weapon is ready.</summary>
    protected virtual void ReadyTick() { }

    /// <summary>
    /// Receives the damage of one hit with the carried fraction already in it. Its result is split
    /// into whole points and a new fraction.
    /// </summary>
    protected virtual float ModifyDamage(float damage) => damage;

    /// <summary>Fires several shots as one. A magazine gives no more than it holds.</summary>
    protected void Shoot(int count)
    {
        var hasMagazine = Definition.BulletsInHolder > 0;
        // Asked for 5 shots with 3 bullets left, it fires 3. With an empty magazine it ends below
        // without searching for hits.
        if (hasMagazine)
            count = Math.Min(count, Model.Bullets.Value);
        if (count == 0)
            return;
        // One search serves all the shots, so they share one dispersed direction and the same
        // targets.
        FindHits();
        foreach (var (character, hitType) in _hits)
        {
            // Taken once for each target and then dealt once for each shot, so the carried
            // fraction moves on by target and not by shot.
            var whole = TakeWholeDamage(hitType);
            for (var shot = 0; shot < count; shot++)
                _managerDamages.TakeDamage(Model.CharacterOwnerId.Value, character.ID, ID, whole, hitType);
        }
        if (!hasMagazine)
            return;
        // The ready state listens to this value and may change to reload on the write. It comes
        // after the damage, so the shots are complete by then.
        Model.Bullets.Value -= (ushort)count;
        if (Model.Bullets.Value == 0)
            Model.IsShooting.Value = false;
    }

    /// <summary>Lets everybody see and hear a single shot.</summary>
    protected void SendShoot(Channels channel)
    {
        _messageWeaponShoot.WeaponID = ID;
        _serverSender.SendMessageAllClients(NetMsgType.WeaponShoot, channel, _messageWeaponShoot);
    }

    void FindHits()
    {
        _hits.Clear();
        // The world has to come back to the present even if the selection throws; otherwise the
        // rest of the battle would go on in the past.
        try
        {
            _managerWorldHistory.RollbackWorldToTime(_visibleWorldTime);
            // Scattered once for each search, with the random source of the world's host.
            var direction = DispersionWeaponComponent.Disperse(_shootingDirection, _dispersion, _world.Host.Random);
            // What the hits set off may select again.
            _hits.AddRange(Definition.Selector.Select(
                _world.Physics, _managerModelsCharacters, new(_shootingPosition, direction, Model.CharacterOwnerId.Value, _teamOwner)));
        }
        finally
        {
            _managerWorldHistory.ReturnToCurrentTime();
        }
    }

    /// <summary>
    /// Damage is dealt in whole points and the rest is carried over, so that fractions are not
    /// lost. With 12.5 a hit and no modification, the first body hit deals 12 and keeps 0.5; the
    /// second makes 13 and keeps 0. The carried part is added after the head modifier and is not
    /// multiplied by it. A hit that is neither head nor body starts from 0 and drops what was
    /// carried.
    /// </summary>
    int TakeWholeDamage(CharacterHitType hitType)
    {
        var damage = ModifyDamage(hitType switch
        {
            CharacterHitType.Head => _accumulatedDamage + LevelWeaponInfo.Damage * Definition.HeadDamageModifier,
            CharacterHitType.Body => _accumulatedDamage + LevelWeaponInfo.Damage,
            _ => 0,
        });
        var whole = (int)damage;
        // The clamp keeps a negative result of ModifyDamage from being carried into the next hit
        // as a debt.
        _accumulatedDamage = Math.Clamp(damage - whole, 0, 1);
        return whole;
    }

    sealed class StateWeaponPrepare(ControllerWeapon weapon) : FsmContextedBaseState<ControllerWeapon>(weapon)
    {
        protected override void CustomEnter() => Context.Model.State.Value = WeaponState.Prepare;

        protected override IEnumerator CustomExecute()
        {
            yield return new CoroutineSystemWaitForSeconds(Context.Definition.PrepareTime);
            ChangeState(STATE_READY);
        }
    }

    sealed class StateWeaponReady(ControllerWeapon weapon) : FsmContextedBaseState<ControllerWeapon>(weapon)
    {
        /// <summary>
        /// Entered from preparing as well as from reloading. The model still holds the previous
        /// state here, and that tells the two apart, so HandleReady has to come before Ready is
        /// written.
        /// </summary>
        protected override void CustomEnter()
        {
            Context.HandleReady(isReloaded: Context.Model.State.Value == WeaponState.Reload);
            Context.Model.State.Value = WeaponState.Ready;
            // A request is checked when it arrives. One that cannot be met is dropped and not kept
            // for later.
            SubscribeAggregator.ListenEvent(Context._onReloadRequest, (_, _) =>
            {
                if (Context.CanReload())
                    ChangeState(STATE_RELOAD);
            });
            // Also called at once on subscribing, so a weapon that becomes ready with an empty
            // magazine reloads without waiting for a change of its bullets.
            SubscribeAggregator.ListenEvent(Context.Model.Bullets, (_, _) =>
            {
                if (Context.NeedReload)
                    ChangeState(STATE_RELOAD);
            }, invokeAfterSubscribe: true);
        }

        /// <summary>
        /// However the state is left, the clients do not go on seeing a weapon that shoots while it
        /// reloads.
        /// </summary>
        protected override void CustomExit() => Context.Model.IsShooting.Value = false;

        protected override IEnumerator CustomExecute()
        {
            // Has no end of its own; it runs until the state is left. The first tick comes before
            // the first wait.
            while (true)
            {
                Context.ReadyTick();
                yield return null;
            }
        }
    }

    sealed class StateWeaponReload(ControllerWeapon weapon) : FsmContextedBaseState<ControllerWeapon>(weapon)
    {
        protected override void CustomEnter() => Context.Model.State.Value = WeaponState.Reload;

        protected override IEnumerator CustomExecute()
        {
            yield return new CoroutineSystemWaitForSeconds(Context.Definition.ReloadTime);
            // The bullets come only after the whole wait, so a reload that is cut short gives
            // none. They are in place before the ready state checks for an empty magazine, which
            // would otherwise start another reload.
            Context.ReloadImmediately();
            ChangeState(STATE_READY);
        }
    }
}
