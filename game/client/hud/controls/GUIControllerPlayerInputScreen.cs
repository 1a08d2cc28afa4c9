/*
 * Joins the joystick, look input, inventory, ammunition and action buttons of the touch screen.
 * Each frame InputLogic passes every touch first to the joystick, which turns it into a move
 * direction, and then to the look logic, which follows one finger at a time. The joystick
 * controller is replaced when its type changes in the settings, while CurrentInputMoveDirection
 * stays the same object for its listeners. SetWeaponsToInventory must come before SelectInventory,
 * since the ammunition is looked up among the weapons it stored.
 */
using Client;
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>The touch controls of a match: turns the fingers of each frame into a move direction and a look delta.</summary>
public class GUIControllerPlayerInputScreen : GuiControllerShooterBase<GUIModelPlayerInputScreen>
{
    public const string VariantAssault = "variantAssaultCommon";
    public const string VariantSniper = "variantSingleshotSniperCommon";
    public const string VariantThrowable = "throwableCommon";

    [Inject]
    readonly World _world = null!;

    [Inject]
    readonly IDefinitionHolder _definitionHolder = null!;

    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    /// <summary>
    /// Holds only the subscriptions to the weapon in hand, so they can be dropped at each change of
    /// weapon without touching the rest.
    /// </summary>
    readonly SubscribeAggregator _weaponSubscriber = new();
    GuiControllerComponentText _currentAmmo = null!;
    GuiControllerComponentText _ammoInHolder = null!;
    GuiControllerLayoutAggregator _controllerLayoutAggregator = null!;
    GuiControllerJoystick? _joystickController;
    /// <summary>
    /// Id of the finger that turns the view, or null while none does.
    /// </summary>
    int? _rotateFinger;

    public static class Keys
    {
        public const string Inventory = "inventory";
        public const string CurrentAmmo = "currentAmmo";
        public const string AmmoInHolder = "ammoInHolder";
    }

    public GameEvent<GameEventSimpleArg<ID>> OnClickInventoryItem { get; } = new();

    public GuiControllerComponentInventory InventoryComponent { get; private set; } = null!;

    public NotifierProperty<Vector2> CurrentInputMoveDirection { get; } = new();

    /// <summary>In fractions of the screen size. Raised for every movement, since a steady finger repeats its delta.</summary>
    public NotifierProperty<Vector2> CurrentInputRotate { get; } = new(TypeDispatchEventMode.Always);

    public GuiControllerVariantPlayerInput CurrentInputVariant { get; private set; } = null!;

    public static ModelWeapon? GetWeaponByID(List<ModelWeapon> weapons, ID id) => weapons.Find(weapon => weapon.ID == id);

    public void SetCrosshair(Transform? crosshair) => ViewModel.Crosshair.Value = crosshair;

    public void SetInputVariant(string? variantID) => ViewModel.InputVariantID.Value = variantID;

    public void ChangeVisibleInventory(bool isVisible) => ViewModel.InventoryVisibly.Value = isVisible;

    /// <summary>Sorts the list by weapon id. The weapon in hand stays marked if it is still there.</summary>
    public void SetWeaponsToInventory(List<ModelWeapon> weapons)
    {
        // The dictionary is refilled before the inventory is set, because FollowAmmo reads from
        // it. Two weapons with the same id would make Add throw.
        ViewModel.InventoryItemsModels.Clear();
        foreach (var weapon in weapons)
            ViewModel.InventoryItemsModels.Add(weapon.ID, weapon);
        InventoryComponent.SetInventory(weapons);
        // The selected id may now belong to another model object, so its ammunition has to be
        // followed anew. With nothing selected, the texts stay as they are.
        if (InventoryComponent.SelectedID is { } selected)
            FollowAmmo(selected);
    }

    /// <summary>
    /// The id must be among the weapons last given to SetWeaponsToInventory, otherwise the lookup
    /// in FollowAmmo throws.
    /// </summary>
    public void SelectInventory(ID id)
    {
        InventoryComponent.Select(id);
        FollowAmmo(id);
    }

    public IReadOnlyList<Touch> GetTouches() => _world.Input.Touches;

    /// <summary>
    /// Everything outside the joystick's area turns the view. The comparison with true also covers
    /// a missing joystick: the call then yields null, and the whole screen counts as the rotate
    /// zone.
    /// </summary>
    public bool InRotateZone(Vector2 position) => _joystickController?.IsInteractiveArea(position) != true;

    public void HandleTouch(Touch touch)
    {
        HandleLogicMove(touch);
        HandleLogicRotate(touch);
    }

    public void HandleLogicMove(Touch touch) => _joystickController?.TouchProcess(touch);

    protected override void CustomInit()
    {
        var components = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(ViewModel.ComponentContainer);
        var factory = CreateInnerController<GuiControllerFactory, ViewModelGuiBase>();
        CurrentInputVariant = CreateInnerController<GuiControllerVariantPlayerInput, GuiModelVariantPlayerInput>(
            ViewModel.InputVariantModel
        );
        var currentWeapon = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(
            ViewModel.InputVariantModel.CurrentWeaponComponentContainer
        );
        _currentAmmo = currentWeapon.AddText(Keys.CurrentAmmo);
        _ammoInHolder = currentWeapon.AddText(Keys.AmmoInHolder);
        InventoryComponent = components.RegisterComponent(Keys.Inventory, new GuiControllerComponentInventory(_definitionHolder, factory));
        SubscribeAggregator.Redispatch(InventoryComponent.OnClickItem, OnClickInventoryItem);
        // Reads the touches once per frame for as long as the screen runs.
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(InputLogic));
        // Has to exist before the two settings are followed, as both handlers call it.
        _controllerLayoutAggregator = CreateInnerController<GuiControllerLayoutAggregator, GuiModelLayoutAggregator>(ViewModel.LayoutModel);
        SubscribeAggregator.Follow(_managerSettings.ControlSettings.JoystickType, ChangeJoystickType);
        SubscribeAggregator.Follow(_managerSettings.ControlSettings.Orientation, _controllerLayoutAggregator.ChangeOrientation);
    }

    protected override void CustomUninit() => _weaponSubscriber.Unsubscribe();

    /// <summary>
    /// Moves the two ammunition texts to this weapon and lets go of the previous one.
    /// </summary>
    void FollowAmmo(ID id)
    {
        _weaponSubscriber.Unsubscribe();
        var weapon = ViewModel.InventoryItemsModels[id];
        _weaponSubscriber.Follow(weapon.Bullets, count => _currentAmmo.Text = $"{count}");
        _weaponSubscriber.Follow(weapon.BulletsInHolder, count => _ammoInHolder.Text = $"/ {count}");
    }

    /// <summary>
    /// Takes down the old joystick completely before building the new one, then tells the layout,
    /// so that the controls on screen match the type.
    /// </summary>
    void ChangeJoystickType(JoystickType type)
    {
        if (_joystickController is { } old)
        {
            // Done before the removal, which releases the joystick: the old controller must no
            // longer write to the move direction.
            SubscribeAggregator.UnsubscribeEvent(old.InputDirection, HandleChangeDirection);
            RemoveInnerController(old);
            _joystickController = null;
        }
        var model = type switch
        {
            JoystickType.Centered => ViewModel.ModelCenteredJoystick,
            JoystickType.Static => ViewModel.ModelStaticJoystick,
            _ => throw new NotImplementedException($"{this}. Not supported joystic type: {type}"),
        };
        _joystickController = CreateInnerController<GuiControllerJoystick, GuiModelJoystickBase>(model);
        // Invoked at once, so the new joystick's direction replaces whatever the old one left.
        // Otherwise a player who was moving during the switch would keep moving until the next
        // touch of the stick.
        SubscribeAggregator.ListenEvent(_joystickController.InputDirection, HandleChangeDirection, invokeAfterSubscribe: true);
        _controllerLayoutAggregator.ChangeJoystickType(type);
    }

    void HandleChangeDirection(object sender, GenericEventArg<Vector2> args) => CurrentInputMoveDirection.Value = args.Value;

    void InputLogic()
    {
        var touches = GetTouches();
        for (var i = 0; i < touches.Count; i++)
            HandleTouch(touches[i]);
    }

    // A finger that presses a button may look too: that is how one aims while firing.
    void HandleLogicRotate(Touch touch)
    {
        switch (touch.Phase)
        {
            // Only the first free finger is taken, and only by where it began. If finger 0 holds
            // the stick and finger 1 lands elsewhere, finger 1 turns the view; it goes on doing so
            // when it slides over the stick, and a finger 2 is ignored until it lifts.
            case TouchPhase.Began when _rotateFinger is null && InRotateZone(touch.Position):
                _rotateFinger = touch.FingerId;
                break;
            case TouchPhase.Moved when touch.FingerId == _rotateFinger:
                // Dividing by the screen size makes a swipe count the same at any resolution: 96
                // of 1920 pixels gives 0.05. The value stays until the next movement or the
                // release.
                CurrentInputRotate.Value = touch.Delta / _world.Host.Screen.Size;
                break;
            case TouchPhase.Ended or TouchPhase.Canceled when touch.FingerId == _rotateFinger:
                _rotateFinger = null;
                // Clears the last delta, so that nobody reads a turn after the finger has gone.
                CurrentInputRotate.Value = Vector2.Zero;
                break;
        }
    }
}
