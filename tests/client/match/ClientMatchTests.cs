using EngineCore.GuiSystem;
using Game.Core;

namespace Tests.ClientMatch;

public class ClientMatchTests
{
    [Theory]
    [InlineData(Constants.Matches.TEAM_FIGHT)]
    [InlineData(Constants.Matches.CAPTURE_POINT)]
    [InlineData(Constants.Matches.ZOMBIE_ESCAPE)]
    public void AHostedMatchIsEnteredAndLeft(string mode)
    {
        using var stage = ClientStage.Open();
        stage.Host(mode);
        stage.Play();
        stage.Run(1);
        stage.Scene!.ToLobby();
        stage.RunUntil(() => stage.IsOpen(GUIMap.DevelopMatchConfig));
    }

    [Fact]
    public void AMatchIsJoined()
    {
        using var stage = ClientStage.Join();
        stage.Play();
    }
}
