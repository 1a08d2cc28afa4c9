/*
 * Holds the published tasks twice, by id and by team, and AddTaskBase and RemoveTaskBase change
 * both together. Who performs a task is recorded separately, and removing a task leaves that
 * record until the next start or stop call for its id. Initialize creates the team lists, so it
 * has to run before a derived centre adds a task.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Match;

/// <summary>Keeps the published tasks and their performers. The centre of each mode decides which tasks exist.</summary>
public abstract class AbstractManagerAITacticsCenter : ITacticsCenter, IInitializable, IDisposable
{
    readonly Dictionary<ID, HashSet<ID>> _taskPerformers = [];
    readonly Dictionary<TeamNumber, List<TacticsTaskModel>> _teamTasks = [];
    readonly Dictionary<ID, TacticsTaskModel> _tacticsTasks = [];
    readonly IDGenerator _idGenerator = new();

    public IReadOnlyDictionary<TeamNumber, List<TacticsTaskModel>> TeamTasks => _teamTasks;

    protected static ReadOnlySpan<TeamNumber> Teams => [TeamNumber.First, TeamNumber.Second, TeamNumber.Default];

    [Inject]
    protected IProcessAggregator ProcessAggregator { get; private set; } = null!;

    public virtual void Initialize()
    {
        foreach (var team in Teams)
            _teamTasks[team] = [];
    }

    public virtual void Dispose()
    {
        _taskPerformers.Clear();
        ProcessAggregator.Uninit();
    }

    public bool ExistTask(ID taskID) => _tacticsTasks.ContainsKey(taskID);

    public bool TryGetValueTask(ID taskID, [MaybeNullWhen(false)] out TacticsTaskModel task) => _tacticsTasks.TryGetValue(taskID, out task);

    /// <summary>
    /// Performers are a set, so a repeated start by the same one counts once. For a task that is
    /// not published, nothing is recorded and any leftover performers are dropped.
    /// </summary>
    public void StartPerformedTask(ID taskID, ID performer)
    {
        if (!ExistTask(taskID))
            _taskPerformers.Remove(taskID);
        else if (_taskPerformers.TryGetValue(taskID, out var performers))
            performers.Add(performer);
        else
            _taskPerformers.Add(taskID, [performer]);
    }

    public void StopPerformedTask(ID taskID, ID performer)
    {
        if (ExistTask(taskID))
            _taskPerformers.GetValueOrDefault(taskID)?.Remove(performer);
        else
            _taskPerformers.Remove(taskID);
    }

    /// <summary>
    /// A set that becomes empty here stays in the dictionary, and GetPerformersTask gives 0 for it.
    /// </summary>
    public void StopAllPerformerTask(ID performer)
    {
        foreach (var (_, performers) in _taskPerformers)
            performers.Remove(performer);
    }

    public int GetPerformersTask(ID taskID) => _taskPerformers.GetValueOrDefault(taskID)?.Count ?? 0;

    public T CreateTacticsTask<T>()
        where T : TacticsTaskModel, new() => new() { ID = _idGenerator.GetID() };

    protected void AddTaskBase(TeamNumber team, TacticsTaskModel task)
    {
        // Add throws on a duplicate id, and as it comes first, the team's list is then still
        // unchanged.
        _tacticsTasks.Add(task.ID, task);
        _teamTasks[team].Add(task);
    }

    protected void RemoveTaskBase(TeamNumber team, TacticsTaskModel task)
    {
        _teamTasks[team].Remove(task);
        _tacticsTasks.Remove(task.ID);
    }
}
