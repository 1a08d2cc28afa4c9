namespace EngineCore.GuiSystem;

/// <summary>Holds at most one open screen for its owner, together with the subscriptions that end when it closes.</summary>
public class OwnedDialog<T>
    where T : class, IGuiViewController, new()
{
    /// <summary>Null while none is open.</summary>
    public T? Current { get; private set; }

    public SubscribeAggregator Subscriptions { get; } = new();

    /// <summary>Closes the screen that is held, and opens a new one.</summary>
    public T Open(
        GUIManager guiManager,
        ViewDescription view,
        ShowDialogOptions options,
        GUIControllerInitialParams? controllerInitParams = null
    )
    {
        Close();
        return Own(guiManager.CreateDialog<T>(view, options, controllerInitParams));
    }

    /// <summary>Holds a screen that was opened in another way, and closes the one that was held before.</summary>
    public T Own(T dialog)
    {
        Close();
        Current = dialog;
        return dialog;
    }

    public void Close()
    {
        var dialog = Current;
        Current = null;
        Subscriptions.Unsubscribe();
        dialog?.Close();
    }
}
