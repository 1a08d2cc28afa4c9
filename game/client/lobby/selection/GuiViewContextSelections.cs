using Engine;
using EngineCore.Aggregators;
using EngineCore.GuiSystem;

namespace Game.Client;

public class GuiViewContextSelections : GuiViewShooterBase<GuiModelContextSelections>
{
    SceneObject _content = null!;
    Transform _parentTargets = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewContextSelections>(GUIMap.ViewContextSelectionDialog, Build);

    protected override void CustomInit()
    {
        Object.Get<GuiViewComponentContainer>()!.Init(ViewModel, ProcessAggregator);
        SubscribeAggregator.ListenEvent(ViewModel.OnSelectTarget, (_, args) => args.value.SetParent(_parentTargets));
        SubscribeAggregator.Follow(ViewModel.Enable, isEnabled => _content.Active = isEnabled);
    }

    protected override void CustomUninit() => Object.Get<GuiViewComponentContainer>()!.Uninit();

    static void Build(SceneObject screen, GuiViewContextSelections view)
    {
        var fader = screen.AddShade();
        fader.Object.AddText(TextStyle.Heading).At(Alignment.UpperCenter, 0, 140).Shows(GuiControllerContextSelections.CaptionKey);
        fader.Object.Add<Appearing>(appearing => appearing.FromScale = 1);
        view._content = fader.Object;
        var targets = screen.AddChild("Targets");
        targets.Rectangle.Stretch();
        view._parentTargets = targets.Transform;
    }
}
