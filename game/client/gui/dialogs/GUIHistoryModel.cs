namespace EngineCore.GuiSystem;

/// <summary>An open screen.</summary>
public class DialogHistoryContainer(
    ViewDescription viewDescription,
    IGuiViewController controller,
    IGuiView view,
    ShowDialogOptions showOptions
)
{
    public IGuiView View { get; } = view;

    public IGuiViewController Controller { get; } = controller;

    public ShowDialogOptions ShowOptions { get; } = showOptions;

    public ViewDescription ViewDescription { get; } = viewDescription;

    /// <summary>True while the screen is being torn down; it stays in the history until that is done.</summary>
    internal bool IsClosing { get; set; }
}

public class ControllersHistory
{
    /// <summary>The open screens, oldest first.</summary>
    public LinkedList<DialogHistoryContainer> History { get; } = new();
}

/// <summary>All open screens in the order in which they were opened, together and for each layer.</summary>
public class GUIHistoryModel
{
    public event Action? OnAllHistoryClear;
    public event Action<DialogHistoryContainer>? OnAddHistory;

    /// <summary>Raised with the removed screen and its former index in the whole history.</summary>
    public event Action<DialogHistoryContainer, int>? OnRemoveHistory;

    public event Action<DialogHistoryContainer>? OnUpdateHistory;

    public ControllersHistory AllControllersHistory { get; } = new();

    public Dictionary<UILayers, ControllersHistory> HistoryLayersMap { get; } =
        Enum.GetValues<UILayers>().ToDictionary(layer => layer, _ => new ControllersHistory());

    public void AddHistory(DialogHistoryContainer entry)
    {
        AllControllersHistory.History.AddLast(entry);
        HistoryLayersMap[entry.ShowOptions.Layer].History.AddLast(entry);
        OnAddHistory?.Invoke(entry);
    }

    public void RemoveHistory(DialogHistoryContainer entry)
    {
        var index = 0;
        for (var node = AllControllersHistory.History.First; node is not null && node.Value != entry; node = node.Next)
            index++;
        if (!AllControllersHistory.History.Remove(entry))
            index = 0;
        HistoryLayersMap[entry.ShowOptions.Layer].History.Remove(entry);
        OnRemoveHistory?.Invoke(entry, index);
    }

    public void UpdateHistory(DialogHistoryContainer entry)
    {
        if (AllControllersHistory.History.Contains(entry))
            OnUpdateHistory?.Invoke(entry);
    }

    public void ClearAllHistory()
    {
        AllControllersHistory.History.Clear();
        foreach (var layer in HistoryLayersMap.Values)
            layer.History.Clear();
        OnAllHistoryClear?.Invoke();
    }
}
