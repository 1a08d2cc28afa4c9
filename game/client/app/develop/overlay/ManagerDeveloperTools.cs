/*
 * Opens the overlay on Initialize, closes it on Dispose, and links it to the code that knows the
 * connection. The setters store what they are given as well as passing it on, so they also work
 * while no overlay is open. Initialize then hands the stored client and state to the new overlay.
 */
using NotEngineApplication.Network.UDP;

namespace Client;

/// <summary>Shows the developer overlay above all dialogs. The game does not bind it; a build that wants the overlay binds it with AsAll.</summary>
public class ManagerDeveloperTools(GUIManager guiManager) : IInitializable, IDisposable, IDeveloperDisconnect
{
    GUIControllerDeveloperInfoController? _overlay;
    IUDPClient? _client;
    bool _isConnected;

    public IGameEvent<GameEventArgs> IntentDisconnectClick { get; } = new GameEvent<GameEventArgs>();

    public void Initialize()
    {
        // A repeated call must not open a second overlay.
        if (_overlay is not null)
            return;
        _overlay = guiManager.CreateDialog<GUIControllerDeveloperInfoController>(
            GUIMap.ViewDEVELOPER_INFO,
            new ShowDialogOptions(ShowDialogMode.Cascade, UILayers.Loading, false, false, false)
        );
        _overlay.OnDisconnectClick.AddSubscription(IntentDisconnectClick.Dispatch);
        _overlay.SetNetworkClient(_client);
        _overlay.SetConnected(_isConnected);
    }

    public void Dispose()
    {
        _overlay?.OnDisconnectClick.RemoveSubscription(IntentDisconnectClick.Dispatch);
        _overlay?.Close();
        // Clearing the field lets a later Initialize open a new overlay.
        _overlay = null;
    }

    public void SetNetworkClient(IUDPClient client)
    {
        _client = client;
        _overlay?.SetNetworkClient(client);
    }

    public void SetConnected(bool isConnected)
    {
        _isConnected = isConnected;
        _overlay?.SetConnected(isConnected);
    }
}
