/*
 * Runs a match of humans, the first team, against zombies, the second. The states go from Prepare
 * through CountDown to Battle, which ends on time or when no human is left alive. During these
 * states, HandleCharacterDie replaces the base handling: it gives the player a zombie at once, an
 * old one if it can be respawned or else a new one, and links its statistics to the character that
 * died. GetResult depends only on whether a human is still alive.
 */
using Game.Utilities;
using MasterServer;
using MiniFsm;

namespace Game.Match;

/// <summary>The zombie-escape mode: humans win if one survives until the time is up. Players who die continue as zombies.</summary>
public class ManagerControllerMatchZombieEscape(ManagerNetworkModelsMatchZombieEscape models)
    : ManagerControllerSimpleMatch<ModelMatchZombieEscape>(models.Model)
{
    const ushort BattleSeconds = 300;
    const ushort CountDownSeconds = 5;

    [Inject]
    readonly GameInfo _gameInfo = null!;

    [Inject]
    readonly IManagerPeerToMasterLinker _masterLinker = null!;

    [Inject]
    readonly Clock _clock = null!;

    [Inject]
    readonly ManagerRespawnCharacters _managerRespawn = null!;

    [Inject]
    readonly ManagerGameStatistic _managerGameStatistic = null!;

    /// <summary>Each player's dead zombies. They are reused, or a long match would exceed the snapshot's model limit.</summary>
    readonly Dictionary<int, Queue<ControllerCharacter>> _deadZombies = [];

    /// <summary>
    /// The base class works with the simpler type, so the object is also kept here for
    /// CreateZombie. It is null until CreateLogicCreateCharacter has run.
    /// </summary>
    LogicCreateCharacterForPlayerZombieEscape _logicCreateCharacterForPlayer = null!;

    protected override LogicCreateCharacterForPlayerSimple CreateLogicCreateCharacter() =>
        _logicCreateCharacterForPlayer = Container.Make<LogicCreateCharacterForPlayerZombieEscape>();

    protected override void HandlePostPlayerCreated(ModelPlayerInput input) => TryCreateCharacterForPlayer(input.PlayerID);

    protected override void HandleCharacterDie(GameEventDieCharacterArgs args)
    {
        // The result refers to each player's current character, so it must not change after the end.
        if (Model.State.Value == MatchState.EndBattle)
        {
            base.HandleCharacterDie(args);
            return;
        }
        if (
            ManagerControllerRoles.GetRoleByCharacter(args.Target) is not { } role
            || FindPlayer(role.Model.OwnerPlayerID) is not { } player
        )
            return;
        if (!_deadZombies.TryGetValue(player.MatchMember.ID, out var dead))
            _deadZombies.Add(player.MatchMember.ID, dead = []);
        // Taken before the role gets its next character, because the end of the method needs the
        // one that died.
        var character = role.Character.Value!;
        // The zombie that died first is tried first, and it leaves the queue only if the respawn
        // succeeds. Otherwise it stays for a later death and a new zombie is created.
        if (dead.TryPeek(out var risen) && _managerRespawn.Respawn(risen.ID))
        {
            dead.Dequeue();
            role.SetCharacter(risen);
            role.ChangeEnabled(true);
        }
        else
            _logicCreateCharacterForPlayer.CreateZombie(player, out _, out _);
        // Must run after the role has its new character, or the dead one would be linked to
        // itself.
        _managerGameStatistic.CountAs(role.Character.Value!.ID, args.Target);
        // Queued last, so a zombie cannot be picked for its own death. A player's human is not
        // queued; the first zombie dies and is queued while a second is created, and from then on
        // the two can take turns.
        if (character.Model.Team.Value == TeamNumber.Second)
            dead.Enqueue(character);
    }

    protected override void RegisterStates(Fsm fsm)
    {
        fsm.RegisterState(MatchState.Prepare, new WaitMatchStart(this));
        fsm.RegisterState(
            MatchState.CountDown,
            state => RunOut(state, CountDownSeconds, MatchState.Battle),
            () => Model.State.Value = MatchState.CountDown
        );
        fsm.RegisterState(
            MatchState.Battle,
            state => RunOut(state, BattleSeconds, MatchState.EndBattle, () => DoesAHumanLive() is false),
            () => Model.State.Value = MatchState.Battle
        );
    }

    protected override (bool IsDraw, TeamNumber Winner) GetResult() =>
        (false, DoesAHumanLive() is true ? TeamNumber.First : TeamNumber.Second);

    /// <summary>Whether a human is alive; null if none has spawned yet.</summary>
    bool? DoesAHumanLive()
    {
        // One living human settles the answer. A dead one only turns null into false, and the
        // search goes on.
        bool? lives = null;
        foreach (var (_, character) in ManagerCharactersModels.Models)
        {
            if (character.Team.Value != TeamNumber.First)
                continue;
            if (character.IsAlive)
                return true;
            lives = false;
        }
        return lives;
    }

    IEnumerator RunOut(FsmSimpleState state, ushort seconds, MatchState next, Func<bool>? isDecided = null)
    {
        // This method is not an iterator itself, so the timer is set as soon as it is called and
        // not on the first step of the countdown.
        Model.Timer.Value = seconds;
        return CountDown(() =>
        {
            if (Model.Timer.Value == 0 || isDecided?.Invoke() is true)
                state.ChangeState(next);
        });
    }

    /// <summary>Waits while the master may still add players.</summary>
    sealed class WaitMatchStart(ManagerControllerMatchZombieEscape match) : FsmContextedBaseState<ManagerControllerMatchZombieEscape>(match)
    {
        double _timeStart,
            _timeEnd;
        bool _matchStarted;

        /// <summary>
        /// With a start of 100 and an end of 130, the progress at 115 is 0.5. If the master cuts
        /// the end to 120, it jumps to 0.75. A wait of no length counts as complete, which also
        /// avoids dividing by zero.
        /// </summary>
        double Progress => _timeEnd > _timeStart ? Math.Min((Context._clock.Now - _timeStart) / (_timeEnd - _timeStart), 1) : 1;

        protected override void CustomEnter()
        {
            _timeStart = Context._clock.Now;
            _timeEnd = _timeStart + Context._gameInfo.customParams.GetCustomParam<int>(Constants.GameInfoParams.prepareMatchDuration);
            // The master may shorten the wait, but never extend it.
            SubscribeAggregator.ListenEvent(
                Context._masterLinker.OnMatchMakingLeftSeconds,
                (_, args) => _timeEnd = Math.Min(_timeEnd, Context._clock.Now + args.value)
            );
            // Only sets a flag; CustomExecute changes the state on its next step.
            SubscribeAggregator.ListenEvent(Context._masterLinker.OnStartMatch, (_, _) => _matchStarted = true);
        }

        protected override IEnumerator CustomExecute()
        {
            var model = Context.Model;
            model.State.Value = MatchState.Prepare;
            model.Timer.Value = BattleSeconds;
            while (true)
            {
                // The cast cuts off the fraction, so 0.5 gives 127, and 255 is reached only at a
                // progress of 1. The check below can therefore use 255 as the end of the wait.
                model.PrepareMatchProgress.Value = (byte)(Progress * byte.MaxValue);
                if (_matchStarted || model.PrepareMatchProgress.Value == byte.MaxValue)
                    ChangeState(MatchState.CountDown);
                yield return null;
            }
        }
    }
}
