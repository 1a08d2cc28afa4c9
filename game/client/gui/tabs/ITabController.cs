/*
 * Lets other code handle tabs without knowing their concrete model type.
 */
namespace EngineCore.GuiSystem;

public interface ITabController : IGuiViewController
{
    GameEvent<TabEventArgs> OnClick { get; }

    GUIModelTab TabModel { get; }

    void SetID(string id);

    void ChangeSelected(bool selected);
}
