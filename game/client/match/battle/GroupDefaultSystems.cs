/*
 * Runs its systems in the order they were added; an exception from one skips the rest of that
 * pass.
 */
namespace Game.Match;

public class GroupDefaultSystems : ISystemsGroupOwner
{
    readonly List<ISystem> _systems = [];

    public void AddSystem(ISystem system) => _systems.Add(system);

    public void Execute()
    {
        foreach (var system in _systems)
            system.Execute();
    }

    public void Init() { }

    public void Uninit() => _systems.Clear();
}
