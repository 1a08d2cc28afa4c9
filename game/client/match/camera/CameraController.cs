using Client.Views;

namespace Game.Match;

/// <summary>
/// The battle camera. Callers say what to watch; a state machine, stepped after all frame updates, then places the camera either
/// by itself or through a virtual camera.
/// </summary>
public partial class CameraController : Component, IInitializable, IDisposable
{
    const float MaxPitch = 89;

    readonly SubscribeAggregator _subscribeAggregator = new();
    readonly List<VirtualCamera> _allVirtualCameras = [];

    [Inject]
    readonly IDefinitionHolder _defHolder = null!;

    [Inject]
    readonly ICoroutineManager _coroutineManager = null!;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    ProcessAggregator? _processAggregator;
    float _horizontalRotation;
    float _verticalRotation;

    /// <summary>
    /// Degrees by which the running kicks lift the view. Kept apart from the player's own pitch, whose limit would cut off a kick but
    /// not its return.
    /// </summary>
    float _lift;
    float _fieldOfView;
    Transform? _immediatelyWatchTarget;
    Transform? _state3DViewTarget;

    /// <summary>The current state, if it is one that the player steers.</summary>
    SteeredState? _steeredState;

    public CameraSettings Settings { get; } = new();
    public NotifierProperty<CameraState> State { get; } = new();
    public DefinitionCamera DefCamera { get; set; } = null!;
    public Camera Camera { get; internal set; } = null!;

    /// <summary>Draws the first-person hands over everything else.</summary>
    public Camera HandCamera { get; internal set; } = null!;

    /// <summary>Degrees; weapons zoom with it.</summary>
    public float FirstPersonFieldOfView
    {
        set => _fieldOfView = value;
    }

    /// <summary>The current field of view divided by the default one. Turns are scaled by it, so a zoomed view turns slower.</summary>
    public float ZoomFactor => Camera.FieldOfView / Settings.DefaultFieldOfView;

    internal CameraBrain Brain { get; set; } = null!;
    internal VirtualCamera VirtualCameraWatchTransform { get; set; } = null!;
    internal VirtualCamera VirtualCameraWatchTargetFlyUp { get; set; } = null!;
    internal Transform FlyUpHelpTransform { get; set; } = null!;
    internal Transform State3DViewMoveRoot { get; set; } = null!;
    internal Transform State3DViewCameraRoot { get; set; } = null!;

    /// <summary>Path points a second.</summary>
    internal float SpeedOverview { get; set; } = 1;

    internal float SpeedFlyUp { get; set; } = 1;
    internal float HeightFlyUp { get; set; } = 2;

    Vector3 EulerAngles => new(Math.Max(_verticalRotation - _lift, -MaxPitch), _horizontalRotation, 0);

    public void Initialize()
    {
        _fieldOfView = Settings.DefaultFieldOfView;
        DefCamera = (DefinitionCamera)_defHolder[DefinitionCamera.Id];
        _allVirtualCameras.Clear();
        Object.GetAllBelow(_allVirtualCameras, alsoInactive: true);

        _processAggregator ??= new(_errorHandler, _coroutineManager);
        var fsm = _processAggregator.GetFsm();
        fsm.RegisterState(CameraState.DollyTrack, new CameraDollyTrackState(this));
        fsm.RegisterState(CameraState.ImmediatelyWatch, new StateCameraImmediatelyWatch(this));
        fsm.RegisterState(CameraState.WatchForTargetFlyUp, new StateCameraWatchForTargetFlyUp(this));
        fsm.RegisterState(CameraState.WatchForTargetTransform, execute: null, EnterWatchForTransform);
        fsm.RegisterState(CameraState.Watch3DView, new StateCameraWatch3DView(this));
        fsm.RegisterState(CameraState.Disable, execute: null, () => Object.Active = false, () => Object.Active = true);
        fsm.Launch(CameraState.DollyTrack);
        _subscribeAggregator.Follow(State, state => fsm.TryLaunchState(state));
    }

    public void Dispose()
    {
        _subscribeAggregator.Unsubscribe();
        _processAggregator?.Uninit();
    }

    public void WatchImmediately(Transform? target)
    {
        _immediatelyWatchTarget = target;
        State.Value = CameraState.ImmediatelyWatch;
    }

    public void WatchForTargetFlyUp(Transform follow, Transform lookAt)
    {
        VirtualCameraWatchTargetFlyUp.Follow = follow;
        VirtualCameraWatchTargetFlyUp.LookAt = lookAt;
        State.Value = CameraState.WatchForTargetFlyUp;
    }

    public void WatchForTargetFlyUp(Transform follow, Vector3 lookAtPoint)
    {
        FlyUpHelpTransform.Position = lookAtPoint;
        WatchForTargetFlyUp(follow, FlyUpHelpTransform);
    }

    public void WatchForTargetTransform(Transform target)
    {
        VirtualCameraWatchTransform.Follow = target;
        VirtualCameraWatchTransform.LookAt = target;
        State.Value = CameraState.WatchForTargetTransform;
    }

    public void WatchFor3DView(Transform target)
    {
        _state3DViewTarget = target;
        State.Value = CameraState.Watch3DView;
    }

    public void DisableCamera() => State.Value = CameraState.Disable;

    /// <summary>Sets where the player looks, in either view. While a virtual camera is in charge, it shows only afterwards.</summary>
    public void SetLookDirection(Vector3 forward)
    {
        TakeAngles(Rotations.ToEuler(Rotations.Look(forward)));
        _steeredState?.Turn();
    }

    /// <summary>Turns the view right and up by some degrees, at once. Ignored while a virtual camera is in charge.</summary>
    public void Rotate(float horizontal, float vertical)
    {
        if (_steeredState is null)
            return;
        _verticalRotation = Math.Clamp(_verticalRotation - vertical, -MaxPitch, MaxPitch);
        _horizontalRotation = (_horizontalRotation + horizontal) % 360;
        _steeredState.Turn();
    }

    /// <summary>Begins a kick of the view, which also returns if its weapon is put away meanwhile.</summary>
    public void Kick(RecoilSettings recoil) => _processAggregator!.RegisterIEnumerateProcessor(recoil.Kick(this));

    /// <summary>Raises the view for a while. The caller lowers it by as much again.</summary>
    public void Lift(float degrees)
    {
        _lift += degrees;
        _steeredState?.Turn();
    }

    public void ActiveVirtualCamera(VirtualCamera camera)
    {
        foreach (var other in _allVirtualCameras)
            other.Priority = 0;
        camera.Priority = 1;
    }

    protected override void Woken() => TakeAngles(Transform.Euler);

    void TakeAngles(Vector3 euler)
    {
        _horizontalRotation = euler.Y;
        // An upward pitch reads back as nearly 360, which the next turn would clamp to straight down.
        _verticalRotation = euler.X > 180 ? euler.X - 360 : euler.X;
    }

    /// <summary>The camera approaches from where it is, the side from which its target was last seen.</summary>
    void EnterWatchForTransform()
    {
        VirtualCameraWatchTransform.Transform.Position = Camera.Transform.Position;
        ActiveVirtualCamera(VirtualCameraWatchTransform);
    }
}
