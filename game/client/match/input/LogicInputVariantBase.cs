/*
 * Binds the shared input actions to the hands while one variant is active. Init takes the buttons
 * and the hand, lets the subclass set itself up, and then adds the common aim, reload and aiming
 * reports. Subclasses choose through HandleChangeAim whether holding the control aims.
 */
using Client;
using Client.Views;

namespace Game.Match;

/// <summary>Turns the player's fire, aim and reload actions into the state of the first-person hands.</summary>
public abstract class LogicInputVariantBase : LogicControllerBase
{
    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    [Inject]
    readonly ManagerPlayerInput _managerPlayerInput = null!;

    [Inject]
    protected ModelClientInputActions Actions { get; set; } = null!;

    [Inject]
    protected ManagerAutoShooting AutoShooting { get; set; } = null!;

    [Inject]
    protected World World { get; set; } = null!;

    protected ModelControlSettings Settings => _managerSettings.ControlSettings;
    protected GuiControllerVariantPlayerInput Buttons { get; private set; } = null!;
    protected ViewMyHand Hand { get; private set; } = null!;

    /// <summary>Whether the server counts the player as aiming.</summary>
    bool IsAiming => Hand.ViewModel.InputAim.Value || World.GameTime < Hand.ViewModel.AimsUntil;

    public void Init(GUIControllerPlayerInputScreen screen, ClientMyCharacter myCharacter)
    {
        // Buttons and Hand come before Initialize, because the subclasses' CustomInit works with
        // both.
        Buttons = screen.CurrentInputVariant;
        Hand = myCharacter.Hand;
        Initialize();

        // Must precede the aim subscription: after it, this call would cancel an aim that the
        // handler had just raised.
        Hand.ChangeAim(false);
        SubscribeAggregator.Follow(Actions.IsAim, HandleChangeAim);
        SubscribeAggregator.Follow(Actions.IsReload, HandleChangeInputReload);
        // Polled each frame, since AimsUntil runs out with time and raises no event. The call only
        // stores the flag in the movement message, which leaves with a later step.
        ProcessAggregator!.RegisterIEnumerateProcessor(Routines.EveryFrame(() => _managerPlayerInput.SendIsAim(IsAiming)));
    }

    protected virtual void HandleChangeAim(bool isHeld) { }

    /// <summary>
    /// Only the change to true sends a request, so a pulse of true and then false asks once.
    /// </summary>
    void HandleChangeInputReload(bool isRequested)
    {
        if (isRequested)
            _managerPlayerInput.SendReload();
    }
}
