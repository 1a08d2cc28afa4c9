using EngineCore.GuiSystem;

namespace Client;

/// <summary>Shows the network widget for as long as anybody restores a connection. The master and a battle may be lost together.</summary>
public class ManagerNetworkWidget(GUIManager guiManager)
{
    readonly HashSet<object> _restorers = [];
    GuiControllerNetworkWidget? _widget;

    public void Show(object restorer)
    {
        _restorers.Add(restorer);
        _widget ??= GuiControllerNetworkWidget.Open(guiManager);
    }

    public void Hide(object restorer)
    {
        _restorers.Remove(restorer);
        if (_restorers.Count > 0)
            return;
        _widget?.Close();
        _widget = null;
    }
}
