namespace Game.Match;

/// <summary>Publishes prioritised tasks for each team's bots. Performers are identified by the id of their brain.</summary>
public interface ITacticsCenter
{
    /// <summary>Each team's tasks, in the order of publication.</summary>
    IReadOnlyDictionary<TeamNumber, List<TacticsTaskModel>> TeamTasks { get; }

    /// <summary>True while the task is published.</summary>
    bool ExistTask(ID taskID);

    void StartPerformedTask(ID taskID, ID performer);

    void StopPerformedTask(ID taskID, ID performer);

    void StopAllPerformerTask(ID performer);

    /// <summary>The number of the task's performers.</summary>
    int GetPerformersTask(ID taskID);

    /// <summary>A task with a fresh id, which is not published.</summary>
    T CreateTacticsTask<T>()
        where T : TacticsTaskModel, new();
}
