using Engine;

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
/// All lengths are units of the canvas, which is 720 high on every screen.
/// </summary>
public static class HouseStyle
{
    // Surfaces, from the back to the front. They are dark and let the world shine through.
    public static readonly Color Shade = Color.Hex("#05080CB8");
    public static readonly Color Panel = Color.Hex("#0F1A26D9");
    public static readonly Color PanelLower = Color.Hex("#0A121BE6");
    public static readonly Color Window = Color.Hex("#111D29"); // nothing of the screen below may be read through it
    public static readonly Color Raised = Color.Hex("#24364A");
    public static readonly Color OutOfUse = Color.Hex("#46596D"); // a control that can't be used dims it by half
    public static readonly Color Sunken = Color.Hex("#04070B99");
    public static readonly Color Line = Color.Hex("#FFFFFF1F");

    // The one accent: what the player should touch next, or has chosen. Nothing else has this colour.
    public static readonly Color Accent = Color.Hex("#FFD23C");
    public static readonly Color AccentLower = Color.Hex("#FFB81F");

    // Letters.
    public static readonly Color Ink = Color.Hex("#F4F8FB");
    public static readonly Color Quiet = Color.Hex("#9DB0C2");
    public static readonly Color OnAccent = Color.Hex("#1D1503");

    // For what is gained or can be had, and for what is lost or lacks.
    public static readonly Color Good = Color.Hex("#5FD88A");
    public static readonly Color Bad = Color.Hex("#FF6257");

    // Distances: within a piece, between pieces, between groups, around the content of a panel.
    public const float Tight = 8,
        Gap = 16,
        Wide = 24,
        Edge = 32;

    /// <summary>What a thumb must hit is at least this high and wide: 9 mm on a telephone. Smaller pieces reach beyond what is seen of them.</summary>
    public const float Thumb = 96;

    /// <summary>Height of buttons, fields and rows. With the gap between them they are a thumb apart.</summary>
    public const float Control = Thumb - Gap;

    // The corner that is cut off, of a panel and of a smaller piece. All others are just not sharp.
    public const float Cut = 28,
        SmallCut = 14,
        Round = 4;

    // Seconds: an answer to a finger, a thing that comes or goes.
    public const float Answer = 0.15f,
        Motion = 0.2f;

    /// <summary>Under the mouse a control lights up, held it gives way by this much, and out of use it is grey with <see cref="Quiet"/> letters.</summary>
    public const float Held = 0.95f;

    /// <summary>The shape of everything: one cut corner, at the lower right.</summary>
    public static Corners Corners(float cut = SmallCut) => new(Round, Round, Corner.Cut(cut), Round);
}

/// <summary>What a text is. Its size, weight and colour follow.</summary>
public enum TextStyle
{
    /// <summary>One word over half the screen: the result of a match.</summary>
    Display,

    /// <summary>What a screen or a window is called.</summary>
    Title,

    /// <summary>The name of a thing, a number that counts.</summary>
    Heading,

    /// <summary>All that is read.</summary>
    Body,

    /// <summary>What explains something else.</summary>
    Small,
}

/// <summary>How much a button asks for.</summary>
public enum ButtonKind
{
    /// <summary>What most players want here. One on a screen.</summary>
    Main,

    /// <summary>Anything else that can be done.</summary>
    Plain,

    /// <summary>The way back. It has no surface of its own.</summary>
    Quiet,
}
