using Client.Views;

namespace Game.Match;

/// <summary>For single shots and grenades: a press fires once, and the weapon is aimed while the aim control is held.</summary>
public class LogicInputVariantSingleshotSniper(EngineComponentFixedUpdateTimeProvider fixedSteps) : LogicInputVariantBase
{
    const int WAIT_FRAMES_INPUT = 2;

    /// <summary>
    /// Seconds for which an aimed shot keeps the player aiming for the server. A finger that is lifted fires and lowers the scope at
    /// once, and the two messages may overtake each other. No weapon with a scope fires again so soon.
    /// </summary>
    const float AimedShotSeconds = 0.25f;

    bool _isShotPending;
    int _waitFrameCounter;

    /// <summary>Weapons fire in fixed steps, and at a high frame rate several frames pass without one.</summary>
    bool _hasFixedStepPassed;

    /// <summary>Grenades share these controls, but not the setting.</summary>
    bool FiresByItself =>
        Settings.AutoShootingSingleshotSniper.Value && Hand.CurrentWeapon.InputVariantID == GUIControllerPlayerInputScreen.VariantSniper;

    protected override void CustomInit()
    {
        Hand.ChangeShooting(false);
        SubscribeAggregator.Follow(Actions.IsFire, HandleChangeFire);
        SubscribeAggregator.Follow(Hand.ViewModel.IsAim, Buttons.ChangeActiveCancelAimButton);
        SubscribeAggregator.ListenEvent(Hand.ViewModel.InputShooting, (_, args) => HandleChangeShooting(args.Value));
        SubscribeAggregator.ListenEvent(Hand.ViewModel.IsReload, (_, args) => HandleChangeReload(args.Value));
        Buttons.ChangeActiveGunButton(false);
        fixedSteps.OnUpdate += HandleFixedStep;
        ProcessAggregator!.RegisterIEnumerateProcessor(Routines.EveryFrame(Step));
    }

    protected override void CustomUninit() => fixedSteps.OnUpdate -= HandleFixedStep;

    protected override void HandleChangeAim(bool isHeld) => Hand.ChangeAim(isHeld);

    void HandleFixedStep() => _hasFixedStepPassed = true;

    void HandleChangeFire(bool isHeld)
    {
        if (!isHeld || FiresByItself)
            return;
        _isShotPending = true;
        _hasFixedStepPassed = false;
        _waitFrameCounter = WAIT_FRAMES_INPUT;
        Hand.ChangeShooting(true);
    }

    void HandleChangeShooting(bool isShooting)
    {
        if (isShooting && Hand.ViewModel.InputAim.Value)
            Hand.ViewModel.AimsUntil = World.GameTime + AimedShotSeconds;
    }

    /// <summary>Aims again after a reload, which has lowered the weapon. The control reports only changes, so holding it is not enough.</summary>
    void HandleChangeReload(bool isReload)
    {
        if (!isReload && Actions.IsAim.Value)
            Hand.ChangeAim(true);
    }

    void Step()
    {
        if (FiresByItself)
        {
            Hand.ChangeShooting(AutoShooting.NeedShooting.Value);
            return;
        }
        if (_isShotPending && _waitFrameCounter-- < 1 && _hasFixedStepPassed)
            _isShotPending = false;
        if (Hand.ViewModel.InputShooting.Value != _isShotPending)
            Hand.ChangeShooting(_isShotPending);
    }
}
