namespace ApplicationSystems;

/// <summary>The window that shows received items. Every user resolves its own, initialises it, and disposes it after closing.</summary>
public interface INotificationView : IInitializable, IDisposable
{
    /// <summary>Raised when the player presses the window's button or closes it.</summary>
    IGameEvent<GameEventArgs> IntentClose { get; }

    /// <summary>Opens the window with one button and without its close button.</summary>
    /// <param name="border">Null keeps the window's own border.</param>
    void OpenReward(string title, string buttonText, GradientStyle? border);

    void SetPreviewItemList(List<InventoryItem> items);

    /// <summary>Plays the opening of the box, then lists what it gave.</summary>
    void ShowBox(string boxId, List<InventoryItem> items);

    void Close();
}
