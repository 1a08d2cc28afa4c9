using EngineCore.Pool;
using MiniFsm;

namespace Client.Views;

/// <summary>
/// The player's own hands and the weapon in them. Callers only write inputs into the model; a state machine follows its changes.
/// </summary>
public partial class ViewMyHand : Component
{
    public const string IDLE_STATE = "idleState";
    public const string SHOOTING_STATE = "shootingState";
    public const string CHANGE_WEAPON_STATE = "changeWeaponState";
    public const string RELOAD_STATE = "reloadState";
    public const string AIM_STATE = "aimState";

    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    [Inject]
    readonly PoolManager _poolManager = null!;

    [Inject]
    readonly Container _container = null!;

    IPoolable? _handPoolable;
    Fsm? _fsm;

    /// <summary>How fast the hands blend between standing and running, a second.</summary>
    public float TransitionSpeedRunToMove { get; set; } = 2.5f;

    /// <summary>Shakes the hands before their camera.</summary>
    public Animator HandCameraAnimator { get; set; } = null!;

    public ModelClientMyCharacter ViewModel { get; private set; } = null!;

    public MovableCharacterComponent MovableComponent { get; private set; } = null!;

    /// <summary>Null before <see cref="Init"/> and after <see cref="Uninit"/>.</summary>
    public ViewMyWeapon CurrentWeapon { get; private set; } = null!;

    public HandAnimationSettings CurrentHandAnimationSettings { get; private set; } = null!;

    public Animator Animator => CurrentHandAnimationSettings.Animator;

    public string CurrentStateName => _fsm?.CurrentStateName ?? "";

    /// <summary>The hands and the first weapon exist when this returns.</summary>
    public void Init(ModelClientMyCharacter model, MovableCharacterComponent movable)
    {
        ViewModel = model;
        MovableComponent = movable;
        _fsm = _processAggregator.GetFsm();
        _fsm.RegisterState(IDLE_STATE, new IdleState(this));
        _fsm.RegisterState(SHOOTING_STATE, new ShootingState(this));
        _fsm.RegisterState(CHANGE_WEAPON_STATE, new WeaponChangeState(this));
        _fsm.RegisterState(RELOAD_STATE, new ReloadState(this));
        _fsm.RegisterState(AIM_STATE, new AimState(this));
        _fsm.Launch(CHANGE_WEAPON_STATE);
    }

    public void Uninit()
    {
        ViewModel.InputAim.Value = false;
        _processAggregator.Uninit();
        _fsm = null;
        DisposeWeapon();
    }

    public void ChangeShooting(bool isShooting) => ViewModel.InputShooting.Value = isShooting;

    public void ChangeAim(bool isAim) => ViewModel.InputAim.Value = isAim;

    public void ChangeReload(bool isReload) => ViewModel.IsReload.Value = isReload;

    /// <summary><see cref="CurrentWeapon"/> is the new weapon when this returns.</summary>
    public void ChangeWeapon(ModelWeapon model, DefinitionWeapon definition)
    {
        var isOtherWeapon = model.ID != ViewModel.WeaponModel.ID;
        var current = ViewModel.CurrentWeaponDef;
        ViewModel.WeaponModel = model;
        if (current.Value != definition)
            current.Value = definition;
        else if (isOtherWeapon)
            current.OnValueChanged.Dispatch(this, new(definition));
    }

    public void SetMoveForce(float force)
    {
        ViewModel.MoveForce.Value = Math.Clamp(force, 0, 1);
        ViewModel.IsMoving.Value = force > 0;
    }

    void DisposeWeapon()
    {
        if (!CurrentWeapon.Exists())
            return;
        CurrentWeapon.Uninit();
        EnginePoolableObject.DisposeAny(CurrentWeapon);
        CurrentWeapon = null!;
    }

    /// <summary>Hands of the same look stay.</summary>
    void TakeHands(DefinitionWeapon definition)
    {
        var template = definition.HandTemplate.GetTemplate<HandAnimationSettings>();
        if (_handPoolable is null || CurrentHandAnimationSettings.ID != template.ID)
        {
            _handPoolable?.Dispose();
            CurrentHandAnimationSettings = _poolManager.Take(template, out _handPoolable);
        }
        CurrentHandAnimationSettings.Transform.Attach(Transform);
    }

    void TakeWeapon(DefinitionWeapon definition)
    {
        CurrentWeapon = _poolManager.Take<ViewMyWeapon>(definition.ViewMyWeaponTemplate, out _);
        _container.Inject(CurrentWeapon);
        CurrentWeapon.Init(this, ViewModel.WeaponModel, definition);
    }
}
