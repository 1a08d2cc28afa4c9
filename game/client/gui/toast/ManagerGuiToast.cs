/*
 * Opens one toast dialog in Initialize, reuses it for all messages and closes it in Dispose.
 * Outside that span, showing a message or handling a request throws InvalidOperationException.
 */
namespace EngineCore.GuiSystem;

/// <summary>Shows short messages in front of all screens. A new one replaces the one that is showing.</summary>
public class ManagerGuiToast(GUIManager guiManager, ManagerLocalization localization)
    : IInitializable,
        IDisposable,
        IComponentRequestHandler
{
    GuiControllerToast? _controllerToast;

    GuiControllerToast Toast => _controllerToast ?? throw new InvalidOperationException($"{nameof(ManagerGuiToast)} is not initialized.");

    public void Initialize() =>
        _controllerToast = guiManager.CreateDialog<GuiControllerToast>(
            GUIMap.ViewToastHandler,
            new ShowDialogOptions(ShowDialogMode.Cascade, UILayers.Loading, false, false, false)
        );

    public void Dispose()
    {
        _controllerToast?.Close();
        // Makes a second Dispose do nothing, and later messages throw instead of reaching a closed
        // dialog.
        _controllerToast = null;
    }

    public void ShowToastMessage(string message) => Toast.ShowMessage(message);

    public void ShowToastLocalizedMessage(string key) => ShowToastMessage(localization.GetTranslate(key));

    /// <summary>
    /// With "Gold" and 5 the text is "Need Gold:5"; it does not go through the localization.
    /// </summary>
    public void ShowNoResources(string resourceType, int count) => ShowToastMessage($"Need {resourceType}:{count}");

    public bool Handle(IComponentRequest request) => Toast.Handle(request);
}
