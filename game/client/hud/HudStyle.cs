using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>The colours and pieces of what is drawn over a running fight. It must stay readable against the sky and let touches through.</summary>
public static class HudStyle
{
    public static readonly Color Plate = Color.Hex("#0A121BB3");
    public static readonly Color Own = Color.Hex("#4AA8FF");
    public static readonly Color Enemy = Color.Hex("#FF8A33");
    public static readonly Color Danger = Color.Hex("#FF3428");

    /// <summary>The distance from the edges of the screen.</summary>
    public const float Margin = 16;

    /// <summary>The distance of the health, the weapons and the ammunition from the lower edge.</summary>
    public const float Bottom = 12;

    /// <summary>For overlays that neither block nor darken what is behind them.</summary>
    public static ShowDialogOptions Overlay(UILayers layer) => new(ShowDialogMode.Cascade, layer, false, false, false);

    extension(ClientViewConfig config)
    {
        /// <summary>A team's colour, lightened: the paint of the bodies is too dark for letters and signs on a plate.</summary>
        public Color GetHudColor(UnionType union) => Color.Lerp(config.GetTeamColor(union), Color.White, 0.22f);
    }

    extension(Label label)
    {
        /// <summary>Adds a dark outline, for text without a plate behind it.</summary>
        public Label Outlined()
        {
            label.Outline = new Outline(Color.Hex("#060A10D9"), MathF.Min(3, label.Size * 0.09f));
            return label;
        }

        public Label OfSize(float size)
        {
            label.Size = size;
            return label;
        }

        /// <summary>Gives the label a fixed size, within which its text shrinks.</summary>
        public Label Boxed(float width, float height, Alignment alignment = Alignment.MiddleCenter)
        {
            label.Fit = FitText.None;
            label.Shrinks = true;
            label.Alignment = alignment;
            return label.Sized(width, height);
        }
    }

    extension(SceneObject under)
    {
        /// <summary>An empty object that covers its parent.</summary>
        public SceneObject AddCover(string name)
        {
            var cover = under.AddChild(name);
            cover.Rectangle.Stretch();
            return cover;
        }

        /// <summary>A shape that lets pointers through.</summary>
        public Image AddPatch(float width, float height, Color color, Corners corners = default)
        {
            var patch = under.AddShape(width, height, color);
            patch.Corners = corners;
            patch.CatchesPointer = false;
            return patch;
        }

        /// <summary>A shape that covers its parent and lets pointers through.</summary>
        public Image AddFill(Color color, Corners corners = default)
        {
            var fill = under.AddPatch(0, 0, color, corners);
            fill.Rectangle.Stretch();
            return fill;
        }

        /// <summary>A picture of a key, as wide as its label.</summary>
        public SceneObject AddKeyCap(float height, out Label label)
        {
            var cap = under.AddPlate(height, HouseStyle.Ink, height * 0.3f);
            cap.Get<Image>()!.Corners = new Corners(HouseStyle.Round);
            label = cap.AddText(TextStyle.Heading).OfSize(height * 0.72f).Colored(HouseStyle.Window);
            return cap;
        }

        public Image AddDisc(float size, Color color) => under.AddPatch(size, size, color, new Corners(size / 2));

        /// <summary>A ring that fills like a clock.</summary>
        public Image AddRing(float size, Color color)
        {
            var ring = under.AddIcon("hud/ring", size, color);
            ring.FillFrom = FillFrom.Clockwise;
            return ring;
        }

        /// <summary>A bar on a dark track. The caller gets the filled part too.</summary>
        public ProgressBar AddProgressBar(float width, float height, Color color, out Image filled)
        {
            var track = under.AddPatch(width, height, Color.Hex("#04070BB3"), new Corners(2));
            var fill = filled = track.Object.AddPatch(0, 0, color, new Corners(2));
            fill.Rectangle.Pin(Alignment.MiddleLeft, 0, 0, width, 0);
            fill.Rectangle.AnchorMin = Vector2.Zero;
            fill.Rectangle.AnchorMax = Vector2.UnitY;
            return track.Object.Add<ProgressBar>(bar =>
            {
                bar.WidgetBorder = track.Rectangle;
                bar.ForegroundSprites = [new ProgressBar.SpriteSettings(fill)];
            });
        }
    }
}
