/*
 * Fills the loading screen with a picture, the name and a progress bar. Build lays out the parts
 * once and hands the picture and the bar to the view. From CustomInit on, the ShowProgress routine
 * resizes the picture and moves the bar each frame, reading LoadingProgress from the view model,
 * so nothing has to notify the view.
 */
namespace Client;

/// <summary>The title picture and the game's name over a bar, which sweeps from side to side as long as no progress is known.</summary>
public class GUIViewLoadingScreen : GuiViewShooterBase<GUIModelLoadingScreen>
{
    const float PictureAspect = 16f / 9;
    const float SweepSeconds = 1.2f;
    const float SweepLength = 0.35f;

    Image _picture = null!;
    Image _bar = null!;

    public static void Register(Library library) => library.AddScreen<GUIViewLoadingScreen>(GUIMap.ViewLoadingScreen, Build);

    protected override void CustomInit()
    {
        base.CustomInit();
        ProcessAggregator.RegisterIEnumerateProcessor(ShowProgress());
    }

    static void Build(SceneObject screen, GUIViewLoadingScreen view)
    {
        screen.AddShape(0, 0, HouseStyle.Window).Rectangle.Stretch();
        view._picture = screen.AddPicture(0, 0).At(Alignment.MiddleCenter);
        view._picture.Sprite = screen.World.Resources.Load<Sprite>("pictures/loading");
        screen.AddBackdrop();

        var name = screen.AddText(TextStyle.Display).At(Alignment.LowerCenter, 0, 84);
        name.Text = "CROSSFRAY";

        var track = screen.AddShape(420, 4, HouseStyle.Line).At(Alignment.LowerCenter, 0, 76);
        view._bar = track.Object.AddShape(0, 0, HouseStyle.Accent);
        view._bar.Rectangle.Stretch();
        screen.AddText("key_loading", TextStyle.Small).At(Alignment.LowerCenter, 0, 36);
    }

    IEnumerator ShowProgress()
    {
        for (var time = 0f; ; time += ProcessAggregator.DeltaTime)
        {
            // The picture covers a window of any shape without being distorted.
            var window = Object.Rectangle.Area.Size;
            // Takes the larger of the two heights that fill the window. 1920 x 1200 gives
            // max(1080, 1200) = 1200, so the picture is about 2133 wide and overhangs at the
            // sides.
            _picture.Rectangle.SizeDelta = new Vector2(PictureAspect, 1) * Math.Max(window.X / PictureAspect, window.Y);

            var progress = ViewModel.LoadingProgress.Value / 100f;
            // Zero counts as unknown progress. The end then runs from 0 to 1.35 in 1.2 seconds,
            // past the track, so that the bar slides out completely before it starts again. After
            // 0.6 seconds it is 0.675, and the bar covers 0.325 to 0.675.
            var end = progress > 0 ? progress : time / SweepSeconds % 1 * (1 + SweepLength);
            _bar.Rectangle.AnchorMin = new(progress > 0 ? 0 : Math.Max(0, end - SweepLength), 0);
            _bar.Rectangle.AnchorMax = new(Math.Min(1, end), 1);
            yield return null;
        }
    }
}
