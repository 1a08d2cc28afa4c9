/*
 * Holds what the screens of modes with two health pools share. CustomInit registers the
 * components, after which a derived class sets MyTeam and the maximum health and calls FollowMatch
 * to keep the pools and the timer current. The character is followed apart from the match, since
 * it can be replaced while the match goes on. Kills go to one of two boards through a shared
 * argument object.
 */
using Client;

namespace EngineCore.GuiSystem;

/// <summary>The battle screen of a mode with two health pools: both pools, the timer, and the player's own health and nickname.</summary>
public abstract class GuiControllerTeamsScreen<TModel> : GuiControllerShooterBase<TModel>
    where TModel : GuiModelModeScreen, new()
{
    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    /// <summary>
    /// Kept apart from SubscribeAggregator, so that a change of character drops only the old
    /// character's subscriptions and leaves those to the match alone.
    /// </summary>
    readonly SubscribeAggregator _characterSubscriber = new();
    /// <summary>
    /// Reused for each kill on both boards. A listener that needs the kill later must keep the info
    /// and not this object, whose value the next kill overwrites.
    /// </summary>
    readonly GameEventSimpleArg<GUIKillingInfo> _killingInfoArgs = new(null!);
    ModelComponentDigitalProgressbar _characterHp = null!;
    GuiControllerComponentText _nick = null!;
    GuiControllerComponentSimpleTimer _timer = null!;

    protected GuiControllersComponentContainer Components { get; private set; } = null!;
    protected ModelComponentDigitalProgressbar MyTeamHp { get; private set; } = null!;
    protected ModelComponentDigitalProgressbar EnemyTeamHp { get; private set; } = null!;

    public void SetNick(string? nick) => _nick.Text = nick;

    /// <summary>Shows this character's health from now on.</summary>
    public void SetCharacter(ModelCharacter character)
    {
        // Without this the previous character's health would go on writing to the same bar.
        _characterSubscriber.Unsubscribe();
        _characterSubscriber.Follow(character.Attributes.HealthBasedAttribute.Value, max => _characterHp.MaxValue = max);
        _characterSubscriber.Follow(character.Attributes.HealthCurrentAttribute.Value, health => _characterHp.CurrentValue = health);
    }

    /// <summary>
    /// Any team other than MyTeam lands on the enemy bar, so MyTeam must be right before the first
    /// call. If it is Second, a value for First goes to EnemyTeamHp.
    /// </summary>
    public virtual void SetCurrentHpTeam(TeamNumber team, uint value) =>
        (team == ViewModel.MyTeam.Value ? MyTeamHp : EnemyTeamHp).CurrentValue = (int)value;

    public void SetMaxHpTeam(uint value)
    {
        // Both pools get the same maximum, as the match definition holds a single figure for the
        // two teams.
        MyTeamHp.MaxValue = (int)value;
        EnemyTeamHp.MaxValue = (int)value;
    }

    public void SetMatchTimer(uint seconds) => _timer.SetTime((int)seconds);

    public void CharacterDie(GUIKillingInfo info) => ShowKill(ViewModel.KillingBoardModel, info);

    public void VisualizeCharacterDieBelowCrosshair(GUIKillingInfo info) => ShowKill(ViewModel.KillingBoardBelowCrosshairModel, info);

    protected override void CustomInit()
    {
        var models = ViewModel.ComponentsContainer;
        Components = CreateInnerController<GuiControllersComponentContainer, ModelsComponentContainer>(models);
        MyTeamHp = models.RegisterComponent(BattleScreenKeys.MyTeamHp, new ModelComponentDigitalProgressbar());
        EnemyTeamHp = models.RegisterComponent(BattleScreenKeys.EnemyTeamHp, new ModelComponentDigitalProgressbar());
        _characterHp = models.RegisterComponent(BattleScreenKeys.CharacterHp, new ModelComponentDigitalProgressbar());
        _nick = Components.AddText(BattleScreenKeys.CharacterNick);
        _timer = Components.RegisterComponent(BattleScreenKeys.MatchTimer, new GuiControllerComponentSimpleTimer());
        SubscribeAggregator.Follow(_managerSettings.ControlSettings.Orientation, side => ViewModel.Orientation.Value = side);
    }

    /// <summary>
    /// This subscriber is the class's own, so it is released here.
    /// </summary>
    protected override void CustomUninit() => _characterSubscriber.Unsubscribe();

    /// <summary>
    /// Calls the virtual SetCurrentHpTeam, so an override sees each change of health as well.
    /// </summary>
    protected void FollowMatch(ModelMatchSimple match, NotifierProperty<ushort> firstHealth, NotifierProperty<ushort> secondHealth)
    {
        SubscribeAggregator.Follow(firstHealth, health => SetCurrentHpTeam(TeamNumber.First, health));
        SubscribeAggregator.Follow(secondHealth, health => SetCurrentHpTeam(TeamNumber.Second, health));
        SubscribeAggregator.Follow(match.Timer, seconds => SetMatchTimer(seconds));
    }

    void ShowKill(GUIModelKillingBoard board, GUIKillingInfo info)
    {
        _killingInfoArgs.value = info;
        board.OnKill.Dispatch(this, _killingInfoArgs);
    }
}
