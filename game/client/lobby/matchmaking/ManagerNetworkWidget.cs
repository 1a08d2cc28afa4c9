namespace Client;

/// <summary>
/// Shows the network widget while a connection is lost. The ones to the master and to the game server may be lost together, so each
/// owner of a connection asks for the widget and takes back its own request alone.
/// </summary>
public class ManagerNetworkWidget(GUIManager guiManager)
{
    readonly HashSet<object> _owners = [];
    GuiControllerNetworkWidget? _widget;

    public void Show(object owner)
    {
        _owners.Add(owner);
        _widget ??= GuiControllerNetworkWidget.Open(guiManager);
    }

    public void Hide(object owner)
    {
        _owners.Remove(owner);
        if (_owners.Count > 0)
            return;
        _widget?.Close();
        _widget = null;
    }
}
