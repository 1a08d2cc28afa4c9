/*
 * Shows the fader and takes in the elements that are lifted in front of it. Build creates the
 * objects and stores the two that CustomInit needs, so it has to run first. From then on the view
 * reacts to the model: a selected target moves under the targets layer, and Enable switches the
 * fader.
 */
namespace Game.Client;

public class GuiViewContextSelections : GuiViewShooterBase<GuiModelContextSelections>
{
    /// <summary>
    /// Holds the fader and its plate but not the targets layer, so switching the fader off does not
    /// hide the targets.
    /// </summary>
    SceneObject _content = null!;
    Transform _parentTargets = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewContextSelections>(GUIMap.ViewContextSelectionDialog, Build);

    protected override void CustomInit()
    {
        Object.Get<GuiViewComponentContainer>()!.Init(ViewModel, ProcessAggregator);
        // Moves the element and remembers nothing; ManagerContextSelections notes the old parent,
        // place and size beforehand and restores them.
        SubscribeAggregator.ListenEvent(ViewModel.OnSelectTarget, (_, args) => args.value.SetParent(_parentTargets));
        SubscribeAggregator.Follow(ViewModel.Enable, isEnabled => _content.Active = isEnabled);
    }

    protected override void CustomUninit() => Object.Get<GuiViewComponentContainer>()!.Uninit();

    static void Build(SceneObject screen, GuiViewContextSelections view)
    {
        var fader = screen.AddShade();
        var plate = fader.Object.AddPanel().Sized(720, 0).At(Alignment.UpperCenter, 0, 140);
        plate.Get<Image>()!.Color = HouseStyle.Window;
        var label = plate.AddText(TextStyle.Heading).Wrapping();
        label.Alignment = Alignment.MiddleCenter;
        screen.Bind<Caption>(
            GuiControllerContextSelections.CaptionKey,
            caption =>
            {
                caption.Plate = plate;
                caption.Label = label;
            }
        );
        fader.Object.Add<Appearing>(appearing => appearing.FromScale = 1);
        view._content = fader.Object;
        // Added after the fader, and as its sibling, so that its children are drawn in front of
        // the dark shade.
        var targets = screen.AddChild("Targets");
        targets.Rectangle.Stretch();
        view._parentTargets = targets.Transform;
    }

    /// <summary>Hides the plate while there is no text.</summary>
    sealed class Caption : GuiViewComponentTextBase
    {
        public SceneObject Plate { get; set; } = null!;
        public Label Label { get; set; } = null!;

        public override void SetText(string text)
        {
            Label.Text = text;
            Plate.Active = text.Length > 0;
        }
    }
}
