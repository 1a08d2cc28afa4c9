namespace Game.Match;

/// <summary>Time windows for kill streaks and damage contribution, in seconds.</summary>
public class GameActionsConfig
{
    /// <summary>The longest time between two kills of a streak.</summary>
    public float TimeoutKillCombo = 4;

    /// <summary>How long a hit counts towards a later kill.</summary>
    public float TimeoutContributionDamage = 8;

    /// <summary>How long each hit pauses the streak's timeout.</summary>
    public float TimeoutDamageKillCombo = 0.7f;
}

/// <summary>Runs the watchers that add damage contribution and kill streaks to death events.</summary>
public class ManagerGameActionWatcher(World world, Container container) : IInitializable, IDisposable
{
    readonly List<ActionWatcher> _actionWatchers = [];

    public void Initialize()
    {
        var config = world.Resources.Load<GameActionsConfig>("GameActionsConfig") ?? new();
        _actionWatchers.Add(container.Make<KillComboActionWatcher>(config));
        _actionWatchers.Add(container.Make<CharacterKillActionWatcher>(config));
        _actionWatchers.ForEach(watcher => watcher.Init());
    }

    public void Dispose() => _actionWatchers.ForEach(watcher => watcher.Uninit());
}
