/*
 * Runs the start-up of a set of services once. The constructor gives each service a priority from
 * a table of types, Add can append more with an explicit priority, and Initialize then runs them
 * all in order. After that call has begun, both Add and a second Initialize throw.
 */
using Core.ErrorHandling;

namespace App;

/// <summary>Initialises services by ascending priority, and in insertion order within a priority.</summary>
public class CustomInitializableManager(IReadOnlyList<IInitializable> initializables, IReadOnlyList<(Type Type, int Priority)> priorities)
{
    readonly List<InitializableInfo> _initializables =
    [
        .. initializables.Select(service => new InitializableInfo(service, FindPriority(service.GetType(), priorities))),
    ];
    bool _hasInitialized;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    record InitializableInfo(IInitializable Initializable, int Priority);

    public void Add(IInitializable initializable, int priority = 0)
    {
        AssertNotInitialized();
        _initializables.Add(new(initializable, priority));
    }

    /// <summary>Initialises all services and stops at the first failure.</summary>
    public void Initialize()
    {
        AssertNotInitialized();
        // Set before the loop, so a run that failed cannot be repeated, and a service cannot add
        // others while it is being initialised.
        _hasInitialized = true;
        // OrderBy is stable, so priorities 5, 0, -1, 0 run as -1, the first 0, the second 0, 5.
        foreach (var (initializable, _) in _initializables.OrderBy(info => info.Priority))
        {
            try
            {
                initializable.Initialize();
            }
            catch (Exception exception)
            {
                _errorHandler.Process(exception);
                throw new InvalidOperationException(
                    $"Error occurred while initializing IInitializable with type '{initializable.GetType()}'",
                    exception
                );
            }
        }
    }

    void AssertNotInitialized()
    {
        if (_hasInitialized)
            throw new InvalidOperationException("The services have been initialized already");
    }

    static int FindPriority(Type type, IEnumerable<(Type Type, int Priority)> priorities)
    {
        // An entry also matches through a base class or interface. No match gives 0, and matches
        // of 3 and 3 give 3, but 3 and 5 throw.
        var found = priorities.Where(entry => entry.Type.IsAssignableFrom(type)).Select(entry => entry.Priority).Distinct().ToArray();
        return found.Length < 2
            ? found.FirstOrDefault()
            : throw new ArgumentException($"{type.Name} has several priorities: {string.Join(", ", found)}");
    }
}
