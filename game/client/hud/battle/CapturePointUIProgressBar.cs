using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>One capture point under the timer: who owns it, and how far a team has come with taking it.</summary>
public class CapturePointUIProgressBar : GuiViewShooterBase<GUIModelCapturePoint>
{
    [Inject]
    readonly ClientViewConfig _clientViewConfig = null!;

    public Image FillTeamOwner { get; set; } = null!;
    public Image FillTeamCaptured { get; set; } = null!;
    public Label Label { get; set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.Progress, progress => FillTeamCaptured.Fill = progress);
        SubscribeAggregator.Follow(ViewModel.TeamOwner, team => FillTeamOwner.Color = GetColor(team));
        SubscribeAggregator.Follow(ViewModel.TeamCaptured, team => FillTeamCaptured.Color = GetColor(team));
        Label.Text = ViewModel.Name;
    }

    Color GetColor(TeamNumber team) => _clientViewConfig.GetHudColor(Game.Utilities.Utils.Match.GetUnionType(team, ViewModel.MyTeam.Value));
}
