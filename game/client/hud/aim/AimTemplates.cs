/*
 * Builds two aiming overlays: the sniper scope, whose parts follow the zoom progress, and the
 * splitter's charge, whose parts are bound to the keys of GuiControllerSplitterAim.
 * GuiViewSniperAim collects the zoom components from its own object, so BuildScope adds them to
 * the screen and not to the shade or the lens.
 */
namespace EngineCore.GuiSystem;

static class AimTemplates
{
    static readonly Color _charge = Color.Hex("#6FF3FF");

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewSniperAim>(GUIMap.ViewSniperAim, (screen, _) => BuildScope(screen));
        library.AddScreen(GUIMap.ViewSplitterAim, BuildCharge);
    }

    static void BuildScope(SceneObject screen)
    {
        var shade = screen.AddFill(Color.Hex("#03060A"));
        // GuiComponentRoundSniperZoom writes the opening's size and radius into this material.
        shade.Material = new Material(Material.Hole);
        var lens = screen.AddIcon("overlays/scope", 0, Color.White);
        screen.Add<GuiComponentRoundSniperZoom>(round =>
        {
            round.AimSprite = shade;
            round.Lens = lens.Rectangle;
        });
        screen.Add<GuiComponentSpritesFadeSniperZoom>(fade =>
        {
            fade.Group = lens.Object.Add<Group>();
            // The alpha rises evenly from 0 at progress 0.6 to 1 at full zoom, so progress 0.8
            // gives 0.5.
            fade.Curve = Curve.Straight((0.6f, 0), (1, 1));
        });
    }

    static void BuildCharge(SceneObject screen)
    {
        var overlay = screen.AddChild("Charge").SeenIf(GuiControllerSplitterAim.Keys.Visible);
        overlay.AddIcon("overlays/charge", 420, _charge);
        overlay
            .AddText(TextStyle.Heading)
            .OfSize(26)
            .Colored(_charge)
            .Outlined()
            .At(Alignment.MiddleCenter, 96, 30)
            .Shows(GuiControllerSplitterAim.Keys.PowerValue, "{0}%");
        // Puts the pips at -122, -96 and -70, so the middle one mirrors the percentage at 96.
        var x = -96 - 26;
        foreach (var key in GuiControllerSplitterAim.Keys.Pips)
        {
            var socket = overlay.AddIcon("overlays/chargePip", 24, HudStyle.Plate).At(Alignment.MiddleCenter, x, 30);
            socket.Object.AddIcon("overlays/chargePip", 18, _charge).SeenIf(key);
            x += 26;
        }
        screen.SoundsOn(GuiControllerSplitterAim.Keys.SoundActive, "toggle");
    }
}
