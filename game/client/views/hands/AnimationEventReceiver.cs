namespace Client.Views;

/// <summary>Raises the events of the clips that the animator on its object plays.</summary>
public class AnimationEventReceiver : Component, IClipListener
{
    readonly GenericEventArg<string> _args = new();

    public GameEvent<GenericEventArg<string>> OnReceiveEvent { get; } = new();

    public void ClipEvent(string text)
    {
        _args.Value = text;
        OnReceiveEvent.Dispatch(this, _args);
    }
}
