namespace Game.Match;

/// <summary>A battle system that runs at every fixed step.</summary>
public interface ISystem
{
    void Execute();
}

/// <summary>Systems that are executed together.</summary>
public interface ISystemsGroupOwner
{
    void Execute();
    void Init();
    void Uninit();
}

/// <summary>Runs groups of systems in registration order at each tick of its time provider.</summary>
public class SystemExecutor(ITimeProvider timeProvider) : IInitializable, IDisposable
{
    readonly List<ISystemsGroupOwner> _groups = [];

    public void AddGroup(ISystemsGroupOwner group) => _groups.Add(group);

    /// <summary>For a system that belongs to no group of its own.</summary>
    public void AddSystem(ISystem system)
    {
        var group = _groups.OfType<GroupDefaultSystems>().FirstOrDefault();
        if (group is null)
            AddGroup(group = new());
        group.AddSystem(system);
    }

    public void Initialize()
    {
        timeProvider.OnUpdate += HandleOnUpdate;
        foreach (var group in _groups)
            group.Init();
    }

    public void Dispose()
    {
        timeProvider.OnUpdate -= HandleOnUpdate;
        foreach (var group in _groups)
            group.Uninit();
    }

    void HandleOnUpdate()
    {
        foreach (var group in _groups)
            group.Execute();
    }
}
