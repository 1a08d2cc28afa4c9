using Client.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>Runs the life of the player's role during a battle: in control while its character lives, on the death screen otherwise.</summary>
public class ClientRoleInitializer(
    ClientRoleContext context,
    Container container,
    ICoroutineManager coroutineManager,
    IErrorHandler errorHandler
)
{
    Fsm? _fsm;

    public void TryInit()
    {
        if (_fsm is not null)
            return;
        _fsm = new(coroutineManager, errorHandler);
        _fsm.RegisterState(ClientRoleStates.DECISION_STATE, container.Make<ClientRoleDecisionState>(context));
        _fsm.RegisterState(ClientRoleStates.PLAYER_BATTLE_STATE, (FsmBaseState)container.Make(BattleStateType, context));
        _fsm.RegisterState(ClientRoleStates.DIE_CHARACTER_STATE, container.Make<ClientRoleDieState>(context));
        _fsm.Launch(ClientRoleStates.DECISION_STATE);
    }

    public void TryUninit()
    {
        _fsm?.Stop();
        _fsm = null;
    }

    /// <summary>The state used while the character lives. It depends on the mode.</summary>
    internal Type BattleStateType { get; set; } = typeof(ClientRoleBattleState);
}

public static class ClientRoleStates
{
    public const string DECISION_STATE = "descision";
    public const string PLAYER_BATTLE_STATE = "battle";
    public const string DIE_CHARACTER_STATE = "dieCharacter";
}

/// <summary>What the states of the role share.</summary>
public record ClientRoleContext(ClientControllerRole ControllerRole, ModelRole ModelRole)
{
    /// <summary>The decision state sets it before it leads to another state.</summary>
    public ClientLogicControllerCharacterBattle Character =>
        ControllerRole.Character ?? throw new InvalidOperationException($"{nameof(ClientRoleContext)}. Controlled character is null");
}
