namespace Game.Client;

/// <summary>Whoever has opened the shared preview window.</summary>
/// <param name="purchase">Receives the item's id when the buy button is pressed.</param>
/// <param name="closed">Called once when the preview closes, is replaced or cannot open.</param>
public sealed class PreviewListener(Action<string> purchase, Action? closed = null)
{
    public void HandlePurchase(string itemId) => purchase(itemId);

    public void HandleClosed() => closed?.Invoke();
}
