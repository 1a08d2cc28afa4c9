namespace EngineCore.GuiSystem;

public interface IGuiViewController : IComponentRequestHandler
{
    ViewModelGuiBase ViewModel { get; }

    /// <summary>A new model of the kind that this controller needs.</summary>
    ViewModelGuiBase CreateModel();

    /// <summary>Asks whoever opened the screen to tear it down.</summary>
    event EventHandler? OnClose;

    void Init(IGuiViewController? parent, ViewModelGuiBase model, GuiFactory guiFactory, GUIControllerInitialParams? controllerInitParams);

    void Uninit();

    /// <summary>
    /// Cleans up after a failed opening without calling <c>CustomUninit</c>, which may rely on a complete initialisation.
    /// </summary>
    void Abandon();

    void Close();
}
