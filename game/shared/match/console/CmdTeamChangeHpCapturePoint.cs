/*
 * Writes the points straight into the match model and calls no rule check itself; a team other
 * than the first or second changes nothing.
 */
namespace Game.Match;

/// <summary>Sets a team's points in a capture-point match.</summary>
public class CmdTeamChangeHpCapturePoint : CmdConsoleBattleBase
{
    public TeamNumber Team;
    public ushort Hp;

    public void Execute(ManagerNetworkModelsMatchCapturePoint match)
    {
        if (Team == TeamNumber.First)
            match.Model.TeamFirstHealth.Value = Hp;
        else if (Team == TeamNumber.Second)
            match.Model.TeamSecondHealth.Value = Hp;
    }
}
