using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>Builders for panels, texts, rows and columns.</summary>
public static class HousePieces
{
    extension(SceneObject under)
    {
        /// <summary>Adds a vertical layout that fits its height to its children.</summary>
        public SceneObject AddColumn(float spacing = HouseStyle.Gap)
        {
            var column = under.AddChild("Column");
            column.Add<ColumnLayout>(layout =>
            {
                layout.Spacing = spacing;
                layout.Stretch = Stretch.Across;
                layout.FitsChildren = true;
            });
            return column;
        }

        /// <summary>Adds a horizontal layout.</summary>
        public SceneObject AddRow(
            float height = HouseStyle.Control,
            float spacing = HouseStyle.Gap,
            Alignment alignment = Alignment.MiddleLeft
        )
        {
            var row = under.AddChild("Row");
            row.Rectangle.SizeDelta = new Vector2(0, height);
            row.Add<RowLayout>(layout =>
            {
                layout.Spacing = spacing;
                layout.ChildAlignment = alignment;
            });
            return row;
        }

        /// <summary>Adds a grid layout with as many cells per row as fit.</summary>
        public SceneObject AddGrid(float cellWidth, float cellHeight, float spacing = HouseStyle.Gap)
        {
            var grid = under.AddChild("Grid");
            grid.Add<GridLayout>(layout =>
            {
                layout.CellSize = new Vector2(cellWidth, cellHeight);
                layout.Spacing = new Vector2(spacing);
                layout.FitsChildren = true;
            });
            return grid;
        }

        /// <summary>Adds a dark translucent panel with a vertical layout that fits its height to its children.</summary>
        public SceneObject AddPanel()
        {
            var panel = under.AddColumn();
            panel.Name = "Panel";
            panel.Get<ColumnLayout>()!.Padding = new Padding(HouseStyle.Edge);
            var face = panel.Paint(HouseStyle.Panel, HouseStyle.Cut);
            face.LowerColor = HouseStyle.PanelLower;
            face.Outline = new Outline(HouseStyle.Line, 1.5f);
            face.Shadow = new Shadow(Color.Black.Fade(0.5f), new Vector2(0, -8), 32);
            return panel;
        }

        /// <summary>Adds a centred window with a title and, if a key is given, a close button.</summary>
        public SceneObject AddWindow(string title, float width, string? close = null)
        {
            var window = under.AddPanel();
            window.Rectangle.Pin(Alignment.MiddleCenter, 0, 0, width, 0);
            window.Get<ColumnLayout>()!.Spacing = HouseStyle.Wide;
            window.Get<Image>()!.Color = HouseStyle.Window;
            window.Get<Image>()!.LowerColor = null;
            window.Add<Appearing>();
            var head = window.AddRow(52);
            head.AddMark();
            head.AddText(title, TextStyle.Title).Growing();
            if (close is not null)
                head.AddIconButton('✕', 52).Raises(close);
            return window;
        }

        /// <summary>Darkens the top and bottom edges of a screen, so that text there is readable over any background.</summary>
        public void AddBackdrop()
        {
            foreach (
                var (place, upper, lower) in new[]
                {
                    (Alignment.UpperCenter, HouseStyle.Shade, HouseStyle.Shade.Fade(0)),
                    (Alignment.LowerCenter, HouseStyle.Shade.Fade(0), HouseStyle.Shade),
                }
            )
            {
                var edge = under.AddShape(0, 220, upper).At(place);
                edge.LowerColor = lower;
                edge.CatchesPointer = false;
                edge.Rectangle.AnchorMin = edge.Rectangle.AnchorMin with { X = 0 };
                edge.Rectangle.AnchorMax = edge.Rectangle.AnchorMax with { X = 1 };
            }
        }

        /// <summary>Adds a window's bottom row, whose buttons share its width evenly.</summary>
        public SceneObject AddAnswers()
        {
            var answers = under.AddRow();
            answers.Get<RowLayout>()!.Stretch = Stretch.Both;
            return answers;
        }

        /// <summary>A row on a surface that is as wide as what is added to it, and lets pointers through.</summary>
        public SceneObject AddPlate(float height, Color color, float padding = HouseStyle.Gap) =>
            under.AddChild("Plate").BecomePlate(height, color, padding).Object;

        /// <inheritdoc cref="AddPlate"/>
        public Image BecomePlate(float height, Color color, float padding)
        {
            under.Sized(0, height);
            under.Add<RowLayout>(row =>
            {
                row.Spacing = padding / 2 + 2;
                row.Padding = new Padding(padding, 0, padding, 0);
                row.ChildAlignment = Alignment.MiddleCenter;
                row.Stretch = Stretch.Across;
                row.FitsChildren = true;
            });
            var face = under.Paint(color, MathF.Min(HouseStyle.SmallCut, height / 4));
            face.CatchesPointer = false;
            return face;
        }

        /// <summary>Adds the accent stroke that precedes a title.</summary>
        public Image AddMark()
        {
            var mark = under.AddShape(10, 36, HouseStyle.Accent);
            mark.Corners = new Corners(0, Corner.Cut(8), 0, 0);
            mark.CatchesPointer = false;
            return mark;
        }

        /// <summary>A fixed text, by the key of its translation.</summary>
        public Label AddText(string key, TextStyle style = TextStyle.Body)
        {
            var label = under.AddText(style);
            label.Object.Name = key;
            return label.Says(key, inCapitals: style is TextStyle.Display or TextStyle.Title);
        }

        /// <summary>Adds a label for a text that the model provides.</summary>
        public Label AddText(TextStyle style = TextStyle.Body)
        {
            var (size, isBold, color) = style switch
            {
                TextStyle.Display => (88, true, HouseStyle.Ink),
                TextStyle.Title => (44, true, HouseStyle.Ink),
                TextStyle.Heading => (32, true, HouseStyle.Ink),
                TextStyle.Body => (26, false, HouseStyle.Ink),
                _ => (21, false, HouseStyle.Quiet),
            };
            var place = under.AddChild("Text");
            place.Rectangle.SizeDelta = new Vector2(0, size * 1.2f);
            return place.Add<Label>(label =>
            {
                label.Size = size;
                label.Color = color;
                label.Font = under.World.FindFont(isBold);
                label.Markup = Markup.All;
                label.Alignment = Alignment.MiddleLeft;
                label.Fit = FitText.Both;
            });
        }

        /// <summary>
        /// A name that a player chose: one line that reads colour tags only. It is as wide as the name, shrinks to stay within
        /// <paramref name="maxWidth"/>, and ends in an ellipsis after 20 letters.
        /// </summary>
        public Label AddNickname(float maxWidth, TextStyle style = TextStyle.Body)
        {
            var label = under.AddText(style);
            label.Markup = Markup.Color;
            label.MaxLetters = 20;
            label.MaxWidth = maxWidth;
            label.Shrinks = true;
            return label;
        }

        /// <summary>Adds a tinted picture from content/pictures, such as "hud/jump".</summary>
        public Image AddIcon(string picture, float size, Color? color = null)
        {
            var icon = under.AddPicture(size, size);
            icon.Sprite = under.World.Resources.Load<Sprite>("pictures/" + picture);
            icon.Color = color ?? HouseStyle.Ink;
            return icon;
        }

        /// <summary>Darkens everything behind a screen that is opened without the framework's fader.</summary>
        public Image AddShade()
        {
            var shade = under.AddShape(0, 0, HouseStyle.Shade);
            shade.Rectangle.Stretch();
            return shade;
        }

        /// <summary>Adds a ring that turns for as long as something is awaited.</summary>
        public Image AddSpinner(float size)
        {
            var spinner = under.AddIcon("lobby/spinner", size, HouseStyle.Accent);
            spinner.Object.Add<Rotator>(rotator => rotator.EulerAngles = new(0, 0, -240));
            return spinner;
        }

        /// <summary>Frees the label of a window or button from its fixed text, so that a model can provide one.</summary>
        public Label TakeOverLabel()
        {
            var label = under.GetBelow<Label>()!;
            label.Object.Get<LabelLocalizer>()!.Destroy();
            return label;
        }

        /// <summary>Adds a symbol of the typeface: ← ↑ → ↓ ▲ ▼ ◀ ▶ ✓ ✕ ★.</summary>
        public Label AddSign(char sign, float size = 32)
        {
            var place = under.AddChild($"{sign}");
            place.Rectangle.SizeDelta = new Vector2(size);
            return place.Add<Label>(label =>
            {
                label.Text = $"{sign}";
                label.Size = size;
                label.Font = under.World.FindFont(isBold: true);
                label.Color = HouseStyle.Ink;
            });
        }

        /// <summary>Adds an image for a sprite that the model provides.</summary>
        public Image AddPicture(float width, float height)
        {
            var picture = under.AddShape(width, height, Color.White);
            picture.KeepsProportions = true;
            picture.CatchesPointer = false;
            return picture;
        }

        /// <summary>Adds a rectangle of one colour.</summary>
        public Image AddShape(float width, float height, Color color)
        {
            var shape = under.AddChild("Shape");
            shape.Rectangle.SizeDelta = new Vector2(width, height);
            return shape.Add<Image>(image => image.Color = color);
        }

        /// <summary>Gives the object a background.</summary>
        public Image Paint(Color color, float cut = HouseStyle.SmallCut) =>
            under.Add<Image>(image =>
            {
                image.Color = color;
                image.Corners = HouseStyle.Corners(cut);
            });
    }

    extension<T>(T piece)
        where T : EngineObject
    {
        /// <summary>Anchors the part to a corner, an edge or the centre of its parent, offset inwards.</summary>
        public T At(Alignment place, float x = 0, float y = 0)
        {
            var rectangle = piece.Rectangle;
            var isRight = place is Alignment.UpperRight or Alignment.MiddleRight or Alignment.LowerRight;
            var isUpper = place is Alignment.UpperLeft or Alignment.UpperCenter or Alignment.UpperRight;
            rectangle.Pin(place, isRight ? -x : x, isUpper ? -y : y, rectangle.SizeDelta.X, rectangle.SizeDelta.Y);
            return piece;
        }

        public T Sized(float width, float height)
        {
            piece.Rectangle.SizeDelta = new Vector2(width, height);
            return piece;
        }
    }

    extension(Label label)
    {
        /// <summary>Shows the translation of a key whenever the view opens, optionally in capitals.</summary>
        public Label Says(string key, bool inCapitals = false)
        {
            var localizer = inCapitals ? label.Object.Add<CapitalsLocalizer>() : label.Object.Add<LabelLocalizer>();
            localizer.LocalizeKey = key;
            localizer.SetText(key);
            return label;
        }

        /// <summary>Makes the label take the remaining width of its row and shrink its text to fit.</summary>
        public Label Growing()
        {
            label.Rectangle.Grows = true;
            label.Fit = FitText.Height;
            label.Shrinks = true;
            return label;
        }

        /// <summary>Makes the label fill its parent, with side margins, and shrink its text to fit.</summary>
        public Label Filling(float right = HouseStyle.Gap)
        {
            label.Rectangle.Stretch(HouseStyle.Gap, 0, right);
            label.Fit = FitText.None;
            label.Shrinks = true;
            return label;
        }

        /// <summary>Turns on word wrapping.</summary>
        public Label Wrapping()
        {
            label.Wraps = true;
            label.Fit = FitText.Height;
            return label;
        }

        public Label Colored(Color color)
        {
            label.Color = color;
            return label;
        }
    }

    sealed class CapitalsLocalizer : LabelLocalizer
    {
        public override void SetText(string text) => base.SetText(text.ToUpperInvariant());
    }

    /// <summary>Finds the game's typeface. Null selects the engine's built-in font, as in tests without content.</summary>
    public static Font? FindFont(this World world, bool isBold) =>
        world.Resources.Load<Font>(isBold ? "fonts/CrossfrayBold" : "fonts/Crossfray");
}
