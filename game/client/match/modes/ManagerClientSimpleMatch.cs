using Client.Views;
using Game.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>What all modes share: waiting for the player's role, knowing his character, and the end of the match.</summary>
public abstract partial class ManagerClientSimpleMatch<TModel>(TModel model) : ManagerClientMatchesBase
    where TModel : ModelMatchSimple
{
    [Inject]
    readonly ManagerClientRoles _managerRoles = null!;

    [Inject]
    readonly ManagerViewCharacters _managerCharacters = null!;

    [Inject]
    readonly ManagerMatchPlayerStateContainer _playerStateContainer = null!;

    [Inject]
    readonly Clock _clock = null!;

    Fsm? _fsm;
    ClientRoleContext? _role;

    public TModel Model { get; } = model;

    /// <summary>The view of the character that the role has now; null until there is one.</summary>
    public ClientLogicControllerCharacterBattle? MyCharacter { get; private set; }

    public string CurrentStateName => _fsm?.CurrentStateName ?? "";

    /// <summary>Exists in all states but the first.</summary>
    protected ClientRoleInitializer RoleInitializer { get; private set; } = null!;

    protected bool HasCharacter => _role!.ModelRole.HasCharacter;
    protected string? Nick => _playerStateContainer.PlayerState?.nickName.Value;

    [Inject]
    protected GUIManager GuiManager { get; set; } = null!;

    [Inject]
    protected ManagerPlayerInput PlayerInput { get; set; } = null!;

    [Inject]
    protected ManagerNetworkModelGlobalGameData GlobalGameData { get; set; } = null!;

    private protected virtual Type RoleBattleState => typeof(ClientRoleBattleState);

    public override void Initialize()
    {
        _fsm = ProcessAggregator.GetFsm();
        _fsm.RegisterState(MatchState.Initialize, WaitForRole);
        RegisterStates(_fsm);
        _fsm.RegisterState(MatchState.EndBattle, Container.Make<MatchEndBattleState>(this));
        _fsm.Launch(MatchState.Initialize);
    }

    public override void Dispose()
    {
        base.Dispose();
        StopPlay();
        _role?.ControllerRole.Uninit();
        _role = null;
    }

    /// <summary>The states between the first and the last, "Prepare" among them.</summary>
    protected abstract void RegisterStates(Fsm fsm);

    /// <summary>Stops the role's state machine and closes the battle screen. It may be called more than once.</summary>
    protected virtual void StopPlay() => RoleInitializer?.TryUninit();

    IEnumerator WaitForRole(FsmSimpleState state)
    {
        while (_managerRoles.MyRole.Value is null)
        {
            if (Model.State.Value == MatchState.EndBattle)
            {
                PlayerInput.DispatchLeaveGame();
                yield break;
            }
            yield return null;
        }

        _role = new(Container.Make<ClientControllerRole>(), _managerRoles.MyRole.Value);
        // The player may get another character, as when he turns into a zombie, and a view may come later than the role.
        SubscribeAggregator.ListenEvent(_role.ModelRole.OnDeserialize, (_, _) => FindMyCharacter());
        FindMyCharacter();

        _role.ControllerRole.Init();
        RoleInitializer = Container.Make<ClientRoleInitializer>(_role);
        RoleInitializer.BattleStateType = RoleBattleState;
        GlobalGameData.ClientTimeBattleLoad.Value = _clock.Local;
        state.ChangeState(MatchState.Prepare);
    }

    void FindMyCharacter()
    {
        if (
            !HasCharacter
            || !_managerCharacters.TryGetViewController(_role!.ModelRole.ControlledCharacterID.Value, out var character)
            || character == MyCharacter
        )
            return;
        MyCharacter = character;
        _managerCharacters.SetMainPlayerTeam(character.Model.Team.Value);
    }
}
