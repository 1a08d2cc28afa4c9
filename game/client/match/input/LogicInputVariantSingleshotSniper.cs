using Client.Views;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using EngineCore.GuiSystem;

namespace Game.Match;

/// <summary>For single shots and grenades: a press fires once, and the weapon is aimed while the aim control is held.</summary>
public class LogicInputVariantSingleshotSniper(EngineComponentFixedUpdateTimeProvider fixedSteps) : LogicInputVariantBase
{
    const int WAIT_FRAMES_INPUT = 2;

    bool _isShotPending;
    int _waitFrameCounter;

    /// <summary>Weapons fire in fixed steps, and at a high frame rate several frames pass without one.</summary>
    bool _hasFixedStepPassed;

    protected override void CustomInit()
    {
        Hand.ChangeShooting(false);
        SubscribeAggregator.Follow(Actions.IsFire, HandleChangeFire);
        SubscribeAggregator.Follow(Hand.ViewModel.IsAim, Buttons.ChangeActiveCancelAimButton);
        Buttons.ChangeActiveGunButton(false);
        fixedSteps.OnUpdate += HandleFixedStep;
        ProcessAggregator!.RegisterIEnumerateProcessor(Routines.EveryFrame(Step));
    }

    protected override void CustomUninit() => fixedSteps.OnUpdate -= HandleFixedStep;

    protected override void HandleChangeAim(bool isHeld) => Hand.ChangeAim(isHeld);

    void HandleFixedStep() => _hasFixedStepPassed = true;

    void HandleChangeFire(bool isHeld)
    {
        if (!isHeld || Settings.AutoShootingSingleshotSniper.Value)
            return;
        _isShotPending = true;
        _hasFixedStepPassed = false;
        _waitFrameCounter = WAIT_FRAMES_INPUT;
        Hand.ChangeShooting(true);
    }

    void Step()
    {
        if (Settings.AutoShootingSingleshotSniper.Value)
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
