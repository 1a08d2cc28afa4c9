namespace Game.Match;

/// <summary>Sets a team's lives in a team fight. At 0 its last chance begins.</summary>
public class CmdTeamChangeHpTeamFight : CmdConsoleBattleBase
{
    public TeamNumber Team;
    public ushort Hp;

    public void Execute(ManagerControllerMatchTeamFight rules, ManagerNetworkModelsMatchTeamFight match)
    {
        if (Team == TeamNumber.First)
            match.Model.TeamFirstHealth.Value = Hp;
        else if (Team == TeamNumber.Second)
            match.Model.TeamSecondHealth.Value = Hp;
        rules.CheckMatchPoints();
    }
}
