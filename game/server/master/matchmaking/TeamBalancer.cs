using static MasterServer.ModelTeamInfo;

namespace MasterServer;

/// <summary>Chooses the team of each newcomer so that sizes and ratings stay even.</summary>
public sealed class TeamBalancer(int maxPlayers)
{
    public ModelTeamInfo ModelTeam { get; } = new();

    /// <summary>Players are spread evenly whatever the bots do.</summary>
    public int GetTeamForPlayer() => ChooseTeam(ModelTeam.CountPlayers);

    public int GetTeamForBot() => ChooseTeam(ModelTeam.CountMembers);

    public void BalanceAndAddMember(ModelMember member)
    {
        member.TeamNumber = GetTeamForPlayer();
        ModelTeam.AddMember(member);
    }

    /// <summary>Proposes a bot with the average rating of its opponents. The caller adds it.</summary>
    public ModelMember GetCalculatedBot()
    {
        var team = GetTeamForBot();
        return new(0, ModelTeam.RatingAverage(team == FirstTeam ? SecondTeam : FirstTeam), isBot: true, team);
    }

    int ChooseTeam(Func<int, int> count)
    {
        if (ModelTeam.CountMembers(FirstTeam) >= maxPlayers / 2)
            return SecondTeam;
        if (ModelTeam.CountMembers(SecondTeam) >= maxPlayers / 2)
            return FirstTeam;
        var isFirstAhead =
            count(FirstTeam) == count(SecondTeam)
                ? ModelTeam.RatingSum(FirstTeam) > ModelTeam.RatingSum(SecondTeam)
                : count(FirstTeam) > count(SecondTeam);
        return isFirstAhead ? SecondTeam : FirstTeam;
    }
}
