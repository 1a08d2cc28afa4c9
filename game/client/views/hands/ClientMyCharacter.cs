namespace Client.Views;

/// <summary>
/// The first-person rig: the camera's pivot, the hands and the sound of the player's steps. Its position is smoothed; its rotation is
/// not, so that aiming stays immediate.
/// </summary>
public class ClientMyCharacter : ClientControllerSimple<ModelClientMyCharacter>
{
    public const string TemplatePath = "Prefabs/Views/ViewMyCharacter";

    [Inject]
    readonly CameraController _cameraController = null!;

    Transform? _body;
    Transform? _characterColliderTransform;
    SpreadSteps _steps;

    public Transform CameraPivot { get; set; } = null!;

    public ViewMyHand Hand { get; set; } = null!;

    public CharacterSoundController CharacterSoundController { get; set; } = null!;

    /// <summary>The rate at which the rig follows the body. At 60 frames a second and below it adds no lag.</summary>
    public float InterpolationSpeed { get; set; } = 60;

    public Transform Owner { get; private set; } = null!;

    public MovableCharacterComponent MovableCharacterComponent { get; private set; } = null!;

    public bool IsInited { get; private set; }

    /// <summary>After the camera rig, before what follows the camera on the HUD.</summary>
    protected override int Order => 10;

    public void Init(
        TransientClientControllerCharacter character,
        ModelWeapon weaponModel,
        WeaponInfo weaponInfo,
        DefinitionWeapon weaponDefinition
    )
    {
        var settings = character.CharSettings;
        Owner = character.Owner;
        MovableCharacterComponent = character.MovableComponent;
        Transform.Position = Owner.Position;
        CameraPivot.Position = settings.PivotShoot.Position;
        var model = new ModelClientMyCharacter { WeaponModel = weaponModel };
        model.LevelWeaponInfo.Value = weaponInfo;
        model.CurrentWeaponDef.Value = weaponDefinition;
        model.CurrentCharacter.Value = character.Model;
        Init(model);
        // Before the weapon's routines, so that a tracer starts at the muzzle of this frame.
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(FollowBody));
        Inject(Hand);
        Hand.Init(model, MovableCharacterComponent);
        Inject(CharacterSoundController);
        CharacterSoundController.Init(model, MovableCharacterComponent);
        _cameraController.HandCamera.Transform.Attach(CameraPivot);
        _body = character.Transform;
        _characterColliderTransform = settings.CharacterCollider.Transform;
        _steps.Begin(_characterColliderTransform.Position);
        IsInited = true;
    }

    public void ImmediatelySyncOwnerPosition()
    {
        if (!_characterColliderTransform.Exists())
            return;
        Transform.Position = _characterColliderTransform.Position;
        _steps.Begin(Transform.Position);
    }

    protected override void CustomUninit()
    {
        IsInited = false;
        // First, so that whatever fails below, the camera is not destroyed with the rig.
        _cameraController.HandCamera.Transform.SetParent(_cameraController.Transform);
        CharacterSoundController.Uninit();
        Hand.Uninit();
    }

    /// <summary>Runs after the prediction has moved the body.</summary>
    protected override void FixedStep()
    {
        if (_characterColliderTransform.Exists())
            _steps.Add(_characterColliderTransform.Position);
    }

    protected override void Late()
    {
        if (!IsInited)
            return;
        var rotation = _cameraController.Camera.Transform.Rotation;
        _cameraController.HandCamera.Transform.Rotation = rotation;
        Hand.Transform.Rotation = rotation;
        // The hidden body throws the player's shadow, which would tremble if it followed the steps in its own way.
        if (_body.Exists())
            _body.Position = Transform.Position;
    }

    /// <summary>
    /// Runs before the camera rig reads the pivot, since in the late pass it would add a frame of lag.
    /// </summary>
    void FollowBody()
    {
        if (_characterColliderTransform.Exists())
            Transform.Position = Vector3.Lerp(
                Transform.Position,
                _steps.Spread(_characterColliderTransform.Position, World),
                Math.Min(InterpolationSpeed * World.FrameTime, 1)
            );
    }
}
