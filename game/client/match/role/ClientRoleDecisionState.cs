using Game.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>Finds the role's character, waiting for its view if need be, and goes on by whether it lives.</summary>
sealed class ClientRoleDecisionState(ClientRoleContext context, ManagerViewCharacters managerCharacters) : FsmBaseState
{
    protected override IEnumerator? CustomExecute() => null;

    protected override void CustomEnter()
    {
        // The next character may need the other view, which is chosen only when control begins.
        context.ControllerRole.ChangeActive(false, false);
        SubscribeAggregator.ListenEvent(managerCharacters.OnCreateView, (_, _) => TryDecide());
        SubscribeAggregator.Follow(context.ModelRole.ControlledCharacterID, _ => TryDecide());
    }

    void TryDecide()
    {
        if (!managerCharacters.TryGetViewController(context.ModelRole.ControlledCharacterID.Value, out var character))
            return;
        context.ControllerRole.SetControlledCharacter(character.ID);
        ChangeState(
            character.Model.State.Value switch
            {
                StateCharacter.Live => ClientRoleStates.PLAYER_BATTLE_STATE,
                StateCharacter.Die => ClientRoleStates.DIE_CHARACTER_STATE,
                var other => throw new ArgumentOutOfRangeException(null, $"{this}. Not supported state: {other}"),
            }
        );
    }
}
