namespace Game.Match;

/// <summary>What the steps at the end of a battle know about it.</summary>
public class EndBattleClientContextSimple
{
    public required ManagerNetworkModelMatchResult ManagerMatchResult { get; init; }
    public required TeamNumber MyTeam { get; init; }
    public required ID MyCharacterID { get; init; }
    public required string MatchType { get; init; }

    /// <summary>The key of the player's own row in the result.</summary>
    public required int MyPlayerID { get; init; }

    public required uint MatchID { get; init; }

    /// <summary>Sends the likes.</summary>
    public required ManagerPlayerInput ManagerPlayerInput { get; init; }

    public MatchResult MyResult => ManagerMatchResult.GetMatchResultForTeam(MyTeam);
}
