/*
 * Shows the languages as tabs in a window with a close button. Register hands over Build, which
 * must have filled both fields before CustomInit binds them to the model.
 */
namespace EngineCore.GuiSystem;

public class GuiViewLangSelect : GuiViewShooterBase<GuiModelLangSelect>
{
    GUIViewTabsContainer _langTabsContainer = null!;
    Button _buttonClose = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewLangSelect>(GUIMap.ViewSelectLang, Build);

    protected override void CustomInit()
    {
        AddInnerView(_langTabsContainer, ViewModel.Langs);
        SubscribeAggregator.Raise(_buttonClose, ViewModel.OnCloseClick);
    }

    static void Build(SceneObject screen, GuiViewLangSelect view) =>
        view._langTabsContainer = screen.AddWindow("key_settings_lang", 600, out view._buttonClose).AddTabs();
}
