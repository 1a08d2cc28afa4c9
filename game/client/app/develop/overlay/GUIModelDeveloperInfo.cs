/*
 * Carries the samples from the controller to the view, which reads Fps and Ping on each frame and
 * needs no notice of changes.
 */
namespace Client;

public class GUIModelDeveloperInfo : ViewModelGuiBase
{
    public float Fps { get; set; }
    public int Ping { get; set; }
    public NotifierProperty<bool> IsConnected { get; } = new();
    public NotifierProperty<float> ReceivedKbs { get; } = new();
    public NotifierProperty<float> SentKbs { get; } = new();
    public NotifierProperty<string> Regions { get; } = new("");
    public GameEvent<GameEventArgs> OnDisconnectionClick { get; } = new();
}
