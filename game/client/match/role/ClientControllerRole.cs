/*
 * Keeps which character the local player controls and switches between two states, disabled and
 * controlled. Callers set the character first and then call ChangeActive, which goes through the
 * model; the model's event moves the disabled state on to the controlled one, which reads
 * Character on entry. Init has to come before ChangeActive, since it creates the model and
 * launches the state machine.
 */
using Client.Views;
using Game.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>Controls the local player's character. It is told which character that is and when control is on.</summary>
public class ClientControllerRole(ManagerViewCharacters managerCharacters) : ClientControllerRoleBase<ClientControllerModelRole>
{
    public const string DISABLE_STATE = "disable";
    public const string CONTROLLED_CHARACTER_STATE = "controlledCharacter_state";

    /// <summary>Null until one is set.</summary>
    public ClientLogicControllerCharacterBattle? Character { get; private set; }

    public GameEvent<GameEventArgs> OnChangeCharacter { get; } = new();

    public override void Init()
    {
        base.Init();
        var fsm = ProcessAggregator.GetFsm();
        fsm.RegisterState(DISABLE_STATE, new ClientDisabledRoleState(Model));
        fsm.RegisterState(CONTROLLED_CHARACTER_STATE, Container.Make<ControlledCharacterState>(this));
        fsm.Launch(DISABLE_STATE);
    }

    public override void Uninit()
    {
        base.Uninit();
        Character = null;
    }

    public void SetControlledCharacter(ID characterID)
    {
        // Choosing the same character again leaves its flag on, yet listeners are still told, so a
        // running control state starts over.
        if (Character.Exists() && Character.ID != characterID)
            Character.SetIsMyCharacter(false);
        Character = managerCharacters.GetViewController(characterID);
        Character.SetIsMyCharacter(true);
        OnChangeCharacter.Dispatch(this, GameEventArgs.Empty);
    }

    public void ChangeActive(bool isActive, bool fpsControl) => Model.ChangeActive(isActive, fpsControl);

    sealed class ClientDisabledRoleState(ClientControllerModelRole model) : FsmBaseState
    {
        protected override IEnumerator? CustomExecute() => null;

        protected override void CustomEnter() =>
            SubscribeAggregator.ListenEvent(model.OnChangeActive, HandleChangeActive, GameEventArgs.Empty);

        void HandleChangeActive(object sender, GameEventArgs args)
        {
            // The event also fires when only the view changes while control stays off.
            if (model.IsActive)
                ChangeState(CONTROLLED_CHARACTER_STATE);
        }
    }
}
