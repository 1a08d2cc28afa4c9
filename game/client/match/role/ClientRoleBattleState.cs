using System.Collections;
using EngineCore.Aggregators;
using EngineCore.GuiSystem;
using Game.Definitions;
using MiniFsm;

namespace Game.Match;

/// <summary>The character lives and the player controls it: a soldier in first person, a zombie in third.</summary>
class ClientRoleBattleState(ClientRoleContext context, IDefinitionHolder definitions) : FsmContextedBaseState<ClientRoleContext>(context)
{
    protected override IEnumerator? CustomExecute() => null;

    protected override void CustomEnter()
    {
        var model = Context.Character.Model;
        var isFirstPerson = definitions.GetCharacterType(this, model) switch
        {
            CharacterType.Character => true,
            CharacterType.Zombie => false,
            var other => throw new ArgumentOutOfRangeException(null, $"{this}. not supported: {other}"),
        };
        Context.ControllerRole.ChangeActive(true, isFirstPerson);
        SubscribeAggregator.ListenEvent(Context.ModelRole.ControlledCharacterID, (_, _) => ChangeState(ClientRoleStates.DECISION_STATE));
        SubscribeAggregator.Follow(model.State, HandleChangeState);
    }

    void HandleChangeState(StateCharacter state)
    {
        if (state == StateCharacter.Die)
            ChangeState(ClientRoleStates.DIE_CHARACTER_STATE);
    }
}
