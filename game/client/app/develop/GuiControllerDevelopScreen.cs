namespace Client;

/// <summary>One button that asks for the set-up of a developer's match.</summary>
public class GuiControllerDevelopScreen : GuiControllerElem
{
    public const string ButtonKey = "buttonDev";

    public GameEvent<GameEventArgs> IntentOpenDevMatch { get; } = new();

    protected override void CustomInit() =>
        ComponentContainer.AddClick(ButtonKey, () => IntentOpenDevMatch.Dispatch(this, GameEventArgs.Empty));
}
