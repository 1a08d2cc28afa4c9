/*
 * Builds a canvas with a background, the title and a progress bar when it wakes, and moves the bar
 * a little in each frame. ShowFailure hides the bar and adds a panel with a heading, the reasons
 * and a hint. It uses the font and the bar that Woken creates, so it must not run before the
 * component has woken.
 */
namespace Client;

/// <summary>The splash screen, which also shows the reason if the start fails.</summary>
public class StartScreen : Component, IStartScreen
{
    const int MaxReasons = 3;

    static readonly Color _background = Color.Hex("#10161E");
    static readonly Color _panel = Color.Hex("#1C2632");
    static readonly Color _accent = Color.Hex("#F2A31C");
    static readonly Color _text = Color.Hex("#E6EAF0");

    Font _font = null!;
    Image _progress = null!;

    public void ShowFailure(Exception exception)
    {
        _progress.Object.Active = false;
        // Makes its own localization instead of asking for a registered one, so a failed start can
        // still be explained when the services are not there.
        var texts = new ManagerLocalization(World);
        try
        {
            texts.Initialize();
        }
        catch (SetupException)
        {
            // The texts are at fault themselves, and the reason below says so.
        }
        var panel = Object.AddChild("Failure");
        panel.Rectangle.SizeDelta = new(860, 300);
        panel.Rectangle.AnchoredPosition = new(0, -130);
        panel.Add<Image>(image =>
        {
            image.Color = _panel;
            image.Corners = new Corners(0, 0, Corner.Cut(28), 0);
        });
        var reasons = exception.Message.Split('\n');
        AddText(panel, texts.GetTranslate("key_start_failed"), 30, _accent, 110);
        // Each line of the exception's message counts as one reason. A message of five lines shows
        // the first three and then "...", while one of exactly three shows no dots.
        AddText(panel, string.Join('\n', reasons.Take(MaxReasons)) + (reasons.Length > MaxReasons ? "\n..." : ""), 18, _text, 5);
        AddText(panel, texts.GetTranslate("key_start_failed_hint"), 18, _text.Fade(0.6f), -115);
    }

    protected override void Woken()
    {
        _font = World.Resources.Load<FontsConfig>("Fonts/FontsConfig")!.StaticMainFont;
        Object.Add<Canvas>();
        Object.AddChild("Background").Add<Image>(image => image.Color = _background).Object.Rectangle.Stretch();
        AddText(Object, "CROSSFRAY", 84, _text, 80);
        _progress = Object
            .AddChild("Progress")
            .Add<Image>(image =>
            {
                image.Color = _accent;
                image.Fill = 0;
            });
        _progress.Object.Rectangle.SizeDelta = new(420, 4);
        _progress.Object.Rectangle.AnchoredPosition = new(0, 10);
    }

    /// <summary>
    /// Closes a share of the remaining gap, so the bar slows down towards the end and does not
    /// measure real progress. With frames of 0.1 seconds it goes 0, 0.5, 0.75. The cap of 1 keeps a
    /// frame longer than 0.2 seconds from overshooting.
    /// </summary>
    protected override void Frame() => _progress.Fill += (1 - _progress.Fill) * Math.Min(1, 5 * World.FrameTime);

    /// <summary>
    /// The height is the vertical offset of the text's box from its anchor, not the size of the
    /// text. The text also names the new child object.
    /// </summary>
    void AddText(SceneObject parent, string text, float size, Color color, float height)
    {
        var place = parent.AddChild(text);
        place.Rectangle.SizeDelta = new(800, 90);
        place.Rectangle.AnchoredPosition = new(0, height);
        place.Add<Label>(label =>
        {
            label.Text = text;
            label.Size = size;
            label.Color = color;
            label.Font = _font;
            label.Alignment = Alignment.MiddleCenter;
            label.Wraps = true;
        });
    }
}
