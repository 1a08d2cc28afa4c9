/*
 * Feeds newcomers one at a time to a TeamBalancer and compares the resulting teams, and the
 * ratings proposed for bots, with a list. Each placement depends on the members added before it,
 * so the order within a case matters.
 */
using MasterServer;

namespace Tests.Servers;

public class TeamBalancerTests
{
    /// <param name="newcomers">A player's rating, or "bot".</param>
    /// <param name="expected">Each one's team, and after a bot's the rating proposed for it.</param>
    [Theory]
    [InlineData("1200 1000 900 100", "1 2 2 1")]
    [InlineData("1000 1000 1000", "1 2 1")]
    [InlineData("bot", "1:0")]
    [InlineData("1000 900 bot bot", "1 2 2:1000 1:950")]
    [InlineData("500 bot bot 500", "1 2:500 1:500 2")]
    [InlineData("500 bot bot bot bot bot bot bot 500 500", "1 2:500 1:500 2:500 1:500 2:500 1:500 2:500 2 1")]
    [InlineData("500 400 bot bot bot bot bot bot bot 500", "1 2 2:500 1:450 2:475 1:458 2:469 1:461 2:467 1")]
    public void TeamsStayEvenInSizeAndRating(string newcomers, string expected)
    {
        var balancer = new TeamBalancer(10);
        string Add(string newcomer)
        {
            if (newcomer == "bot")
            {
                // This only proposes a bot, so it must be added for the next step to count it. Its
                // rating is the other team's average with the fraction cut off: against 400, 500
                // and 475 it is 458, and against an empty team 0.
                var bot = balancer.GetCalculatedBot();
                balancer.ModelTeam.AddMember(bot);
                return $"{bot.TeamNumber}:{bot.Rating}";
            }
            var player = new ModelMember(1, int.Parse(newcomer), isBot: false);
            balancer.BalanceAndAddMember(player);
            return $"{player.TeamNumber}";
        }
        Assert.Equal(expected, string.Join(" ", newcomers.Split(' ').Select(Add)));
    }
}
