using Game.Match;

namespace Tests.ClientMatch;

public class Prediction
{
    [Theory]
    [InlineData(2)]
    [InlineData(20)]
    [InlineData(40)]
    public void Cut(double seconds)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        var other = battle.Join(2, TeamNumber.Second);
        battle.Server.Network.Delay = 0.05;
        player.Move(new(0, 1));
        battle.Run(2);
        var text = "";
        player.Get<ClientLogicNetwork>().OnCrashNetwork.AddSubscription((_, _) => text += $"{battle.Server.Clock.Now:f2} lost\n");
        player.Get<ClientAggregatorManagersNetworkModels>().OnDeserialize.AddSubscription((_, args) => { if (text.Length < 3000) text += ""; _last = battle.Server.Clock.Now; });
        battle.Server.Network.Passes = _ => false;
        text += $"{battle.Server.Clock.Now:f2} cut\n";
        var connected = true;
        for (var end = battle.Server.Clock.Now + seconds; battle.Server.Clock.Now < end;) Step();
        battle.Server.Network.Passes = null;
        text += $"{battle.Server.Clock.Now:f2} back\n";
        for (var end = battle.Server.Clock.Now + 20; battle.Server.Clock.Now < end;) Step();
        void Step()
        {
            var before = _last;
            battle.Step();
            if (_last - before > 1) text += $"{battle.Server.Clock.Now:f2} state after {_last - before:f2}\n";
            if (connected != player.Get<ClientLogicNetwork>().IsConnected) text += $"{battle.Server.Clock.Now:f2} connected {connected = !connected}\n";
        }
        Assert.Fail($"corrections {player.Get<ManagerPrediction>().OutOfSyncCount} {text} {player.Position} {battle.Find(player).MovableComponent.Position} {other.IsPlaying} {string.Join(";", battle.Server.Errors)}");
    }
    double _last;
}
