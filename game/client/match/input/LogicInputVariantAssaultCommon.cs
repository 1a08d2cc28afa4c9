namespace Game.Match;

/// <summary>For automatic weapons: they fire while the control is held, or by themselves, and the aim button toggles the sight.</summary>
public class LogicInputVariantAssaultCommon(EngineComponentFixedUpdateTimeProvider fixedSteps) : LogicInputVariantBase
{
    /// <summary>Weapons fire in fixed steps, so a click counts as held until one has passed, however short it was.</summary>
    bool _isClicked;

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(Actions.IsFire, HandleChangeFire);
        SubscribeAggregator.Follow(AutoShooting.NeedShooting, _ => UpdateShooting());
        SubscribeAggregator.ListenEvent(Actions.OnClickAim, (_, _) => Hand.ChangeAim(!Hand.ViewModel.InputAim.Value));
        SubscribeAggregator.Follow(Settings.AutoShooting, HandleChangeAutoShooting);
        fixedSteps.OnUpdate += HandleFixedStep;
    }

    protected override void CustomUninit() => fixedSteps.OnUpdate -= HandleFixedStep;

    void HandleChangeFire(bool isHeld)
    {
        _isClicked |= isHeld;
        UpdateShooting();
    }

    /// <summary>The weapon's logic has run in this step already, because it was subscribed earlier.</summary>
    void HandleFixedStep()
    {
        if (!_isClicked)
            return;
        _isClicked = false;
        UpdateShooting();
    }

    void HandleChangeAutoShooting(bool isOn)
    {
        Buttons.ChangeActiveGunButton(!isOn);
        UpdateShooting();
    }

    void UpdateShooting() =>
        Hand.ChangeShooting(Settings.AutoShooting.Value ? AutoShooting.NeedShooting.Value : Actions.IsFire.Value || _isClicked);
}
