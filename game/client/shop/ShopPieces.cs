using Client.Views;

namespace Game.Client;

/// <summary>Builders for the parts that the shop's screens share.</summary>
static class ShopPieces
{
    extension(SceneObject under)
    {
        /// <summary>Adds an empty child of its parent's size.</summary>
        public SceneObject AddLayer()
        {
            var layer = under.AddChild("Layer");
            layer.Rectangle.Stretch();
            layer.Rectangle.IgnoresLayout = true;
            return layer;
        }

        /// <summary>Adds a bold, centred label.</summary>
        public Label AddCaption(float size)
        {
            var label = under.AddText(TextStyle.Heading);
            label.Size = size;
            label.Alignment = Alignment.MiddleCenter;
            return label;
        }

        public Image AddRays(float size, Color color, float degreesPerSecond = 12)
        {
            var rays = under.AddIcon("lobby/rays", size, color).At(Alignment.MiddleCenter);
            if (degreesPerSecond != 0)
                rays.Object.Add<Rotator>(rotator => rotator.EulerAngles = new(0, 0, -degreesPerSecond));
            return rays;
        }

        /// <summary>Adds a plate with a clock and the time that is left.</summary>
        public SceneObject AddCountdown(string key)
        {
            var plate = under.AddPlate(36, HouseStyle.Sunken, 10);
            plate.AddIcon("hud/time", 22, HouseStyle.Quiet);
            var label = plate.AddCaption(23);
            var timer = label.Bind<GuiViewDateTimeTimerVisualizerComponent>(key, component => component.Label = label);
            TimeUnitLocalizer.Add(plate, "key_time_hours", format => timer.HoursFormat = format);
            TimeUnitLocalizer.Add(plate, "key_time_minutes", format => timer.MinutesFormat = format);
            TimeUnitLocalizer.Add(plate, "key_time_seconds", format => timer.SecondsFormat = format);
            return plate;
        }

        /// <summary>Adds a cover that takes all input while the flag is set.</summary>
        public void AddBusyLock(string key)
        {
            var cover = under.AddLayer().SeenIf(key);
            cover.Add<Image>().Color = HouseStyle.Shade.Fade(0.45f);
            // Most answers come sooner, and the screen would flash.
            cover.Add<Appearing>(appearing => (appearing.FromScale, appearing.Delay) = (1, 0.3f));
            cover.AddSpinner(72).At(Alignment.MiddleCenter);
        }

        /// <summary>Adds the surface of a buy button with a currency and a price.</summary>
        public SceneObject AddPriceFace(float width, float height, string textKey, string iconKey)
        {
            var face = under.AddRow(height, HouseStyle.Tight, Alignment.MiddleCenter).Sized(width, height);
            face.Paint(HouseStyle.Accent);
            face.AddPicture(height * 0.66f, height * 0.66f).Shows(iconKey);
            face.AddCaption(height * 0.25f + 17).Shows(textKey);
            return face;
        }

        /// <summary>Adds a struck-out price.</summary>
        public Label AddOldPrice(string flagKey, string textKey, float size)
        {
            var label = under.AddCaption(size).Shows(textKey).SeenIf(flagKey);
            var line = label.Object.AddShape(0, 0, HouseStyle.Bad).Rectangle;
            line.AnchorMin = new(0, 0.5f);
            line.AnchorMax = new(1, 0.5f);
            line.SizeDelta = new(8, 2);
            line.LocalEuler = new(0, 0, 12);
            return label;
        }

        /// <summary>Adds a red tag that says by how many percent an offer is cheaper.</summary>
        public SceneObject AddProfitTag(string key, float size)
        {
            var tag = under.AddPlate(size * 1.5f, Color.Hex("#E5382D"), size / 2.5f);
            tag.AddCaption(size).Shows(key, "-{0}%");
            return tag;
        }

        /// <summary>Lays the children out in even rows whenever the event is raised.</summary>
        public GuiViewComponentGridRows BecomeBalancedGrid(string eventKey, Vector2 cellSize, float spacing) =>
            under.Bind<GuiViewComponentGridRows>(
                eventKey,
                rows =>
                    rows.Grid = under.Add<GridLayout>(grid =>
                    {
                        grid.CellSize = cellSize;
                        grid.Spacing = new(spacing);
                        grid.Columns = 1;
                        grid.FitsChildren = true;
                    })
            );
    }

    extension(Label label)
    {
        /// <summary>Gives the label a fixed size, within which its text shrinks.</summary>
        public Label Boxed(float width, float height)
        {
            label.Fit = FitText.None;
            label.Shrinks = true;
            return label.Sized(width, height);
        }

        public Label WithShadow()
        {
            label.Outline = new(HouseStyle.Window, 2.5f);
            return label;
        }
    }

    sealed class TimeUnitLocalizer : TextLocalizer
    {
        Action<string> _setFormat = null!;

        public static void Add(SceneObject place, string key, Action<string> setFormat) =>
            place.Add<TimeUnitLocalizer>(localizer =>
            {
                localizer.LocalizeKey = key;
                localizer._setFormat = setFormat;
            });

        public override void SetText(string text) => _setFormat($"{{0}}<size=75%>{text}<size=100%>");
    }
}
