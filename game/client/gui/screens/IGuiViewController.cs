using Game.Core;

namespace EngineCore.GuiSystem;

public interface IGuiViewController : IComponentRequestHandler
{
    ViewModelGuiBase ViewModel { get; }

    /// <summary>Asks whoever opened the screen to tear it down.</summary>
    event EventHandler? OnClose;

    void Init(IGuiViewController? parent, ViewModelGuiBase model, GuiFactory guiFactory, GUIControllerInitialParams? controllerInitParams);

    void Uninit();

    /// <summary>Releases what a failed opening left behind. The screen's own <c>CustomUninit</c> is not called: it may rely on what never came.</summary>
    void Abandon();

    void Close();
}
