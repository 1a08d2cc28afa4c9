/*
 * Fills one match by polling: each pass of Fill invites waiting players, stops once no place is
 * left, and otherwise may start one bot query before it yields. The balancer assigns players to
 * teams and proposes the bots, and its ModelTeam serves as Members. A found bot takes its place
 * only in the query's callback.
 */
namespace MasterServer;

/// <summary>Takes only players at first, then also a bot every few seconds in which no player came.</summary>
public sealed class LadderMatchMapAndBots(DefinitionLadder definition, IPlayersFilter filter, ModelPeerGame server, World world)
    : LadderMatch(definition, filter, server)
{
    readonly TeamBalancer _balancer = new(definition.MaxPlayersCount);

    protected override ModelTeamInfo Members => _balancer.ModelTeam;

    protected override IEnumerator Fill()
    {
        var startAddBots = world.GameTime + Definition.AddBotAfterDelay;
        // Zero is already past, so the first bot waits only for startAddBots.
        var nextBot = 0.0;
        while (true)
        {
            var havePlayersCome = AddPlayers() > 0;
            if (PlacesLeft <= 0)
                break;
            if (world.GameTime >= startAddBots && IsServerConnected && (havePlayersCome || nextBot < world.GameTime))
            {
                // Passes with players also move this on: if some come at 40 and the delay were 5,
                // no bot is sought until after 45.
                nextBot = world.GameTime + DefinitionPatternMapAndBots.AddMemberDelay;
                if (!havePlayersCome)
                    CalculateAndAddBot();
            }
            yield return null;
        }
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
                if (found is null || PlacesLeft <= 0 || !IsServerConnected)
                    return;
                SendBot(member, found);
                PlacesTaken++;
            }
        );
    }
}
