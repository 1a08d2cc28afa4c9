/*
 * Builds a small panel at the left edge of the screen and fills it from the view model. Build
 * stores the controls in the view's fields, so it has to run before CustomInit, which subscribes
 * to the model and wires the button. Refresh writes frame rate and ping on each frame but rebuilds
 * the traffic text only when a rate has changed.
 */
namespace Client;

/// <summary>The developer overlay. Its texts are not translated.</summary>
public class GUIViewDeveloperInfo : GuiViewShooterBase<GUIModelDeveloperInfo>
{
    const float Width = 190;
    const float TextSize = 16;
    const float LineHeight = 20;

    Label _fps = null!;
    Label _ping = null!;
    Label _trafficInfo = null!;
    Label _regions = null!;
    Button _buttonDisconnect = null!;
    /// <summary>
    /// Set by the subscriptions to both rates and cleared by Refresh, so that two changes between
    /// frames cost one new text.
    /// </summary>
    bool _hasTrafficChanged;

    public static void Register(Library library) => library.AddScreen<GUIViewDeveloperInfo>(GUIMap.ViewDEVELOPER_INFO, Build);

    protected override void CustomInit()
    {
        base.CustomInit();
        ProcessAggregator.RegisterIEnumerateProcessor(Refresh());
        SubscribeAggregator.Follow(ViewModel.ReceivedKbs, _ => _hasTrafficChanged = true);
        SubscribeAggregator.Follow(ViewModel.SentKbs, _ => _hasTrafficChanged = true);
        SubscribeAggregator.Follow(ViewModel.Regions, text => _regions.Text = text);
        SubscribeAggregator.Raise(_buttonDisconnect, ViewModel.OnDisconnectionClick);
    }

    static void Build(SceneObject screen, GUIViewDeveloperInfo view)
    {
        var panel = screen.AddColumn(2).At(Alignment.MiddleLeft, HouseStyle.Tight, 0).Sized(Width, 0);
        // The panel lies over the game and must not take clicks meant for what is beneath it.
        panel.Paint(HouseStyle.Panel).CatchesPointer = false;
        panel.Get<ColumnLayout>()!.Padding = new Padding(10);
        view._fps = AddLines(panel, 1, HouseStyle.Accent);
        view._ping = AddLines(panel, 1, HouseStyle.Ink);
        view._trafficInfo = AddLines(panel, 3, HouseStyle.Ink);
        view._regions = AddLines(panel, 1, HouseStyle.Quiet);
        // The list of regions varies in length but has only one line, so its text shrinks to fit.
        view._regions.Shrinks = true;
        view._buttonDisconnect = panel.AddButton("", ButtonKind.Plain, Width).Sized(Width, 36);
        // The button is created without a translation key, and its caption is written straight
        // into the label.
        var caption = view._buttonDisconnect.Object.TakeOverLabel();
        caption.Text = "DISCONNECT";
        caption.Size = TextSize;
    }

    static Label AddLines(SceneObject panel, int count, Color color)
    {
        // The height is reserved in advance from the number of lines: three lines take 60.
        var label = panel.AddText(TextStyle.Small).Colored(color).Sized(Width, count * LineHeight);
        label.Size = TextSize;
        label.Alignment = Alignment.UpperLeft;
        return label;
    }

    IEnumerator Refresh()
    {
        while (true)
        {
            _fps.Text = $"FPS: {ViewModel.Fps}";
            // While disconnected, a notice replaces the last measured ping, which would be out of
            // date.
            _ping.Text = ViewModel.IsConnected.Value ? $"Ping: {ViewModel.Ping}" : "Not connection";
            if (_hasTrafficChanged)
            {
                _hasTrafficChanged = false;
                var received = ViewModel.ReceivedKbs.Value;
                var sent = ViewModel.SentKbs.Value;
                // Adding two rounded floats can leave stray digits, so the total is rounded again.
                _trafficInfo.Text = $"In: {received} kb/s\nOut: {sent} kb/s\nTotal: {MathF.Round(received + sent, 1)} kb/s\n";
            }
            yield return null;
        }
    }
}
