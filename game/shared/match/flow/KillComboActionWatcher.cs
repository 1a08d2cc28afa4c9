/*
 * Turns deaths into kill-combo events with a running count per killer. Init listens to deaths and
 * damage and starts RunOut, which counts the timers down and drops a streak once both have run
 * out. A death updates the killer's entry in _combos and dispatches OnKillCombo from within the
 * death handler.
 */
namespace Game.Match;

/// <summary>Counts kill streaks. Dealing damage extends a streak; dying ends it.</summary>
public class KillComboActionWatcher(
    GameActionsConfig config,
    ManagerNetworkModelGlobalGameData globalGameData,
    IProcessAggregator processAggregator
) : ActionWatcher(globalGameData, processAggregator)
{
    readonly Dictionary<ID, Combo> _combos = [];
    int _killsCount;

    public override void Init()
    {
        SubscribeAggregator.ListenEvent(BattleEvents.OnCharacterDie, (_, args) => HandleCharacterDie(args));
        SubscribeAggregator.ListenEvent(
            BattleEvents.OnCharacterTakeDamage,
            (_, args) =>
            {
                // A hit only refreshes a streak that already exists; the first kill is what starts
                // one.
                if (_combos.TryGetValue(args.DealerID, out var combo))
                    combo.DamageTimer = config.TimeoutDamageKillCombo;
            }
        );
        ProcessAggregator.RegisterIEnumerateProcessor(RunOut());
    }

    void HandleCharacterDie(GameEventDieCharacterArgs death)
    {
        // The victim's streak goes first, so a character that kills itself starts again at 1
        // instead of extending its old streak.
        _combos.Remove(death.Target);
        _killsCount++;
        if (!_combos.TryGetValue(death.Killer, out var combo))
            _combos.Add(death.Killer, combo = new());
        combo.Kills++;
        combo.Timer = config.TimeoutKillCombo;
        combo.DamageTimer = config.TimeoutDamageKillCombo;

        var args = BattleEvents.ArgsKillCombo;
        args.KillerID = death.Killer;
        args.KillCount = (byte)combo.Kills;
        args.IsFirstBlood = _killsCount == 1;
        BattleEvents.OnKillCombo.Dispatch(this, args);
    }

    IEnumerator RunOut()
    {
        while (true)
        {
            foreach (var (killer, combo) in _combos)
            {
                // The timers run one after the other. With the default 0.7 and 4 seconds, a streak
                // without further hits lasts about 4.7 seconds after a kill.
                if (combo.DamageTimer > 0)
                    combo.DamageTimer -= ProcessAggregator.DeltaTime;
                else if (combo.Timer > 0)
                    combo.Timer -= ProcessAggregator.DeltaTime;
                else
                    _combos.Remove(killer);
            }
            yield return null;
        }
    }

    sealed class Combo
    {
        public int Kills;
        public float Timer;

        /// <summary>While this timer runs, the streak's timeout is paused.</summary>
        public float DamageTimer;
    }
}
