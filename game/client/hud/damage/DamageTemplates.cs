/*
 * Registers and builds the three damage displays: the arrow towards an attacker, the ring of hit
 * sectors and the red low-health vignette. The two screens bind their view component to a
 * controller's key and set its curves and limits here, while the arrow only gets its icons and
 * fade group.
 */
namespace EngineCore.GuiSystem;

static class DamageTemplates
{
    /// <summary>
    /// Has to divide 360, since the step is an integer: 360 / 12 = 30 gives the angles 0 to 330.
    /// </summary>
    const int Sectors = 12;

    public static void Register(Library library)
    {
        library.AddElement<GuiViewAttackWidget>(GUIMap.Widgets.WidgetAttack.PathToTemplate, 0, 0, BuildAttackArrow);
        library.AddScreen(GUIMap.ViewSelfHitVisualizer, BuildSectors);
        library.AddScreen(GUIMap.ViewLowHpScreen, BuildLowHealth);
    }

    static void BuildAttackArrow(SceneObject widget)
    {
        widget.AddIcon("hud/arrow", 38, HudStyle.Plate).Object.AddIcon("hud/arrow", 30, HudStyle.Danger);
        widget.Get<GuiViewAttackWidget>()!.Group = widget.Add<Group>();
    }

    static void BuildSectors(SceneObject screen) =>
        screen.Bind<GuiViewComponentSelfHitVisualizer>(
            GuiControllerSelfHitVisualizer.HitInfoKey,
            view =>
            {
                view.AlphaBehaviour = Curve.Straight((0.3f, 0.9f), (1, 0));
                // A faint ring all around would only blur where the hit came from.
                view.MinInfluenceWeight = 0;
                for (var angle = 0; angle < 360; angle += 360 / Sectors)
                {
                    var sector = screen.AddIcon("hud/hitSector", 420, HudStyle.Danger);
                    // Bearings grow to the right but a positive Z rotation turns left, hence the
                    // minus sign.
                    sector.Transform.LocalEuler = new Vector3(0, 0, -angle);
                    var group = sector.Object.Add<Group>(group => group.Alpha = 0);
                    // Neighbours overlap: a hit at 15 degrees is 15 from the sectors at 0 and 30,
                    // and each gets the weight (15 - 20) / (10 - 20) = 0.5.
                    view.HitSettings.Add(new(group, Bearing.ToDirection(angle), AngleMaxSize: 10, AngleMinSize: 20));
                }
            }
        );

    static void BuildLowHealth(SceneObject screen)
    {
        var vignette = screen.AddFill(Color.Hex("#D00E08"));
        vignette.Sprite = screen.World.Resources.Load<Sprite>("pictures/hud/lowHealth");
        screen.Bind<GuiViewComponentCanvasPowerFlickering>(
            GuiControllerLowHpScreen.PowerKey,
            flicker =>
            {
                flicker.CanvasGroup = vignette.Object.Add<Group>();
                // Falls from 0.55 at a power of 0.1 to 0 at 0.5, so 0.3 gives 0.275.
                flicker.AlphaBehaviour = Curve.Straight((0.1f, 0.55f), (0.5f, 0));
                flicker.LerpSpeed = 6;
            }
        );
    }
}
