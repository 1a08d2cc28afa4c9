/*
 * Opens the set-up dialog when the scene starts, hands the value of its run intent to
 * LocalMatches.Host, and closes the dialog when the scene ends.
 */
using EngineCore.Aggregators;

namespace Game.DevTools;

/// <summary>Shows the set-up screen between two locally hosted matches.</summary>
sealed class SceneMatchSetup(LocalMatches matches) : AbstractSceneManager
{
    GuiControllerDevelopMatchConfig? _screen;

    public override string SceneName => Gallery.EmptyScene;

    protected override void CustomInit()
    {
        _screen = Container
            .Resolve<IGuiManager>()
            .CreateDialog<GuiControllerDevelopMatchConfig>(GUIMap.DevelopMatchConfig, ShowDialogOptions.DefaultScreenOption);
        // The set-up is held by the LocalMatches passed in, not by this scene or its screen.
        _screen.Show(matches.Setup);
        SubscribeAggregator.ListenEvent(_screen.IntentRunBattle, (_, args) => matches.Host(args.value));
    }

    protected override void CustomUninit()
    {
        _screen?.Close();
        _screen = null;
    }
}
