using App.Network;
using Core.ErrorHandling;
using NotEngineApplication.Network.UDP;
using Tests.Simulation;

namespace Tests.Servers;

/// <summary>Joins a game server's battle over a real socket and walks in circles, which keeps a bot from taking over.</summary>
public sealed class WalkingPlayer
{
    readonly UDPNetworkClient _network;
    readonly Fighter _fighter;
    readonly Clock _clock;

    /// <param name="definitions">Must include those of the match's map.</param>
    public WalkingPlayer(int accountId, GameInfo match, IDefinitionHolder definitions, Clock clock, IErrorHandler errorHandler)
    {
        _clock = clock;
        _network = new(new(), errorHandler, new NetworkLogger(), clock);
        _network.CreateClient(match.ip, match.port);
        _fighter = new(_network, accountId, definitions, match.matchType);
    }

    /// <summary>The characters of the match that it knows of.</summary>
    public int CharacterCount => _fighter.Characters.Models.Count;

    public void SendToConsole(CmdConsoleBattleBase command) => BattleConsoleSender.Send(_network, command);

    public void Step()
    {
        var hasJoined = _fighter.State.Tick > 0;
        if (hasJoined && !_network.Connected.Value)
            return;
        if (hasJoined && _fighter.Character is null)
            _fighter.Send(NetMsgType.ClientRequestStartBattle, new EmptyMessage());
        _fighter.Move = new(MathF.Sin((float)_clock.Now), MathF.Cos((float)_clock.Now));
        _fighter.Step();
    }
}
