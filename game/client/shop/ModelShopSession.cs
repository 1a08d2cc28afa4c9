namespace Game.Client;

/// <summary>The state of the open shop window.</summary>
public class ModelShopSession
{
    public NotifierProperty<string> SelectedTabId { get; } = new(value: "");

    /// <summary>The shop items that have tiles, in the order of adding.</summary>
    public List<ModelShopItem> Items { get; } = [];
}
