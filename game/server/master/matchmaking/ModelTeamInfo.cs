namespace MasterServer;

/// <summary>A player or a bot of a match that is being filled.</summary>
public sealed class ModelMember(int accId, int rating, bool isBot, int teamNumber = 0)
{
    /// <summary>A placeholder while a bot is being looked up.</summary>
    public int AccId { get; set; } = accId;
    public int Rating { get; set; } = rating;
    public bool IsBot { get; } = isBot;

    /// <summary>1 or 2; 0 before a team is chosen.</summary>
    public int TeamNumber { get; set; } = teamNumber;
}

/// <summary>The members of a match that is being filled.</summary>
public sealed class ModelTeamInfo
{
    public const int FirstTeam = 1;
    public const int SecondTeam = 2;

    readonly List<ModelMember> _members = [];

    public void AddMember(ModelMember member) => _members.Add(member);

    public void RemoveMember(ModelMember member) => _members.Remove(member);

    public ModelMember? FindMember(int accId) => _members.Find(member => member.AccId == accId);

    public int CountMembers(int team) => _members.Count(member => member.TeamNumber == team);

    public int CountPlayers(int team) => CountMembers(team) - CountBots(team);

    public int CountBots(int team) => _members.Count(member => member.TeamNumber == team && member.IsBot);

    public int RatingSum(int team) => _members.Where(member => member.TeamNumber == team).Sum(member => member.Rating);

    /// <summary>0 for an empty team.</summary>
    public int RatingAverage(int team) => CountMembers(team) is > 0 and var count ? RatingSum(team) / count : 0;

    public bool IsBotExist(int accId) => _members.Exists(member => member.IsBot && member.AccId == accId);
}
