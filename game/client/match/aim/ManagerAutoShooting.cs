namespace Game.Match;

/// <summary>Says when automatic fire should pull the trigger: while a character of another team is under the crosshair.</summary>
public class ManagerAutoShooting(ManagerDetectorCrosshairTargets detector) : ISystem
{
    TeamNumber _team;

    public NotifierProperty<bool> NeedShooting { get; } = new();
    public bool Working { get; set; }

    public void SetMyTeam(TeamNumber team) => _team = team;

    public void Execute()
    {
        if (Working)
            NeedShooting.Value = ManagerDetectorCrosshairTargets.HoldsOtherTeam(detector.CharacterTargetsInCrosshair, _team);
    }
}
