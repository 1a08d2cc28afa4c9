/*
 * Kills the player's own character and clicks the respawn button at a fixed pace, to show that
 * steady clicking brings him back soon after respawning is allowed.
 */
using Tests.ClientMatch;

namespace Tests.Hud;

public class DeathScreenTests
{
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    public void WhoGoesOnClickingWhileHeIsDeadRespawnsAsSoonAsHeMay(double secondsBetweenClicks)
    {
        using var stage = ClientStage.Join().StandInYard();
        stage.Server.Kill(stage.ServerCharacter, stage.ServerCharacter);
        // Waits for the phase in which respawning is still refused, so the clicking starts before
        // the button is active and goes on across the change.
        stage.RunUntil(() => stage.World.Find<GuiViewDieBattleScreen>() is { WidgetCanNotRespawn.Active: true });
        var button = stage.World.Find<GuiViewDieBattleScreen>()!.RespawnButton;
        stage.Feed.MoveMouse(button.Rectangle.ToWorld(new(button.Rectangle.Area.Center, 0)).AsVector2());
        while (!button.Object.Active)
            Click();

        // Only much later would a brain take over and respawn him.
        for (var click = 0; click < 3; click++)
            Click();
        Assert.True(stage.ServerCharacter.Model.IsAlive);

        void Click()
        {
            stage.Press(Key.MouseLeft);
            stage.Run(secondsBetweenClicks);
        }
    }
}
