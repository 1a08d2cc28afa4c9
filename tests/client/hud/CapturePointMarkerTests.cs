/*
 * Plays a capture point match on a client stage and checks which of two widgets the HUD shows for
 * a point: its marker in `CapturePoints`, keyed by point ID, or the single widget for the point
 * the player stands on. The stage runs until the HUD reaches each state, and `IsShown` reads
 * visibility from the widget's own component.
 */
using Game.Views;
using Tests.ClientMatch;
using Tests.Gui;

namespace Tests.Hud;

public class CapturePointMarkerTests
{
    [Fact]
    public void ThePointUnderfootHasAWidgetInPlaceOfItsMarkerUntilItIsCaptured()
    {
        using var stage = ClientStage.Join(Constants.Matches.CAPTURE_POINT);
        stage.Play();
        var hud = stage.Get<GuiControllerGameHud2D>();
        var points = stage.Get<ManagerViewCapturePoints>().ViewControllers;
        stage.RunUntil(() => hud.CapturePoints.Count > 0 && hud.CapturePoints.Values.All(IsShown));
        Assert.Equal(points.Count, hud.CapturePoints.Count);
        Assert.False(IsShown(hud.ControllerCapturePointCurrentCaptured));

        var point = points.First();
        stage.ServerCharacter.Move(point.Transform.Position + new Vector3(0, 0.3f, -2));
        stage.RunUntil(() => IsShown(hud.ControllerCapturePointCurrentCaptured));
        // `Single` also proves that the other markers stay visible: exactly one may be hidden, and
        // its key must be this point.
        Assert.Equal(point.ID, hud.CapturePoints.Single(marker => !IsShown(marker.Value)).Key);
        ScreenCheck.AssertComplete(stage.Gui);

        stage.RunUntil(() => point.Model.TeamOwner.Value == TeamNumber.First);
        stage.Run(0.2);
        Assert.False(IsShown(hud.ControllerCapturePointCurrentCaptured));
        Assert.False(IsShown(hud.CapturePoints[point.ID]));
    }

    static bool IsShown(GuiControllerCapturePoint widget) =>
        widget.ComponentContainer.GetComponent<GuiControllerComponentBool>(GuiControllerCapturePoint.Keys.Visibility)!.Value;
}
