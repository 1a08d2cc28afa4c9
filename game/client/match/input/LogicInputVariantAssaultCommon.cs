namespace Game.Match;

/// <summary>For automatic weapons: they fire while the control is held, or by themselves, and the aim button toggles the sight.</summary>
public class LogicInputVariantAssaultCommon : LogicInputVariantBase
{
    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(Actions.IsFire, _ => UpdateShooting());
        SubscribeAggregator.Follow(AutoShooting.NeedShooting, _ => UpdateShooting());
        SubscribeAggregator.ListenEvent(Actions.OnClickAim, (_, _) => Hand.ChangeAim(!Hand.ViewModel.InputAim.Value));
        SubscribeAggregator.Follow(Settings.AutoShooting, HandleChangeAutoShooting);
    }

    void HandleChangeAutoShooting(bool isOn)
    {
        Buttons.ChangeActiveGunButton(!isOn);
        UpdateShooting();
    }

    void UpdateShooting() => Hand.ChangeShooting(Settings.AutoShooting.Value ? AutoShooting.NeedShooting.Value : Actions.IsFire.Value);
}
