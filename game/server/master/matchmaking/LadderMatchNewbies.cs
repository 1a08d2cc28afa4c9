using static MasterServer.ModelTeamInfo;

namespace MasterServer;

/// <summary>
/// Puts all players into the first team and a weak bot into the second for each. A place is taken by a player, or by a pair of bots
/// when no player comes.
/// </summary>
public sealed class LadderMatchNewbies(DefinitionLadder definition, IPlayersFilter filter, ModelPeerGame server, World world)
    : LadderMatch(definition, filter, server)
{
    const int NotFoundYet = -1;

    double _addBotTimeout;

    protected override ModelTeamInfo Members { get; } = new();

    protected override IEnumerator Fill()
    {
        LoggerLadderNewbies.LogDebug($"StateAddPlayersAndBots {Server.Region}");
        RestartBotTimeout();
        yield return AddBotMember(FirstTeam, Rating.Max);
        yield return AddWeakBot(SecondTeam);

        var firstPlayers = AddPlayers();
        yield return AddOpponents(firstPlayers);
        if (firstPlayers <= 1)
        {
            RestartBotTimeout();
            yield return AddBotMember(FirstTeam, world.Host.Random.Int(5000, 9000));
            yield return AddWeakBot(SecondTeam);
            PlacesTaken++;
        }

        LoggerLadderNewbies.LogDebug($"StateAddPlayersAndBots execute enter{Server.Region}");
        while (PlacesLeft > 0)
        {
            var players = AddPlayers();
            // Once the last place is taken, only one more opponent is added, however many players came together.
            if (players > 0)
                yield return AddOpponents(PlacesLeft > 0 ? players : 1);
            else if (_addBotTimeout < world.GameTime)
                yield return AddWeakPair();
            else
                yield return null;
        }
    }

    protected override void AddPlayerMember(ModelMember member)
    {
        member.TeamNumber = FirstTeam;
        Members.AddMember(member);
    }

    IEnumerator AddOpponents(int count)
    {
        for (var i = 0; i < count; i++)
        {
            yield return AddWeakBot(SecondTeam);
            RestartBotTimeout();
        }
    }

    IEnumerator AddWeakPair()
    {
        LoggerLadderNewbies.LogDebug($"{Server.Region}StateAddPlayersAndBots->_addBotTimeOut");
        RestartBotTimeout();
        yield return AddWeakBot(SecondTeam);
        yield return null;
        yield return AddWeakBot(FirstTeam);
        PlacesTaken++;
    }

    IEnumerator AddWeakBot(int team) => AddBotMember(team, world.Host.Random.Int(500, 600));

    /// <summary>Ends without a bot if none can be found.</summary>
    IEnumerator AddBotMember(int team, int rating)
    {
        LoggerLadderNewbies.LogDebug($"AddBotMember:{Server.Region}");
        while (!IsServerConnected)
            yield return null;
        var member = new ModelMember(NotFoundYet, rating, isBot: true, team);
        var isDone = false;
        FindBot(
            member,
            found =>
            {
                isDone = true;
                if (found is not null && IsServerConnected)
                    SendBot(member, found);
            }
        );
        while (!isDone)
            yield return null;
        LoggerLadderNewbies.LogDebug($"AddBotMember {member.AccId} done");
    }

    void RestartBotTimeout() => _addBotTimeout = world.GameTime + Definition.AddBotAfterDelay;
}
