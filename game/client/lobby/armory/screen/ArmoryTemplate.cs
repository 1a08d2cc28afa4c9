/*
 * Lays out the armory's page and the two elements it repeats, the attribute row and the action
 * button. Build adds the parts from back to front and fills the fields of GuiViewArmory that have
 * a model of their own. A control uses the keys of the part it sits in: below ViewInfo those of
 * Info and Keys, below ItemInfo those of Item, below ItemPower those of GuiControllerDoubleText.
 * Where a control needs a key of another part, the binding goes on the frame and only its target
 * lies elsewhere.
 */
using Client;
using Client.Views;
using Game.Client;
using Info = EngineCore.GuiSystem.GuiControllerViewInfo.Keys;
using Item = EngineCore.GuiSystem.GuiControllerItemInfo.Keys;
using Keys = EngineCore.GuiSystem.GuiControllerArmory.Keys;

namespace EngineCore.GuiSystem;

/// <summary>The armory: tiles on the left, the soldier in the middle, the selected item and its actions on the right.</summary>
static class ArmoryTemplate
{
    const string AttributeRow = "GUI/Armory/AttributeRow";
    const string ActionButton = "GUI/Armory/ActionButton";

    const float Top = GuiViewTopPanel.Height;
    const float ListWidth = 360;
    const float CardWidth = 400;
    const float CardHeight = 492;
    const float Inset = HouseStyle.Wide;
    /// <summary>
    /// The card's width without its insets. The attribute rows are registered with it too, so they
    /// fit the card if its width changes.
    /// </summary>
    const float InnerWidth = CardWidth - 2 * Inset;

    /// <summary>Left of the middle between the list and the card, since the soldier's gun points to the right.</summary>
    const float StageX = -64;
    /// <summary>
    /// Used for the soldier and for the glow below it, whose offset is 66 - 62 = 4, so that both
    /// move together.
    /// </summary>
    const float Floor = 66;

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewArmory>(GUIMap.ViewArmory, Build);
        library.AddElement(AttributeRow, InnerWidth, 52, BuildAttributeRow);
        library.AddElement(ActionButton, 0, HouseStyle.Control, BuildActionButton);
    }

    static void Build(SceneObject screen, GuiViewArmory view)
    {
        // The background goes on the screen and not on the page, since ShrunkPage scales the page
        // with all that is in it.
        screen.AddPageBackground();
        var page = screen.AddSection("Page");
        page.Add<ShrunkPage>();
        view.ViewInfo = page.AddPart("ViewInfo");
        // The parts that follow go in here, except the top panel, because GuiControllerArmory
        // registers its own components in the container of ViewInfo.
        var frame = view.ViewInfo.Object;
        // Starting at full scale keeps the page from growing as it appears.
        frame.Add<Appearing>().FromScale = 1;
        AddStage(frame);
        AddList(frame, view);
        AddCard(frame, view);
        AddActions(frame);

        // At the bottom, where the soldier's gun can't cover them.
        var perks = frame.AddColumn(HouseStyle.Gap).Sized(PerksTemplate.IconSize, 0).SeenIf(Info.IsWeapon);
        // The offset adds up the edge, the card's width and a gap, so the column stands just left
        // of the card and follows its width.
        view.PerkList = PerksTemplate.BecomePerkList(
            perks.At(Alignment.LowerRight, HouseStyle.Edge + CardWidth + HouseStyle.Gap, HouseStyle.Edge)
        );
        // Goes on the page and not in the frame, since it has a model of its own.
        view.ViewTopPanel = GuiViewTopPanel.AddToPage(page, "key_lobby_armory");
    }

    /// <summary>
    /// Later children are drawn over earlier ones, so the glows and rays must be added before the
    /// soldier to stay behind it.
    /// </summary>
    static void AddStage(SceneObject frame)
    {
        // It stands at the lower edge of the screen, however high that is.
        var stage = frame.AddChild("Stage").Sized(0, Canvas.MinHeight).At(Alignment.LowerCenter, StageX);
        // The color follows the rarity, so the strength sits on a group, where it is the same for
        // each color.
        stage.AddIcon("lobby/glow", 900).At(Alignment.MiddleCenter, 0, -20).ColoredBy(Info.RareColor).Object.Add<Group>().Alpha = 0.75f;
        var floor = stage.AddIcon("lobby/glow", 0).Sized(520, 130).At(Alignment.LowerCenter, 0, Floor - 62).ColoredBy(Info.RareTextColor);
        // Lets the picture be flattened to 520 by 130, to look like light on the floor. With its
        // proportions kept it could not fill that shape.
        floor.KeepsProportions = false;
        floor.Object.Add<Group>().Alpha = 0.5f;

        // One event drives the rays' punch, their flash of 0.6 seconds and the sound, so they
        // start together.
        var burst = stage.AddIcon("lobby/rays", 760, HouseStyle.Accent).PunchedOn(Keys.Upgraded);
        burst.Bind<GuiViewComponentFlash>(
            Keys.Upgraded,
            flash =>
            {
                flash.Group = burst.Object.Add<Group>();
                flash.Seconds = 0.6f;
            }
        );
        burst.SoundsOn(Keys.Upgraded, "reward");

        stage.AddSoldier(Keys.Character, 600, Floor);
        // The flag switches the holder, while the picture in it has its own binding to the sprite.
        // The holder needs no size, as the picture brings its own.
        frame.AddChild("Equip").Sized(0, 0).SeenIf(Keys.EquipEnable).AddPicture(360, 360).Shows(Keys.EquipIcon);
    }

    static void AddList(SceneObject frame, GuiViewArmory view)
    {
        // The height is negative because it is added to the span of the anchors, which reach the
        // lower edge once AnchorMin is set below. The list is then as high as the frame less Top:
        // with a frame of 720 and a Top of 80 it would be 640.
        var list = frame.AddScrolling(ListWidth, -Top, out var content).At(Alignment.UpperLeft, HouseStyle.Edge, Top);
        list.Name = "Items";
        // Down to the lower edge of the screen.
        list.Rectangle.AnchorMin = Vector2.Zero;

        // The strip has no height while it has no tabs.
        view.ViewFilters = content.AddTabs(ImagedTabTemplate.Stacked);
        var strip = view.ViewFilters.Object.Get<RowLayout>()!;
        strip.Stretch = Stretch.Along;
        // Makes the strip as high as its tabs. SetFilterTabs adds none for fewer than two filters,
        // and the grid then moves up.
        strip.FitsChildren = true;

        // Two tiles and the gap between them fill the width. With a gap of 8 a tile would be (360
        // - 8) / 2 = 176 wide.
        content
            .AddGrid((ListWidth - HouseStyle.Tight) / 2, 119, HouseStyle.Tight)
            .Lists(Keys.Items, (LogicControllerArmoryItem.ViewType, ItemTileTemplate.Path));
    }

    /// <summary>
    /// The weapon's section and the skin's panel take the same place, each shown by its own flag.
    /// The head, the rarity and the stars are added after them, so they lie on top of whichever is
    /// shown.
    /// </summary>
    static void AddCard(SceneObject frame, GuiViewArmory view)
    {
        var card = frame.AddChild("Card").Sized(CardWidth, CardHeight).At(Alignment.UpperRight, HouseStyle.Edge, Top);
        var weapon = card.AddSection("Weapon").SeenIf(Info.IsWeapon);
        weapon.Paint(HouseStyle.Panel, HouseStyle.Cut).Outline = new(HouseStyle.Line, 1.5f);

        var skin = card.AddPanel().Sized(CardWidth, 0).At(Alignment.UpperLeft).SeenIf(Info.IsSkin);
        // The 128 keeps the description clear of the head, which covers the top 108 of the panel.
        skin.Get<ColumnLayout>()!.Padding = new(Inset, HouseStyle.Edge, Inset, 128);
        skin.AddText().Wrapping().Shows(Info.Description);

        var head = card.AddShape(CardWidth, 108, Color.White).At(Alignment.UpperLeft).ShadedBy(Info.RareGradient);
        head.Corners = new(HouseStyle.Round, HouseStyle.Round, 0, 0);
        var rarity = card.AddText(TextStyle.Heading).At(Alignment.UpperLeft, Inset, 12).Shows(Info.RareText);
        rarity.Size = 22;
        rarity.Color = HouseStyle.Ink.Fade(0.85f);
        card.AddSection("Stars").SeenIf(Info.IsWeapon).AddStars(Info.Stars, 24).At(Alignment.UpperRight, Inset, 14);

        view.ItemPower = weapon.AddPart("ItemPower");
        var power = view
            .ItemPower.Object.AddRow(56, HouseStyle.Tight, Alignment.MiddleRight)
            .Sized(240, 56)
            .At(Alignment.UpperRight, Inset, 124);
        power.AddIcon("lobby/power", 36, HouseStyle.Accent);
        // Name carries the current power and Value the highest, in the order in which SetPowerInfo
        // passes them.
        power.AddText(TextStyle.Title).Shows(GuiControllerDoubleText.Keys.Name);
        power.AddText(TextStyle.Small).Shows(GuiControllerDoubleText.Keys.Value).Size = 18;

        var rows = weapon.AddColumn(14).Sized(InnerWidth, 0).At(Alignment.UpperLeft, Inset, 194);
        view.ItemsAttributes = rows.Add<GuiViewElemsContainer>(list =>
        {
            list.Container = rows;
            // The view type must be the one that InfoAddOrUpdate asks for, and the path the one
            // given in Register, or no row can be made.
            list.ViewList = [new(GuiControllerArmory.InfoViewType, rows.World.Resources.Require<GuiViewElem>(AttributeRow))];
        });

        // Hangs on the card and not in the weapon's section, because the name is shown for skins
        // too.
        view.ItemInfo = card.AddPart("ItemInfo");
        AddItemInfo(view.ItemInfo.Object, frame);
    }

    /// <param name="frame">The view whose flags and events show and animate these parts.</param>
    static void AddItemInfo(SceneObject info, SceneObject frame)
    {
        var name = info.AddText(TextStyle.Title).At(Alignment.UpperLeft, Inset, 42).Shows(Item.Name);
        // A long name gets smaller instead of running out of the card.
        name.Shrinks = true;
        name.MaxWidth = InnerWidth;

        var weapon = info.AddSection("Weapon");
        // IsWeapon belongs to ViewInfo, but these controls sit below ItemInfo. So the frame holds
        // the binding and the section is only its target. The punches, the progress flag and the
        // plus button below work the same way.
        frame.Bind<GuiViewComponentSceneObjectActive>(Info.IsWeapon, shown => shown.Target = weapon);
        var level = weapon.AddChild("Level").Sized(96, 48).At(Alignment.UpperLeft, Inset + 48, 152);
        // Lets the punch scale the level about its middle. The position therefore names the
        // middle: 48 is half the width of 96, which puts the left edge at the inset, and 152 makes
        // it reach from 128 to 176.
        level.Rectangle.Pivot = new(0.5f);
        level.Paint(HouseStyle.Raised);
        level.AddText(TextStyle.Heading).At(Alignment.MiddleCenter).Shows(Item.Level).Size = 28;
        frame.Bind<GuiViewComponentTweenAnimateEvent>(Keys.Upgraded, punch => punch.Target = level);

        var progress = weapon.AddRow(56, 12).Sized(InnerWidth, 56).At(Alignment.LowerCenter, 0, Inset + 28);
        // Centered for the punch as well, so the offset has half the height of 56 added to keep
        // the lower edge at the inset.
        progress.Rectangle.Pivot = new(0.5f);
        frame.Bind<GuiViewComponentSceneObjectActive>(Info.HasProgress, shown => shown.Target = progress);
        // The row jumps to 1.2 times its size and settles in half a second, while the same event
        // plays the sound below.
        frame.Bind<GuiViewComponentTweenAnimateEvent>(
            Info.ProgressAnimation,
            punch =>
            {
                punch.Target = progress;
                punch.FromScale = new(1.2f);
                punch.Duration = 0.5f;
                punch.Ease = EaseType.BackOut;
            }
        );
        frame.SoundsOn(Info.ProgressAnimation, "denied");

        progress.AddPicture(56, 56).Shows(Item.ShardIcon);
        var track = progress.AddShape(0, 36, HouseStyle.Sunken);
        // The track starts with no width and takes what the row leaves between the shard and the
        // plus button: InnerWidth - 56 - 48 - 2 * 12, which is InnerWidth - 128.
        track.Rectangle.Grows = true;
        track.Corners = HouseStyle.Corners(10);
        track.Outline = new(HouseStyle.Line, 1.5f);
        track.Object.AddCover(ActionColors.Blue, 10).FilledBy(Item.Progress);
        // Has the same fill as the blue bar and lies over it, so the flag changes the color
        // without a second value.
        track.Object.AddCover(ActionColors.Green, 10).FilledBy(Item.Progress).SeenIf(Item.IsGreen);
        track.Object.AddText(TextStyle.Heading).At(Alignment.MiddleCenter).Shows(Item.ProgressText).Size = 24;
        var more = progress.AddPictureButton("lobby/plus", 48);
        frame.Bind<GuiViewComponentClicked>(Info.ProgressButton, click => click.Buttons = [more]);
    }

    /// <summary>
    /// The lock message has the place and size of the row of actions and is added after it, so it
    /// lies over the buttons while IsLocked is set.
    /// </summary>
    static void AddActions(SceneObject frame)
    {
        var actions = frame.AddAnswers().Sized(CardWidth, HouseStyle.Control).At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Edge);
        actions.Get<RowLayout>()!.Spacing = 12;
        // ActionsAddOrUpdate creates its buttons with this view type, so both sides must use the
        // same constant.
        actions.Lists(Keys.Actions, (GuiControllerArmory.ActionViewType, ActionButton));

        var locked = frame
            .AddChild("Locked")
            .Sized(CardWidth, HouseStyle.Control)
            .At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Edge);
        locked.Paint(HouseStyle.Raised).Outline = new(HouseStyle.Line, 1.5f);
        locked.SeenIf(Info.IsLocked).BecomeButton().Raises(Info.LockClick);
        locked.AddIcon("lobby/box", 48, HouseStyle.Accent).At(Alignment.MiddleLeft, Inset);
        var text = locked.AddText(TextStyle.Heading).Shows(Info.LockText).Filling();
        text.Size = 26;
        // Leaves room for the box on one side and the arrow on the other, so a long text does not
        // run over them.
        text.Rectangle.Stretch(88, 0, 52);
        locked.AddSign('▶', 20).Colored(HouseStyle.Quiet).At(Alignment.MiddleRight, Inset);
    }

    /// <summary>
    /// The height of 52 registered for the row is used up by 32 for the texts, a space of 4, the
    /// bar of 14 and 2 below it. A change to one of them needs a change to the others.
    /// </summary>
    static void BuildAttributeRow(SceneObject row)
    {
        var texts = row.AddRow(32, HouseStyle.Tight).Sized(InnerWidth, 32).At(Alignment.UpperLeft);
        // The name takes the spare width, which pushes the upgrade and the value to the right.
        texts.AddText(TextStyle.Small).Growing().Shows(GuiControllerInfoElem.Keys.Name);
        texts.AddText(TextStyle.Heading).Colored(HouseStyle.Good).Shows(GuiControllerInfoElem.Keys.Upgrade).Size = 21;
        var value = texts.AddText(TextStyle.Heading);
        value.Size = 26;
        value.Bind<AttributeValue>(GuiControllerInfoElem.Keys.Value, component => component.Label = value);

        // From back to front: the next level, the selected weapon, and what it gains or loses against the compared one.
        var track = row.AddShape(InnerWidth, 14, HouseStyle.Sunken).At(Alignment.LowerLeft, 0, 2).Object;
        // Seen only where it reaches past the white bar painted over it: with white ending at 0.5
        // and green at 0.6, the faint strip runs from 0.5 to 0.6.
        AddLayer(HouseStyle.Good.Fade(0.4f)).FillsAlong(GuiControllerInfoElem.Keys.GreenBar);
        AddLayer(HouseStyle.Ink).FillsAlong(GuiControllerInfoElem.Keys.WhiteBar);
        // Uses the white bar's key a second time, so one call of SetWhiteBar moves the fill and
        // marks the gain.
        AddRange(HouseStyle.Good, GuiControllerInfoElem.Keys.WhiteBar);
        AddRange(HouseStyle.Bad, GuiControllerInfoElem.Keys.RedBar);

        Image AddLayer(Color color)
        {
            var layer = track.AddShape(0, 0, color);
            layer.Rectangle.Stretch();
            return layer;
        }

        // Hands the layer's rectangle to the component, which places it by the range, whereas the
        // two layers above are filled.
        void AddRange(Color color, string key) =>
            track.Bind<GuiViewComponentBarRange>(key, range => range.Target = AddLayer(color).Rectangle);
    }

    static void BuildActionButton(SceneObject button)
    {
        button.Paint(HouseStyle.Raised);
        button.BecomeButton().Raises(GuiControllerButtonAction.Keys.Button);
        GuiViewComponentContextSelections.Offer(button, GuiControllerButtonAction.Keys.Selection);
        // Each color has a face that its flag shows, and with no flag set the raised paint
        // remains. The faces must be added before the texts, or they would cover them.
        AddFace(ActionColors.Red, GuiControllerButtonAction.Keys.Red);
        AddFace(ActionColors.Green, GuiControllerButtonAction.Keys.Green);
        AddFace(ActionColors.Blue, GuiControllerButtonAction.Keys.Blue);

        var lines = button.AddColumn(0).At(Alignment.MiddleCenter);
        // Without stretching, the label and the price keep their own widths and can be centered
        // one above the other.
        lines.Get<ColumnLayout>()!.Stretch = Stretch.None;
        lines.Get<ColumnLayout>()!.ChildAlignment = Alignment.MiddleCenter;
        var label = lines.AddText(TextStyle.Heading).ShowsInCapitals(GuiControllerButtonAction.Keys.Label);
        label.Size = 26;
        label.Shrinks = true;
        // If two buttons share the row equally, each is (400 - 12) / 2 = 194 wide, which leaves 9
        // on each side of the longest label.
        label.MaxWidth = 176;
        var price = lines.AddRow(30, 6).SeenIf(GuiControllerButtonAction.Keys.HasPrice);
        // Makes the row only as wide as the icon and the price, so that the two are centered
        // together.
        price.Get<RowLayout>()!.FitsChildren = true;
        price.AddPicture(30, 30).Shows(GuiControllerButtonAction.Keys.PriceIcon);
        price.AddText(TextStyle.Heading).Shows(GuiControllerButtonAction.Keys.Price).Size = 24;

        // Mixes 22 percent black into the lower color: a channel of 200 becomes 156.
        void AddFace(Color color, string key) => button.AddCover(color).SeenIf(key).LowerColor = Color.Lerp(color, Color.Black, 0.22f);
    }

    /// <summary>Shrinks the page on a screen that is too narrow for the soldier between the list and the card.</summary>
    sealed class ShrunkPage : Component
    {
        const float MinWidth = 1080;

        // Each frame, since the window can be resized.
        protected override void Frame()
        {
            // Measures the parent and not the page, because the page's own size is changed below
            // and would feed back into the next frame.
            var screen = ((Rectangle)Transform.Parent!).Size;
            // The limit of 1 keeps a wide screen from enlarging the page. A width of 1440 gives 1,
            // and a width of 810 gives 0.75.
            var scale = MathF.Min(1, screen.X / MinWidth);
            Transform.LocalScale = new Vector3(scale);
            // Enlarges the layout by as much as the scale shrinks it, so the page still covers the
            // screen. At 810 by 600 the scale is 0.75, the page becomes 1080 by 800, and the size
            // added to the stretched page is 270 by 200.
            this.Rectangle.SizeDelta = screen / scale - screen;
        }
    }

    /// <summary>Counts to a value, in tenths only if it has any: a magazine holds 5 rounds, not 5.0.</summary>
    sealed class AttributeValue : GuiViewComponentCounting
    {
        public Label Label { get; set; } = null!;

        /// <summary>
        /// The format depends on the final value and not on the running one, so it does not change
        /// while counting. On the way from 4 to 7 a value of 5.3 shows as 5, while a count from 4
        /// to 2.5 starts as 4.0.
        /// </summary>
        protected override void Show(float value) => Label.Text = float.IsInteger(Model.Vector.Value.Y) ? $"{value:0}" : $"{value:0.0}";
    }

    /// <summary>
    /// Shared by the action buttons and the shard bar, so a change here shows in both.
    /// </summary>
    static class ActionColors
    {
        public static readonly Color Red = Color.Hex("#DB4538");
        public static readonly Color Green = Color.Hex("#35A853");
        public static readonly Color Blue = Color.Hex("#2F7DE1");
    }
}
