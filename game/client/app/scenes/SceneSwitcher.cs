using EngineCore.TaskSystem;

namespace Client;

/// <summary>Knows the current scene manager, and runs the tasks that lead from one scene to the next.</summary>
public class SceneSwitcher(Container container, World world, IProcessAggregator processAggregator) : IDisposable
{
    int _runningTasks;

    public bool IsSwitching => _runningTasks > 0;

    /// <summary>Stays after it was uninitialised, until the next one is set. Setting one does not initialise it.</summary>
    public AbstractSceneManager? CurrentActiveScene
    {
        get;
        set
        {
            LoggerApplication.LogWarning($"SceneSwitcher set: {value?.GetType().FullName}");
            field = value;
            value?.SetContainer(container);
        }
    }

    /// <summary>Creates the manager of the scene in which the player is between matches.</summary>
    public Func<AbstractSceneManager> CreateLobby { get; set; } = () => new SceneLobby();

    /// <summary>A task has failed, so the current scene is missing or half built.</summary>
    public GameEvent<GameEventArgs> OnFailure { get; } = new();

    public string LoadedSceneName => world.Scene.Name;

    /// <summary>Runs a task that outlives the scene which asked for it.</summary>
    public void Run(BaseTask task)
    {
        _runningTasks++;
        task.OnComplete += (_, result) =>
        {
            _runningTasks--;
            if (result.Exception is not null)
                OnFailure.Dispatch(this, GameEventArgs.Empty);
        };
        processAggregator.RunTask(TaskPerformingMode.Sequence, task);
    }

    /// <summary>Replaces the loaded engine scene. The routine yields nothing but null, and fails if the scene cannot be built.</summary>
    public IEnumerator ChangeEngineScene(string sceneName)
    {
        var load = world.Load(sceneName);
        while (!load.IsDone)
            yield return null;
        if (load.Error is { } error)
            throw new InvalidOperationException($"The scene \"{sceneName}\" could not be loaded.", error);
    }

    public void Dispose()
    {
        processAggregator.Uninit();
        CurrentActiveScene?.Uninit();
    }
}
