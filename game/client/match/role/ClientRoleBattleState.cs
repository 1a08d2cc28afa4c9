using MiniFsm;

namespace Game.Match;

/// <summary>
/// The character lives and the player controls it: a soldier in first person, a zombie in third. While a bot plays for him, he watches.
/// </summary>
class ClientRoleBattleState(
    ClientRoleContext context,
    IDefinitionHolder definitions,
    CameraController cameraController,
    ClientRoleWatchLogic watchLogic
) : FsmContextedBaseState<ClientRoleContext>(context)
{
    bool _isFirstPerson;

    protected override void CustomEnter()
    {
        var model = Context.Character.Model;
        _isFirstPerson = definitions.GetCharacterType(this, model) switch
        {
            CharacterType.Character => true,
            CharacterType.Zombie => false,
            var other => throw new ArgumentOutOfRangeException(null, $"{this}. not supported: {other}"),
        };
        if (_isFirstPerson)
            cameraController.SetLookDirection(model.Team.Value == TeamNumber.First ? Vector3.UnitZ : -Vector3.UnitZ);
        SubscribeAggregator.ListenEvent(Context.ModelRole.ControlledCharacterID, (_, _) => ChangeState(ClientRoleStates.DECISION_STATE));
        SubscribeAggregator.Follow(model.State, HandleChangeState);
    }

    /// <summary>Looks at the role between snapshots, since a snapshot changes the character first and then its role.</summary>
    protected override IEnumerator CustomExecute()
    {
        while (true)
        {
            if (Context.ModelRole.State.Value == RoleStates.Disable)
                yield return watchLogic.Watch(Context);
            Context.Character.SetIsMyCharacter(true);
            Context.ControllerRole.ChangeActive(true, _isFirstPerson);
            yield return null;
        }
    }

    void HandleChangeState(StateCharacter state)
    {
        if (state == StateCharacter.Die)
            ChangeState(ClientRoleStates.DIE_CHARACTER_STATE);
    }
}
