/*
 * Turns the HUD layer's model into widgets. CustomInit binds the two fixed inner views, fills in
 * the centre pivot and subscribes to the model's collections; from then on an added panel or point
 * gets an inner view from its template, and a removal takes it away. Damage numbers bypass the
 * collections: an event creates one, and it is removed when its flight ends. Late restacks the
 * plates after the panels have moved.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

public class GuiViewGameHud2D : GuiViewShooterBase<GuiModelGameHud2D>
{
    [Inject]
    readonly ClientViewConfig _clientViewConfig = null!;

    readonly Dictionary<ID, GuiViewCharacterInfoPanel> _panels = [];
    readonly List<GuiComponentedView> _markers = [];
    readonly NickPlateStacker _plateStacker = new();

    public Transform Center { get; set; } = null!;
    public GuiViewAttackVisualizer AttackVisualizer { get; set; } = null!;
    public GuiComponentedView CurrentCapturedPoint { get; set; } = null!;
    public SceneObject MarkerPivot { get; set; } = null!;

    // After the panels have found their places.
    protected override int Order => 21;

    protected override void Late() => _plateStacker.Arrange(_panels.Values, World.FrameTime);

    protected override void CustomInit()
    {
        AddInnerView(CurrentCapturedPoint, ViewModel.CurrentCapturedPointModel);
        AddInnerView(AttackVisualizer, ViewModel.ModelAttackVisualizer);
        ViewModel.CenterPivot = Center;
        SubscribeAggregator.ListenEvent(ViewModel.OnCreateHpChangeText, HandleHpChange);
        SubscribeAggregator.ListenEvent(ViewModel.CharacterHpBarModels.OnAddItem, (_, args) => AddPanel(args.Key, args.Value));
        SubscribeAggregator.ListenEvent(ViewModel.CharacterHpBarModels.OnRemoveItem, (_, args) => RemovePanel(args.Key));
        SubscribeAggregator.ListenEvent(ViewModel.CapturePoints.OnAddItem, (_, args) => AddMarker(args.Value));
        // The controller takes points away all at once, so there is no listener for a single
        // removal.
        SubscribeAggregator.ListenEvent(ViewModel.CapturePoints.OnClear, (_, _) => RemoveMarkers());
        // Points that were in the model before the subscription raised no event here, so they get
        // their markers now.
        foreach (var marker in ViewModel.CapturePoints.Values)
            AddMarker(marker);
    }

    protected override void CustomUninit()
    {
        _panels.Clear();
        _markers.Clear();
    }

    void AddMarker(ModelsComponentContainer model) =>
        _markers.Add(
            CreateInnerView<GuiComponentedView, ModelsComponentContainer>(
                GUIMap.Widgets.WidgetUICapturePoint2DNavigation,
                model,
                MarkerPivot
            )
        );

    void RemoveMarkers()
    {
        _markers.ForEach(RemoveInnerView);
        _markers.Clear();
    }

    void AddPanel(ID id, GuiModelCharacterInfoPanel model) =>
        _panels.Add(
            id,
            CreateInnerView<GuiViewCharacterInfoPanel, GuiModelCharacterInfoPanel>(GUIMap.Widgets.WidgetCharacterInfoPanel, model, this)
        );

    void RemovePanel(ID id)
    {
        RemoveInnerView(_panels[id]);
        _panels.Remove(id);
    }

    void HandleHpChange(object sender, GameEventArgsSpawnHpChangeText args)
    {
        var number = CreateInnerUnmanagedView<WidgetFlyText>(GUIMap.Widgets.WidgetHpChangeFlyText, this);
        // The arguments object is reused for the next hit, so its values are handed over at once.
        number.Init(_clientViewConfig.GetViewFlyTextHitTypeConfig(args.HitType)!, args.Text, args.SpawnPosition, ViewModel.Camera.Camera);
        // WidgetFlyText.Uninit clears this subscription when the widget goes back to its pool;
        // otherwise its next flight would run this handler too.
        number.OnMoveComplete.AddSubscription((_, _) => RemoveInnerUnmanagedView(number));
    }
}
