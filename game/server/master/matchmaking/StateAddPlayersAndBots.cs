/*
 * Runs from entry until the match is full, polling for players and starting bot queries whose
 * callbacks count the places. Entry builds a new balancer, whose ModelTeam the base class uses as
 * Members; leaving the state resets the ladder.
 */
namespace MasterServer;

/// <summary>Takes only players at first, then also a bot every few seconds in which no player came.</summary>
public sealed class StateAddPlayersAndBots(ModelLadder ladder, World world) : StateFillMatch(ladder)
{
    TeamBalancer _balancer = null!;

    protected override ModelTeamInfo Members => _balancer.ModelTeam;

    protected override void CustomEnter()
    {
        base.CustomEnter();
        // A new balancer for each entry keeps members of an earlier match out of the teams.
        _balancer = new(Ladder.Definition.MaxPlayersCount);
    }

    protected override IEnumerator CustomExecute()
    {
        var startAddBots = world.GameTime + Ladder.Definition.AddBotAfterDelay;
        var nextBot = 0.0;
        while (true)
        {
            // Returning players count here too, though they take no new place, so they also
            // postpone the next bot.
            var havePlayersCome = AddPlayers() > 0;
            if (Ladder.PlacesLeft <= 0)
                break;
            if (world.GameTime >= startAddBots && IsServerConnected && (havePlayersCome || nextBot < world.GameTime))
            {
                nextBot = world.GameTime + DefinitionPatternMapAndBots.AddMemberDelay;
                if (!havePlayersCome)
                    CalculateAndAddBot();
            }
            yield return null;
        }
        Complete();
    }

    protected override void AddPlayerMember(ModelMember member) => _balancer.BalanceAndAddMember(member);

    void CalculateAndAddBot()
    {
        var member = _balancer.GetCalculatedBot();
        FindBot(
            member,
            found =>
            {
                // A player may have taken the last place during the query.
                if (found is null || Ladder.PlacesLeft <= 0 || !IsServerConnected)
                    return;
                // SendBot replaces the placeholder AccId, which makes FindBot keep the member;
                // after the early return above, FindBot removes it.
                SendBot(member, found);
                Ladder.CountInvitedPlayer++;
            }
        );
    }
}
