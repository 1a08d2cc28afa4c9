namespace EngineCore.GuiSystem;

/// <summary>Holds at most one open dialog for its owner, together with the subscriptions that end when it closes.</summary>
public class OwnedDialog
{
    IGuiViewController? _dialog;

    public SubscribeAggregator Subscriptions { get; } = new();

    /// <summary>Closes the dialog that was held before.</summary>
    public T Own<T>(T dialog)
        where T : IGuiViewController
    {
        Close();
        _dialog = dialog;
        return dialog;
    }

    public void Close()
    {
        var dialog = _dialog;
        _dialog = null;
        Subscriptions.Unsubscribe();
        dialog?.Close();
    }
}
