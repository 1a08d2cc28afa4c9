/*
 * Drives one tab: it mirrors the selected state into the model and a bound flag, and turns a click
 * on the tab's clicked component into OnClick with the tab's model. CustomInit registers both
 * components, so it must run before ChangeSelected.
 */
namespace EngineCore.GuiSystem;

public class GuiControllerTab<TModel> : GuiControllerShooterBase<TModel>, ITabController
    where TModel : GUIModelTab, new()
{
    public const string SelectedKey = "IDselected";
    public const string ClickedKey = "tabClicked";

    /// <summary>
    /// One instance serves all clicks, so a listener that keeps it will see it change with a later
    /// dispatch. The null placeholder is replaced before OnClick is dispatched.
    /// </summary>
    readonly TabEventArgs _args = new(null!);
    GuiControllerComponentBool _componentSelected = null!;

    public GameEvent<TabEventArgs> OnClick { get; } = new();

    public GUIModelTab TabModel => ViewModel;

    public GuiControllersComponentContainer ComponentContainer { get; private set; } = null!;

    public void SetID(string id) => ViewModel.ID.Value = id;

    public void ChangeSelected(bool selected)
    {
        ViewModel.IsSelected.Value = selected;
        _componentSelected.Value = selected;
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        ComponentContainer = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(
            ViewModel.ComponentContainer
        );
        _componentSelected = ComponentContainer.RegisterComponent(SelectedKey, new GuiControllerComponentBool());
        var clicked = ComponentContainer.RegisterComponent(ClickedKey, new GuiControllerComponentClicked());
        SubscribeAggregator.ListenEvent(
            clicked.OnClicked,
            (_, _) =>
            {
                _args.Model = TabModel;
                OnClick.Dispatch(this, _args);
            }
        );
    }
}
