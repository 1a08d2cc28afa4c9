/*
 * Fills six panels, each showing another ability of the canvas. The Add methods are independent of
 * each other and work only in the panel they get, except AddPreview, which also sets up a small
 * lit scene with its own camera. Those with something that moves register a step that tweens a
 * value, some with a check of the final state. The last panel checks the number of drawing batches
 * for the whole canvas, so additions to the other panels count there too.
 */
namespace Game.DevTools;

/// <summary>What a canvas paints besides text: corners, outlines, shadows, bars, clocks, a camera's picture and special materials.</summary>
[SceneGroup(SceneGroup.Screens)]
sealed class ShapesScene : DeveloperScene
{
    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        AddCorners(Widgets.AddPanel(room, "Corners, outlines, shadows", 0, 0, 520, 176));
        AddPreview(Widgets.AddPanel(room, "A camera's picture", 536, 0, 312, 336));
        AddBars(Widgets.AddPanel(room, "Bars and clocks", 0, 192, 520, 144));
        AddList(Widgets.AddPanel(room, "Masked list", 0, 352, 256, 320));
        AddMaterials(Widgets.AddPanel(room, "Materials", 272, 352, 248, 320));
        AddTiles(Widgets.AddPanel(room, "Many of a kind", 536, 352, 312, 320));
    }

    static void AddCorners(SceneObject panel)
    {
        Corners[] corners = [default, new(14), new(Corner.Cut(20)), new(0, 28, 0, 28), new(Corner.Cut(26), 6, Corner.Cut(26), 6), new(42)];
        // Six shapes 72 wide, one every 83, leave gaps of 11; the last ends at 503 in a panel of
        // 520.
        for (var i = 0; i < corners.Length; i++)
        {
            var shape = Widgets.AddShape(panel, "Shape", 16 + i * 83, 52, 72, 84, Color.Hex("#4F9BFF"), corners[i]);
            shape.LowerColor = Color.Hex("#1F56B8");
            // Shapes with an even index get an outline of 3, the others one of 0, to show both
            // side by side.
            shape.Outline = new Outline(Color.White.Fade(0.85f), i % 2 == 0 ? 3 : 0);
            shape.Shadow = new Shadow(Color.Black.Fade(0.6f), new Vector2(0, -6), 14);
        }
    }

    void AddBars(SceneObject panel)
    {
        var fills = new List<Image>();
        // Each track is added before its bar, with the same place and corners, so it lies beneath
        // and shows where the bar is empty.
        Widgets.AddShape(panel, "Track", 16, 44, 300, 30, Color.Black.Fade(0.5f), new Corners(2, 2, Corner.Cut(12), 2));
        var health = Widgets.AddShape(panel, "Health", 16, 44, 300, 30, Color.Hex("#7BE07B"), new Corners(2, 2, Corner.Cut(12), 2));
        health.LowerColor = Color.Hex("#2F9E4A");
        Widgets.AddShape(panel, "Track", 16, 88, 300, 14, Color.Black.Fade(0.5f), new Corners(7));
        var power = Widgets.AddShape(panel, "Power", 16, 88, 300, 14, Widgets.Accent, new Corners(7));
        power.FillFrom = FillFrom.Right;
        fills.AddRange([health, power]);
        // The first clock is a blue circle, as 36 is half of its 72; the second is a dark square
        // with rounded corners, like the cover of a button that is cooling down.
        for (var i = 0; i < 2; i++)
        {
            Widgets.AddShape(panel, "Track", 346 + i * 84, 42, 72, 72, Widgets.Raised, new Corners(i == 0 ? 36 : 10));
            var clock = Widgets.AddShape(
                panel,
                "Clock",
                346 + i * 84,
                42,
                72,
                72,
                i == 0 ? Widgets.Blue : Color.Black.Fade(0.6f),
                new Corners(i == 0 ? 36 : 10)
            );
            clock.FillFrom = FillFrom.Clockwise;
            fills.Add(clock);
        }
        // Called only after all four images are in the list, since Fill sets just those it finds
        // there.
        Fill(0.7f);
        Step("Run the bars", () => World.Tween(this, 0, 1, 2, Fill), 2.1f);
        // Compares with exactly 1, so it relies on the tween finishing on its end value.
        Check("They are full", () => fills.TrueForAll(fill => fill.Fill == 1));

        void Fill(float part)
        {
            foreach (var fill in fills)
                fill.Fill = part;
        }
    }

    void AddPreview(SceneObject panel)
    {
        // Twice the 280 units at which the picture is shown, in both directions.
        var picture = new RenderTexture(560, 560);
        var place = Object.AddChild("Preview");
        // The model stands 500 units aside, apart from what is built around the origin. Body and
        // camera are its children and come along.
        place.Transform.Position = new Vector3(500, 0, 0);
        AddDaylight();
        var body = place.AddChild("Body");
        Shapes.Add(body, Shapes.Box, "#F2A31C", new Vector3(0, 0.4f, 0), new Vector3(1.1f, 0.5f, 1.1f));
        Shapes.Add(body, Shapes.Ball, "#3D8BFD", new Vector3(0, 1.05f, 0), new Vector3(0.9f));
        var camera = place
            .AddChild("Camera")
            .Add<Camera>(camera =>
            {
                camera.Target = picture;
                camera.NeedsTarget = true;
                // A clear background lets the coloured shape behind the picture show through
                // around the figure.
                camera.Background = Color.Clear;
                camera.FieldOfView = 34;
            });
        camera.Transform.LocalPosition = new Vector3(0, 1.9f, -3.4f);
        // LookAt takes a point in the world, so the place's own position is added, unlike in the
        // local position above.
        camera.Transform.LookAt(place.Transform.Position + new Vector3(0, 0.7f, 0));

        var shown = Widgets.AddShape(panel, "Picture", 16, 40, 280, 280, Color.White, new Corners(8, 8, Corner.Cut(40), 8));
        var back = Widgets.AddShape(panel, "Back", 16, 40, 280, 280, Color.Hex("#3B5570"), shown.Corners);
        back.LowerColor = Color.Hex("#16202C");
        // Made after the picture because it borrows its corners, the back must now go beneath it.
        // Taking the picture's index moves the picture one up.
        back.Transform.SiblingIndex = shown.Transform.SiblingIndex;
        shown.Sprite = new Sprite("Preview", picture);
        Step(
            "Turn the figure",
            () => World.Tween(this, 0, 360, 2, angle => body.Transform.LocalRotation = Rotations.FromEuler(0, angle)),
            2.1f
        );
    }

    void AddList(SceneObject panel)
    {
        var window = Widgets.AddShape(panel, "Window", 14, 40, 228, 264, Color.Black.Fade(0.25f));
        window.Object.Add<Mask>();
        var view = window.Object.Add<ScrollView>();
        var content = window.Object.AddChild("Content");
        // Starts with no height and grows with its rows: 30 of 40, 29 gaps of 6 and 6 at each end
        // make 1386, far more than the window's 264.
        content.Rectangle.Pin(Alignment.UpperCenter, 0, 0, 228, 0);
        content.Add<ColumnLayout>(column =>
        {
            column.FitsChildren = true;
            column.Spacing = 6;
            column.Padding = new Padding(6);
        });
        view.Content = content.Rectangle;
        for (var i = 1; i <= 30; i++)
        {
            var row = Widgets.AddShape(content, "Row", 0, 0, 216, 40, Widgets.Raised, new Corners(3, 3, Corner.Cut(10), 3));
            Widgets.AddShape(row.Object, "Icon", 8, 8, 24, 24, i % 2 == 0 ? Widgets.Blue : Widgets.Accent, new Corners(12));
            Widgets.AddText(row.Object, $"Player {i}", 42, 0, 160, 40, 18);
        }
        // Position is a share of the way and not a distance: 0 is the start of the list and 1 its
        // end, whatever the number of rows.
        Step("Scroll to the end", () => World.Tween(this, 0, 1, 1.2f, part => view.Position = new Vector2(0, part)), 1.3f);
        Check("The last row is seen", () => view.Position.Y > 0.999f);
    }

    void AddMaterials(SceneObject panel)
    {
        var gradient = new Material(Material.Gradient);
        gradient.Set("_ColorFrom", Color.Hex("#FF5F6D"));
        gradient.Set("_ColorTo", Color.Hex("#FFC371"));
        Widgets.AddShape(panel, "Gradient", 14, 40, 220, 70, Color.White, new Corners(6, 6, Corner.Cut(18), 6)).Material = gradient;

        var view = Widgets.AddShape(panel, "View", 14, 124, 220, 180, Color.Hex("#8FC1EE"));
        view.LowerColor = Color.Hex("#7A8F5B");
        Widgets.AddText(view.Object, "+", 0, 0, 220, 180, 40, Alignment.MiddleCenter);
        var scope = Widgets.AddShape(view.Object, "Scope", 0, 0, 220, 180, Color.Black);
        scope.Material = new Material(Material.Hole);
        scope.Material.Set("_SizeX", 1);
        // The height as a share of the width, about 0.82, keeps the hole round in a view that
        // isn't square. It must follow any change of the 220 by 180 size.
        scope.Material.Set("_SizeY", 180 / 220f);
        scope.Material.Set("_AimRadius", 0.36f);
        // Starts wide open at 1 and closes to 0.36, the radius set above, so the scene looks the
        // same before and after the step.
        Step("Raise the scope", () => World.Tween(this, 1, 0.36f, 0.8f, radius => scope.Material.Set("_AimRadius", radius)), 1);
    }

    void AddTiles(SceneObject panel)
    {
        // Twenty columns and twelve rows: the remainder gives the column and the whole division
        // the row. Tile 239 is in column 19 and row 11, at 282 and 286, still inside the panel.
        for (var i = 0; i < 240; i++)
            Widgets.AddShape(
                panel,
                "Tile",
                16 + i % 20 * 14,
                44 + i / 20 * 22,
                12,
                19,
                Color.Lerp(Widgets.Blue, Widgets.Accent, i / 239f),
                new Corners(0, 0, Corner.Cut(5), 0)
            );
        // With 240 tiles, the limit of 10 holds only if shapes of one kind are drawn together,
        // even when their colours differ.
        Check("Few calls draw it all", () => World.CanvasPicture.Batches.Length < 10);
    }
}
