namespace Game.Client.Gui;

/// <summary>Listens to the clicks of buttons on behalf of its owner and drops everything at once when the owner is released.</summary>
public class EngineEventAggregator
{
    readonly List<(Button Button, Action Listener)> _eventSubscriptions = [];

    /// <summary>Calls the handler on every click, with the button as the sender.</summary>
    public void ListenEvent(Button button, MessageHandler<GameEventArgs> handler)
    {
        Action listener = () => handler(button, GameEventArgs.Empty);
        button.Clicked += listener;
        _eventSubscriptions.Add((button, listener));
    }

    /// <summary>Drops everything. The aggregator can listen again afterwards.</summary>
    public void Unsubscribe()
    {
        foreach (var (button, listener) in _eventSubscriptions)
            button.Clicked -= listener;
        _eventSubscriptions.Clear();
    }
}
