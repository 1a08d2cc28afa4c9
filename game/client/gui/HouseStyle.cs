namespace EngineCore.GuiSystem;

/// <summary>
/// Read this first. Every screen is made of the same few colours, letter sizes and distances, which stand here, and of the same
/// pieces, which <see cref="HousePieces"/> and <see cref="HouseControls"/> add. A screen is a template that reads like the screen
/// looks, and a controller that reads like what it does; both know each other's keys and nothing else:
/// <code>
/// class GuiControllerLeave : GuiControllerElem
/// {
///     public static class Keys
///     {
///         public const string Question = "question";
///         public const string Stay = "stay";
///     }
///
///     GuiControllerComponentText _question = null!;
///
///     public void Ask(string question) => _question.Text = question;
///
///     protected override void CustomInit()
///     {
///         _question = ComponentContainer.AddText(Keys.Question);
///         ComponentContainer.AddClick(Keys.Stay, Close);
///     }
/// }
///
/// library.AddScreen(GUIMap.ViewConfirmDialog, screen =>
/// {
///     var window = screen.AddWindow("key_leave_title", 640);
///     window.AddText().Shows(GuiControllerLeave.Keys.Question);
///     window.AddAnswers().AddButton("key_stay").Raises(GuiControllerLeave.Keys.Stay);
/// });
///
/// guiManager.CreateDialog&lt;GuiControllerLeave>(GUIMap.ViewConfirmDialog, ShowDialogOptions.DefaultDialogOption);
/// </code>
/// All lengths are units of the canvas, which is at least 960 wide and 720 high.
/// </summary>
public static class HouseStyle
{
    // Surface colours, from back to front. They are dark and translucent.
    public static readonly Color Shade = Color.Hex("#05080CB8");
    public static readonly Color Panel = Color.Hex("#0F1A26D9");
    public static readonly Color PanelLower = Color.Hex("#0A121BE6");

    /// <summary>A window's background. It is opaque, so no text shows through from the screen below.</summary>
    public static readonly Color Window = Color.Hex("#111D29");

    public static readonly Color Raised = Color.Hex("#24364A");

    /// <summary>The background of a disabled control.</summary>
    public static readonly Color OutOfUse = Color.Hex("#46596D");

    public static readonly Color Sunken = Color.Hex("#04070B99");
    public static readonly Color Line = Color.Hex("#FFFFFF1F");

    // The one accent: what the player should touch next, or has chosen. Nothing else has this colour.
    public static readonly Color Accent = Color.Hex("#FFD23C");
    public static readonly Color AccentLower = Color.Hex("#FFB81F");

    // Text colours.
    public static readonly Color Ink = Color.Hex("#F4F8FB");
    public static readonly Color Quiet = Color.Hex("#9DB0C2");
    public static readonly Color OnAccent = Color.Hex("#1D1503");

    // Colours for gains and affordable prices, and for losses and shortages.
    public static readonly Color Good = Color.Hex("#5FD88A");
    public static readonly Color Bad = Color.Hex("#FF6257");

    // Spacing: within a control, between controls, between groups, and around a panel's content.
    public const float Tight = 8,
        Gap = 16,
        Wide = 24,
        Edge = 32;

    /// <summary>The minimum touch target, 9 mm on a phone. Smaller controls get an invisible margin.</summary>
    public const float Thumb = 96;

    /// <summary>The height of buttons, fields and rows. Together with the gap it equals one touch target.</summary>
    public const float Control = Thumb - Gap;

    // The size of the cut corner of a panel and of a control. The other corners are slightly rounded.
    public const float Cut = 28,
        SmallCut = 14,
        Round = 4;

    // Durations in seconds: touch feedback, and transitions.
    public const float Answer = 0.15f,
        Motion = 0.2f;

    /// <summary>The scale of a pressed control.</summary>
    public const float Held = 0.95f;

    /// <summary>The standard shape: one cut corner, at the lower right.</summary>
    public static Corners Corners(float cut = SmallCut) => new(Round, Round, Corner.Cut(cut), Round);
}

/// <summary>The role of a text, which decides its size, weight and colour.</summary>
public enum TextStyle
{
    /// <summary>One word over half the screen: the result of a match.</summary>
    Display,

    /// <summary>The title of a screen or window.</summary>
    Title,

    /// <summary>Item names and important numbers.</summary>
    Heading,

    /// <summary>Running text.</summary>
    Body,

    /// <summary>Captions and hints.</summary>
    Small,
}

/// <summary>The visual emphasis of a button.</summary>
public enum ButtonKind
{
    /// <summary>The primary action. Use one per screen.</summary>
    Main,

    /// <summary>A secondary action.</summary>
    Plain,

    /// <summary>A back or cancel action, drawn without a background. Esc clicks it.</summary>
    Quiet,
}
