namespace EngineCore.GuiSystem;

/// <summary>Builders for the parts that lobby and shop screens share.</summary>
public static class LobbyPieces
{
    const float BadgeSize = 32;
    const int MaxStars = 5;

    /// <summary>Where the feet stand in a character's preview, as a share of its height.</summary>
    const float FeetHeight = 0.085f;

    extension(SceneObject under)
    {
        /// <summary>Adds a square that shows a <see cref="GuiControllerRenderTexture"/> and can be dragged.</summary>
        public SceneObject AddPreview(string key, float size)
        {
            var place = under.AddChild("Preview").Sized(size, size);
            place.Bind<GuiViewComponentRenderTexture>(
                key,
                component =>
                {
                    component.ViewImage = place.Add<TextureImage>();
                    component.CharacterDragHandler = place.Add<ViewDragHandler>();
                }
            );
            return place;
        }

        /// <summary>Adds the view of a <see cref="GuiControllerComponentNotificator"/> at the upper right corner.</summary>
        public SceneObject AddBadge(string key)
        {
            var badge = under.AddPart("Badge");
            badge.Rectangle.IgnoresLayout = true;
            var dot = badge.Object.AddDot(out var text);
            text.Shows(GuiControllerComponentNotificator.TextKey);
            dot.Bind<GuiViewComponentBadge>(GuiControllerComponentNotificator.AnimatorKey, component => component.Target = dot);
            under.Bind<GuiComponentViewAdder>(
                key,
                adder =>
                {
                    adder.Target = badge;
                    adder.Container = under.GetAbove<GuiViewElem>()!;
                }
            );
            return dot;
        }

        /// <summary>Adds a red dot with a label at the upper right corner.</summary>
        public SceneObject AddDot(out Label text)
        {
            var dot = under.AddShape(BadgeSize, BadgeSize, HouseStyle.Bad).At(Alignment.UpperRight, 8, 8);
            dot.Rectangle.Pivot = new(0.5f);
            dot.Rectangle.IgnoresLayout = true;
            dot.Corners = new(BadgeSize / 2);
            dot.Outline = new(HouseStyle.Window, 2);
            dot.CatchesPointer = false;
            text = dot.Object.AddText(TextStyle.Heading).At(Alignment.MiddleCenter);
            text.Size = 21;
            return dot.Object;
        }

        /// <summary>Adds a character's preview with a shadow, centred, with its feet at a height above the parent's lower edge.</summary>
        public SceneObject AddSoldier(string key, float size, float floor)
        {
            var place = under.AddChild("Soldier").Sized(size, size).At(Alignment.LowerCenter, 0, floor - size * FeetHeight);
            var shadow = place.AddIcon("lobby/glow", 0, Color.Black.Fade(0.8f)).Sized(size * 0.56f, size * 0.13f);
            shadow.At(Alignment.LowerCenter, 0, size * (FeetHeight - 0.06f)).KeepsProportions = false;
            place.AddPreview(key, size);
            return place;
        }

        /// <summary>Adds a row that shows as many stars as the key counts.</summary>
        public SceneObject AddStars(string key, float size)
        {
            var row = under.AddRow(size, 1);
            row.Get<RowLayout>()!.FitsChildren = true;
            SceneObject[] stars = [.. Enumerable.Range(0, MaxStars).Select(_ => row.AddIcon("lobby/star", size, HouseStyle.Accent).Object)];
            row.Bind<GuiViewComponentObjectsEnable>(key, component => component.TargetObjects = stars);
            return row;
        }

        /// <summary>Adds an item's level with its caption. A bare number would be taken for a count or a key.</summary>
        public SceneObject AddLevel(string key, float size)
        {
            var row = under.AddRow(size * 1.25f, size * 0.2f);
            row.Get<RowLayout>()!.FitsChildren = true;
            row.AddText("key_level_short", TextStyle.Heading).OfSize(size).Outlined();
            row.AddText(TextStyle.Heading).OfSize(size).Outlined().Shows(key);
            return row;
        }

        /// <summary>Adds an empty object of the parent's size, to show and hide several parts together.</summary>
        public SceneObject AddSection(string name)
        {
            var section = under.AddChild(name);
            section.Rectangle.Stretch();
            return section;
        }

        /// <summary>Adds the standard shape over the whole parent.</summary>
        public Image AddCover(Color color, float cut = HouseStyle.SmallCut) => under.AddSection("Cover").Paint(color, cut);

        /// <summary>Adds a button over the whole screen, for a window in front of it that closes on a tap outside.</summary>
        public Button AddOutside(Color color)
        {
            var outside = under.AddSection("Outside");
            outside.Add<Image>().Color = color;
            return outside.Add<Button>();
        }

        /// <summary>Adds a window with a close button for a view that keeps references to its parts.</summary>
        public SceneObject AddWindow(string title, float width, out Button close)
        {
            var window = under.AddWindow(title, width);
            close = window.Transform.Children[0].Object.AddIconButton('✕', 52);
            return window;
        }

        /// <summary>Adds a square button with a picture from content/pictures, and names the object after the picture.</summary>
        public Button AddPictureButton(string picture, float size)
        {
            var button = under.AddIconButton(' ', size);
            button.Object.Name = picture;
            button.Object.AddIcon(picture, size * 0.6f).At(Alignment.MiddleCenter);
            return button;
        }

        /// <summary>Adds an opaque background that hides the hub and takes its input.</summary>
        public Image AddPageBackground()
        {
            var background = under.AddShape(0, 0, Color.Hex("#1B2C3F"));
            background.LowerColor = Color.Hex("#090F17");
            background.Rectangle.Stretch();
            background.CoversWindow = true;
            return background;
        }
    }
}
