using Engine;

namespace Game.Match;

/// <summary>Seconds within which things belong together.</summary>
public class GameActionsConfig
{
    /// <summary>From one kill to the next in a row.</summary>
    public float TimeoutKillCombo = 4;

    /// <summary>From a hit to a death in which it still had a part.</summary>
    public float TimeoutContributionDamage = 8;

    /// <summary>After each hit, while the time to the next kill stands still.</summary>
    public float TimeoutDamageKillCombo = 0.7f;
}

/// <summary>Tells the battle more of a death than the simulation knows: how much of it was the killer's work, and how many he has killed in a row.</summary>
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
