/*
 * Builds interactive controls from plain scene objects, using the colours and sizes of HouseStyle.
 * The Add methods put a child under the object they are called on, while the Become methods turn
 * that object itself into a control. Controls are generally returned unbound, for the caller to
 * connect to a model key with Raises, Edits, SeenIf or FilledBy. BecomeTab, AddPrice and AddList
 * bind at once, so they must be called on an object that is already inside a view, or Bind throws.
 * AddButtonFace and AddField supply the shared surfaces, and ReachOut widens the touch area from
 * the size set before it is called.
 */
using Game.Sound;

namespace EngineCore.GuiSystem;

/// <summary>Builders for interactive controls.</summary>
public static class HouseControls
{
    extension(SceneObject under)
    {
        // The key names the object and is the translation key of the caption. It is not bound to
        // clicks, so the caller still chains Raises with the key that its controller listens to.
        public Button AddButton(string key, ButtonKind kind = ButtonKind.Main, float width = 260)
        {
            var place = under.AddButtonFace(key, kind, width);
            var text = place
                .AddText(TextStyle.Heading)
                .Colored(kind == ButtonKind.Main ? HouseStyle.OnAccent : HouseStyle.Ink)
                .Says(key, inCapitals: true)
                .Filling();
            // Replaces the 32 and the left alignment that the heading style has just set, so it
            // must follow AddText.
            text.Size = 28;
            text.Alignment = Alignment.MiddleCenter;
            place.ReachOut();
            // A quiet button counts as the way back: it gets the back sound and answers to Esc,
            // while the other kinds have no key.
            var isBack = kind == ButtonKind.Quiet;
            var button = place.BecomeButton(isBack ? "clickBack" : "click");
            button.Key = isBack ? Key.Escape : Key.None;
            return button;
        }

        /// <summary>A square button with a symbol from the typeface. Esc clicks a ✕.</summary>
        public Button AddIconButton(char sign, float size = HouseStyle.Control)
        {
            var place = under.AddChild($"Button {sign}");
            place.Rectangle.SizeDelta = new Vector2(size);
            place.Paint(HouseStyle.Raised).Outline = new Outline(HouseStyle.Line, 1.5f);
            place.AddSign(sign, size * 0.5f).Rectangle.Stretch();
            place.ReachOut();
            var button = place.BecomeButton();
            if (sign == '✕')
                button.Key = Key.Escape;
            return button;
        }

        /// <summary>Turns an object with a background image into a button.</summary>
        public Button BecomeButton(string sound = "click")
        {
            // The sound player needs the Button that it listens to, so the button is added first
            // and handed over in the set-up.
            var button = under.Add<Button>();
            under.Add<TouchAnswer>();
            under.Add<SimplePlaySoundButton>(player =>
            {
                player.Button = button;
                player.SoundName = sound;
            });
            return button;
        }

        /// <summary>Makes a tab of an element: it can be clicked, and shows that it is selected.</summary>
        public void BecomeTab()
        {
            // The outline keeps it visible on a window, which has nearly the same colour.
            under.Paint(HouseStyle.Panel).Outline = new Outline(HouseStyle.Line, 1.5f);
            // Everything that marks the selection hangs under this one shape, so the single SeenIf
            // below shows and hides the lighter surface and its accent line together.
            var chosen = under.AddShape(0, 0, HouseStyle.Raised);
            chosen.Rectangle.Stretch();
            chosen.Corners = HouseStyle.Corners();
            chosen.CatchesPointer = false;
            var line = chosen.Object.AddShape(0, 0, HouseStyle.Accent);
            line.Rectangle.Stretch(0, 0, HouseStyle.SmallCut);
            // Lowering the upper anchor to 0 after Stretch ties the line to the bottom edge. It is
            // then SmallCut narrower than the tab and moved left by half of that, so it starts at
            // the left edge and stops SmallCut short of the right one. A height of 5 centred at
            // 2.5 rests exactly on the bottom.
            line.Rectangle.AnchorMax = new Vector2(1, 0);
            line.Rectangle.SizeDelta = new Vector2(-HouseStyle.SmallCut, 5);
            line.CatchesPointer = false;
            line.Rectangle.AnchoredPosition = new Vector2(-HouseStyle.SmallCut / 2, 2.5f);
            // The element may already have texts and pictures as children. Moving the surface to
            // the front of the child order draws it behind them.
            chosen.Rectangle.SetFirst();
            chosen.SeenIf(GuiControllerDefaultTab.SelectedKey);
            under.ReachOut();
            under.BecomeButton().Raises(GuiControllerDefaultTab.ClickedKey);
        }

        /// <summary>Adds the accent outline of a selected element. Bind it with <c>SeenIf</c>.</summary>
        public Image AddChosen()
        {
            // Only the outline is visible. The shape covers the whole element, so it must not
            // catch the pointer, or it would take the clicks meant for what lies beneath.
            var chosen = under.AddShape(0, 0, Color.Clear);
            chosen.Rectangle.Stretch();
            chosen.Corners = HouseStyle.Corners();
            chosen.Outline = new Outline(HouseStyle.Accent, 3);
            chosen.CatchesPointer = false;
            return chosen;
        }

        // Both states are drawn at once: a sunken track below, and an accent shape over it that
        // serves as the toggle's mark. The knob lies on top and is moved by ToggleKnob.
        public Toggle AddToggle(bool isOn = false)
        {
            var place = under.AddChild("Toggle");
            place.Rectangle.SizeDelta = new Vector2(92, 48);
            place.Add<Image>(image =>
            {
                image.Color = HouseStyle.Sunken;
                // Half the height of 48, which makes the ends full semicircles. The mark uses the
                // same radius to cover the track exactly, and the knob of 36 with radius 18 is a
                // circle with 6 to spare above and below.
                image.Corners = new Corners(24);
                image.Outline = new Outline(HouseStyle.Line, 1.5f);
            });
            var toggle = place.Add<Toggle>();
            place.Add<TouchAnswer>();
            place.Add<SimplePlaySoundToggle>(player =>
            {
                player.Toggle = toggle;
                player.SoundName = "toggle";
            });
            var on = place.AddShape(0, 0, HouseStyle.Accent);
            on.Rectangle.Stretch();
            on.Corners = new Corners(24);
            on.CatchesPointer = false;
            toggle.Mark = on;
            var knob = place.AddShape(36, 36, HouseStyle.Ink);
            knob.Corners = new Corners(18);
            knob.CatchesPointer = false;
            knob.Object.Add<ToggleKnob>(mover => mover.Toggle = toggle);
            // Comes after the mark and the knob are attached, so that the starting state finds
            // both in place.
            toggle.SetSilently(isOn);
            place.ReachOut();
            return toggle;
        }

        /// <summary>Adds a slider that takes the remaining width of its row.</summary>
        public ScrollBar AddSlider()
        {
            const float Knob = 40;
            var place = under.AddChild("Slider");
            place.Rectangle.SizeDelta = new Vector2(300, HouseStyle.Control);
            place.Rectangle.Grows = true;
            place.ReachOut();
            var track = place.AddShape(0, 0, HouseStyle.Sunken);
            // The margins above and below leave a track 12 high in the middle of the control,
            // whatever the value of Control, and the radius of 6 rounds its ends.
            track.Rectangle.Stretch(0, (HouseStyle.Control - 12) / 2, 0, (HouseStyle.Control - 12) / 2);
            track.Corners = new Corners(6);
            track.CatchesPointer = false;
            var filled = track.Object.AddShape(0, 0, HouseStyle.Accent);
            filled.Rectangle.Stretch();
            // With the upper anchor at X 0 the fill has no width. The Changed handler below moves
            // that anchor, so a value of 0.25 fills a quarter of the track.
            filled.Rectangle.AnchorMax = Vector2.UnitY;
            filled.Corners = new Corners(6);
            filled.CatchesPointer = false;
            var handle = place.AddChild("Handle");
            var knob = handle.AddShape(Knob, Knob, HouseStyle.Ink);
            knob.Corners = new Corners(Knob / 2);
            knob.CatchesPointer = false;
            knob.Shadow = new Shadow(Color.Black.Fade(0.4f), new Vector2(0, -2), 8);
            // The handle itself has no size, and the knob is drawn centred on it. Together with
            // the tiny HandleSize below, this lets the knob's centre travel practically the whole
            // length, overhanging each end by half its width.
            handle.Rectangle.SizeDelta = Vector2.Zero;
            var slider = place.Add<ScrollBar>(bar =>
            {
                bar.HandleSize = 0.0001f;
                bar.Handle = handle.Rectangle;
                bar.Face = knob;
            });
            slider.Changed += value => filled.Rectangle.AnchorMax = new Vector2(value, 1);
            return slider;
        }

        /// <summary>Adds a single-line text field with a placeholder.</summary>
        public TextField AddTextField(string hint, int maxCharacters = 0)
        {
            var place = under.AddField();
            var text = place.AddText().Filling();
            // Long text scrolls instead of shrinking.
            text.Shrinks = false;
            // Typed tags appear as plain characters instead of changing the look of the text.
            text.Markup = Markup.None;
            var grey = place.AddText(hint).Colored(HouseStyle.Quiet).Filling();
            return place.Add<TextField>(field =>
            {
                field.Label = text;
                field.Hint = grey;
                field.MaxCharacters = maxCharacters;
            });
        }

        /// <summary>Adds a drop-down list.</summary>
        public Dropdown AddDropdown(params IReadOnlyList<string> options)
        {
            var place = under.AddField();
            // The wider right margin keeps a long caption clear of the arrow.
            var caption = place.AddText().Filling(right: HouseStyle.Control);
            place.AddSign('▼', 20).Colored(HouseStyle.Quiet).At(Alignment.MiddleRight, HouseStyle.Wide);
            var list = place.AddPanel();
            // Pin sets a single corner, and the next lines widen it to the whole bottom edge of
            // the field. With the pivot at its top centre, the list hangs down from there with a
            // small gap and grows downwards as rows are added.
            list.Rectangle.Pin(Alignment.LowerLeft, 0, 0, 0, 0);
            list.Rectangle.AnchorMax = new Vector2(1, 0);
            list.Rectangle.Pivot = new Vector2(0.5f, 1);
            list.Rectangle.AnchoredPosition = new Vector2(0, -HouseStyle.Tight);
            var rows = list.Get<ColumnLayout>()!;
            rows.Padding = new Padding(HouseStyle.Tight);
            rows.Spacing = 2;
            list.Get<Image>()!.Color = HouseStyle.Window;
            list.Get<Image>()!.LowerColor = null;
            var option = list.AddChild(
                "Option",
                option =>
                {
                    // A width of 0 is enough, because the panel's column stretches its children
                    // across.
                    option.Rectangle.SizeDelta = new Vector2(0, HouseStyle.Control);
                    option.Paint(HouseStyle.Raised.Fade(0.5f), 0);
                    option.AddText().Filling();
                    option.Add<Button>();
                }
            );
            // Both are handed over inactive, so that neither the list nor its pattern row shows
            // while the drop-down is closed.
            list.Active = false;
            option.Active = false;
            return place.Add<Dropdown>(dropdown =>
            {
                dropdown.Caption = caption;
                dropdown.List = list;
                dropdown.Option = option;
                dropdown.Options = options;
                // Selects the first option, so it has to follow the assignment of Options.
                dropdown.SetSilently(0);
            });
        }

        /// <summary>Adds a price and its currency icon, which binds to the key with the suffix "Icon".</summary>
        public SceneObject AddPrice(string key, Color? ink = null)
        {
            var price = under.AddRow(40, HouseStyle.Tight);
            price.Get<RowLayout>()!.FitsChildren = true;
            // The controller's AddPrice registers the same suffix: for the key "cost" the icon is
            // under "costIcon". Change both sides together.
            price.AddPicture(36, 36).Shows(key + "Icon");
            price.AddText(TextStyle.Heading).Colored(ink ?? HouseStyle.Ink).Shows(key);
            return price;
        }

        /// <summary>Adds a progress bar and returns its fill image.</summary>
        public Image AddBar(float width = 0, float height = 14)
        {
            var track = under.AddShape(width, height, HouseStyle.Sunken);
            // The cut is half the height, so 7 for the default of 14. The fill copies these
            // corners, or it would paint over the cut.
            track.Corners = new Corners(0, 0, Corner.Cut(height / 2), 0);
            // The fill is on the track's object, so both are laid out together.
            return track.Object.Add<Image>(filled =>
            {
                filled.Color = HouseStyle.Ink;
                filled.Corners = track.Corners;
            });
        }

        /// <summary>Adds a scrolling list with its element templates by view name. A template of width 0 takes the list's width.</summary>
        public SceneObject AddList(string key, float width, float height, params (string Name, string Template)[] templates)
        {
            var window = under.AddScrolling(width, height, out var content);
            // Lists loads the templates by path and throws if one does not exist, so a wrong path
            // shows up when the view is built.
            content.Lists(key, templates);
            return window;
        }

        /// <summary>Adds a scroll view with a column or row as its content.</summary>
        public SceneObject AddScrolling(float width, float height, out SceneObject content, bool isHorizontal = false)
        {
            var window = under.AddChild("Scrolling").Sized(width, height);
            // A transparent image catches drags between the elements.
            window.Add<Image>().Color = Color.Clear;
            window.Add<Mask>();
            content = window.AddChild("Content");
            LineLayout line = isHorizontal ? content.Add<RowLayout>() : content.Add<ColumnLayout>();
            line.Spacing = HouseStyle.Tight;
            line.Stretch = Stretch.Across;
            line.FitsChildren = true;
            // The anchors replace those set by At. A column spans the window's width along its top
            // edge, a row spans its height along the left edge. The size of 0 adds nothing to that
            // span, and FitsChildren provides the length in the scrolling direction.
            var rectangle = content.Sized(0, 0).At(isHorizontal ? Alignment.MiddleLeft : Alignment.UpperCenter).Rectangle;
            (rectangle.AnchorMin, rectangle.AnchorMax) = isHorizontal ? (Vector2.Zero, Vector2.UnitY) : (Vector2.UnitY, Vector2.One);
            window.Add<ScrollView>(view =>
            {
                view.Content = rectangle;
                view.IsHorizontal = isHorizontal;
                view.IsVertical = !isHorizontal;
            });
            window.Add<ScrolledToStart>();
            return window;
        }

        SceneObject AddButtonFace(string name, ButtonKind kind, float width)
        {
            var place = under.AddChild(name);
            place.Rectangle.SizeDelta = new Vector2(width, HouseStyle.Control);
            var face = place.Paint(
                kind switch
                {
                    ButtonKind.Main => HouseStyle.Accent,
                    ButtonKind.Plain => HouseStyle.Raised,
                    _ => Color.White.Fade(0.05f),
                }
            );
            // The main kind stands out by its gradient. The others have fainter surfaces and get
            // an outline to show their edge.
            if (kind == ButtonKind.Main)
                face.LowerColor = HouseStyle.AccentLower;
            else
                face.Outline = new Outline(HouseStyle.Line, 1.5f);
            return place;
        }

        /// <summary>Enlarges the touch area of a small control to the minimum touch target.</summary>
        void ReachOut()
        {
            // Half of what is missing goes to each side. If Thumb were 80, a 52 by 52 button would
            // gain 14 all round, and one 260 wide would gain nothing sideways, as Max keeps the
            // result from going negative. This reads SizeDelta, so set the size first; a width
            // that only a layout assigns is not counted.
            var beyond = Vector2.Max(Vector2.Zero, new Vector2(HouseStyle.Thumb) - under.Rectangle.SizeDelta) / 2;
            var reach = under.AddShape(0, 0, Color.Clear);
            // Negative margins push the shape out beyond the control. Unlike the decorations here
            // it keeps catching the pointer, which is its whole purpose, and it goes first among
            // the children to stay beneath them.
            reach.Rectangle.Stretch(-beyond.X, -beyond.Y, -beyond.X, -beyond.Y);
            reach.Rectangle.SetFirst();
        }

        SceneObject AddField()
        {
            var place = under.AddChild("Field");
            place.Rectangle.SizeDelta = new Vector2(300, HouseStyle.Control);
            place.Paint(HouseStyle.Sunken).Outline = new Outline(HouseStyle.Line, 1.5f);
            place.ReachOut();
            return place;
        }
    }
}
