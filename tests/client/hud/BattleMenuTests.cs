/*
 * Puts a touch control exactly over the menu button through a customized layout, then checks that
 * Escape and a tap on that spot still open the battle menu. The layout is stored before Play, so
 * that the battle controls are built with it.
 */
using Tests.ClientMatch;

namespace Tests.Hud;

public class BattleMenuTests
{
    [Fact]
    public void TheMenuOpensEvenIfThePlayerHasDraggedATouchControlOverItsButton()
    {
        using var stage = ClientStage.Join();
        var button = stage.World.Find<GuiViewGameScreenCommon>()!.ButtonMenu.Rectangle;
        var place = button.ToWorld(new Vector3(button.Area.Center, 0)).AsVector2();
        var window = stage.World.Host.Screen.Size;
        // Layout positions count from the lower right corner in canvas units. With a window 1920
        // wide and a scale of 2, the pixel (1800, 1000) becomes (-60, 500).
        var fromLowerRight = (place - new Vector2(window.X, 0)) / Canvas.ScaleIn(window);
        stage.Settings.Layout.Value = new()
        {
            Elements =
            [
                new()
                {
                    ID = "widgetJump",
                    PositionX = fromLowerRight.X,
                    PositionY = fromLowerRight.Y,
                    Alpha = 1,
                    ViewScale = 1,
                    InteractiveAreaScale = 1,
                },
            ],
        };
        stage.Play();
        stage.RunUntil(() => stage.IsOpen(GUIMap.ViewPlayerInputScreen));

        stage.Press(Key.Escape);
        Assert.True(stage.IsOpen(GUIMap.ViewDialogBattleMenu));
        stage.Run(0.5);
        stage.Press(Key.Escape);
        Assert.False(stage.IsOpen(GUIMap.ViewDialogBattleMenu));

        stage.Run(0.5);
        stage.Feed.Touch(0, TouchPhase.Began, place);
        // The finger needs a frame down and a frame up to make a tap.
        stage.Step();
        stage.Feed.Touch(0, TouchPhase.Ended, place);
        stage.Step();
        Assert.True(stage.IsOpen(GUIMap.ViewDialogBattleMenu));
    }
}
