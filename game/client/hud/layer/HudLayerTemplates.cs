/*
 * Builds the HUD layer's objects in code and registers them under the template paths that the
 * views ask for. Register ties each path to a build method, which lays out the children, fills in
 * the view's references and binds parts to the keys of GuiControllerCapturePoint. The views use
 * these references without a null check, so a new view property must be filled here as well.
 */
using Client.Views;
using Game.Views;

namespace EngineCore.GuiSystem;

public static class HudLayerTemplates
{
    public static readonly ViewDescription WorldProgressBar = new("GUI/Widgets/ViewWorldProgressBar");

    internal static void Register(Library library)
    {
        library.AddTemplate(GUIMap.ViewGameHud3D.PathToTemplate, root => root.Add<GUIViewGameHud3D>());
        library.AddScreen<GuiViewGameHud2D>(GUIMap.ViewGameHud2D, BuildLayer);
        library.AddElement<GuiViewCharacterInfoPanel>(GUIMap.Widgets.WidgetCharacterInfoPanel.PathToTemplate, 0, 0, BuildCharacterPanel);
        library.AddElement(GUIMap.Widgets.WidgetUICapturePoint2DNavigation.PathToTemplate, 0, 0, BuildMarker);
        library.AddElement<WidgetFlyText>(GUIMap.Widgets.WidgetHpChangeFlyText.PathToTemplate, 0, 0, BuildFlyText);
        library.AddTemplate(WorldProgressBar.PathToTemplate, BuildWorldProgressBar);
    }

    static void BuildLayer(SceneObject screen, GuiViewGameHud2D view)
    {
        view.MarkerPivot = screen.AddChild("Markers");
        view.Center = screen.AddChild("Center").Transform;
        view.AttackVisualizer = screen.AddChild("Attacks").Add<GuiViewAttackVisualizer>();
        view.CurrentCapturedPoint = screen.AddPart("CurrentPoint");
        var widget = view.CurrentCapturedPoint.Object.AddPlate(68, HudStyle.Plate, 12).At(Alignment.LowerCenter, 0, 146);
        widget.SeenIf(GuiControllerCapturePoint.Keys.Visibility);
        AddPointSign(widget.AddChild("Sign").Sized(56, 56), 56);
        widget.AddText("key_battle_capturing", TextStyle.Title).OfSize(20);
    }

    static void BuildMarker(SceneObject marker)
    {
        marker.Bind<GuiViewComponentPosition3>(GuiControllerCapturePoint.Keys.Position, position => position.Target = marker.Rectangle);
        // Only the child is hidden. The marker itself carries the position binding and is left
        // alone.
        var sign = marker.AddChild("Sign").SeenIf(GuiControllerCapturePoint.Keys.Visibility);
        sign.Add<Group>().Alpha = 0.85f;
        AddPointSign(sign, 42);
    }

    /// <summary>
    /// The markers and the widget of the current point share this, so the same keys drive both: the
    /// owner's colour on one part, the capturing team's colour on the part that progress fills.
    /// </summary>
    static void AddPointSign(SceneObject under, float size)
    {
        var (owner, progress, name) = BattleScreenTemplates.AddPointSign(under, size);
        owner.ColoredBy(GuiControllerCapturePoint.Keys.ColorTeamOwner);
        progress.ColoredBy(GuiControllerCapturePoint.Keys.ColorTeamCaptured).FilledBy(GuiControllerCapturePoint.Keys.Progress);
        name.Shows(GuiControllerCapturePoint.Keys.Name);
    }

    static void BuildCharacterPanel(SceneObject panel)
    {
        var view = panel.Get<GuiViewCharacterInfoPanel>()!;
        var arrow = panel.AddIcon("hud/arrow", 22, HudStyle.Plate).At(Alignment.MiddleCenter, 0, 6);
        arrow.Transform.LocalEuler = new Vector3(0, 0, 180);
        // The smaller icon lies on the larger, whose edge shows as a rim, and turns with it as its
        // child. Only this one takes the team's colour.
        view.Arrow = arrow.Object.AddIcon("hud/arrow", 16);
        view.ArrowGroup = arrow.Object.Add<Group>();
        // The plate has no size of its own: it is a pivot that NickPlateStacker lifts while the
        // panel follows the character. The arrow stays outside it and isn't lifted.
        var plate = panel.AddChild("Plate").Sized(0, 0);
        view.Plate = plate.Transform;
        view.HpBar = plate.AddProgressBar(84, 8, Color.White, out var fill).At(Alignment.LowerCenter, 0, 20);
        view.HpBarFill = fill;
        view.HpBarGroup = view.HpBar.Object.Add<Group>();
        view.NickLabel = plate.AddNickname(240, TextStyle.Heading).OfSize(19).Outlined().At(Alignment.LowerCenter, 0, 29);
        view.NickGroup = view.NickLabel.Object.Add<Group>();
    }

    static void BuildFlyText(SceneObject widget)
    {
        widget.Get<WidgetFlyText>()!.Label = widget.AddText(TextStyle.Heading).OfSize(28).Outlined();
        widget.Add<PoolableFlyText>();
    }

    static void BuildWorldProgressBar(SceneObject root)
    {
        // The backing is 0.03 larger than the fill on every side, from (1.06 - 1) / 2 and (0.16 -
        // 0.1) / 2, and lies slightly behind it so that the two don't share a plane.
        AddStrip(root, HouseStyle.Window, new Vector3(0, 0, -0.01f), 1.06f, 0.16f);
        // The bar looks at the camera, so its positive X is the viewer's left.
        var fill = root.AddChild("Fill");
        fill.Transform.LocalPosition = new Vector3(0.5f, 0, 0);
        // The strip's centre is half its width from the pivot, so scaling the fill on X shrinks it
        // towards the pivot: at 0.25 it covers X from 0.25 to 0.5 of the root.
        AddStrip(fill, HouseStyle.Good, new Vector3(-0.5f, 0, 0), 1, 0.1f);
        root.Add<GUIViewProgressBar>(view =>
        {
            view.Fill = fill.Transform;
            view.Billboard = root.Add<Billboard>();
        });
    }

    /// <summary>
    /// The sprite is one pixel at one pixel per metre, so the scale gives the strip's width and
    /// height directly.
    /// </summary>
    static void AddStrip(SceneObject under, Color color, Vector3 position, float width, float height)
    {
        var white = under.World.Resources.Require<Sprite>("pictures/hud/disc").Texture;
        var strip = under
            .AddChild("Strip")
            .Add<SpriteRenderer>(renderer =>
            {
                // Use the centre of the disc's picture, which is plain white.
                renderer.Sprite = new Sprite("Strip", white, new Vector2(white.Width, white.Height) / 2, Vector2.One)
                {
                    PixelsPerMeter = 1,
                };
                renderer.Color = color;
            });
        strip.Transform.LocalPosition = position;
        strip.Transform.LocalScale = new Vector3(width, height, 1);
    }
}
