/*
 * Drives the battle screen of a team fight. CustomInit registers the extra components under their
 * keys, and SetMatch then ties them to the match, so it needs an initialised screen. Each change
 * of a team's health comes through SetCurrentHpTeam, which also recolours the last-chance widget.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>Adds the blood battle and the last chance, with its countdown, to the team scores.</summary>
public class GuiControllerGameScreenTeamFight : GuiControllerTeamsScreen<GuiModelScreenTeamFight>
{
    [Inject]
    readonly ClientViewConfig _clientViewConfig = null!;

    GuiControllerComponentText _lastChanceText = null!;
    GuiControllerComponentBool _bloodBattle = null!;
    GuiControllerComponentBool _lastChance = null!;
    GuiControllerComponentCustomEvent _punchTimer = null!;
    GuiControllerColorComponent _colorLastChance = null!;

    public void SetMatch(ModelMatchTeamFight match, DefinitionMatchTeamFight definition, TeamNumber myTeam)
    {
        // Set before FollowMatch, because SetCurrentHpTeam compares against it to choose between
        // the two health bars.
        ViewModel.MyTeam.Value = myTeam;
        SetMaxHpTeam(definition.teamHealthPoints);
        FollowMatch(match, match.TeamFirstHealth, match.TeamSecondHealth);
        SubscribeAggregator.Follow(match.BloodBattle, isOn => _bloodBattle.Value = isOn);
        SubscribeAggregator.Follow(match.LastChance, isOn => _lastChance.Value = isOn);
        SubscribeAggregator.ListenEvent(
            match.ComebackTimer,
            (_, args) =>
            {
                _lastChanceText.Text = $"{args.Value}";
                // Fired for each timer event, so the punch accompanies each new number.
                _punchTimer.DoEvent();
            }
        );
    }

    public override void SetCurrentHpTeam(TeamNumber team, uint value)
    {
        // The base call has to come first, since the colour is worked out from the bars it
        // updates. With 0 on the player's bar and 300 on the other, the enemy colour results; if
        // both are 0, the player's own bar is checked first and the enemy colour wins.
        base.SetCurrentHpTeam(team, value);
        _colorLastChance.Value = GetColorLastChanceWidget();
    }

    /// <summary>The colour of the team that is about to win.</summary>
    public Color GetColorLastChanceWidget() =>
        MyTeamHp.CurrentValue == 0 ? _clientViewConfig.GetHudColor(UnionType.Enemy)
        : EnemyTeamHp.CurrentValue == 0 ? _clientViewConfig.GetHudColor(UnionType.Union)
        : Color.White;

    protected override void CustomInit()
    {
        // Creates Components, which the lines below register in.
        base.CustomInit();
        _lastChanceText = Components.AddText(BattleScreenKeys.LastChanceText);
        _bloodBattle = Components.AddFlag(BattleScreenKeys.BloodBattle);
        _lastChance = Components.AddFlag(BattleScreenKeys.LastChanceVisibility);
        _punchTimer = Components.AddEvent(BattleScreenKeys.PunchTimer);
        _colorLastChance = Components.AddColor(BattleScreenKeys.ColorLastChance);
    }
}
