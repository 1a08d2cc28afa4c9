namespace Engine;

/// <summary>One service of a container. All the types it is registered as resolve to the same binding.</summary>
public sealed class Binding
{
    readonly Container _container;
    readonly bool _isSingle;
    bool _isStartedByOwner;
    bool _isUnderConstruction;
    object? _instance;

    internal Binding(Container container, Type type, bool isSingle, object? instance)
    {
        _container = container;
        Type = type;
        _isSingle = isSingle;
        _instance = instance;
        _isStartedByOwner = instance is not null;
    }

    internal Type Type { get; }

    internal bool HasAllInterfaces { get; private set; }

    /// <summary>True for a single service that needs a start, which neither the container nor a declared owner would give it.</summary>
    internal bool IsNeverStarted => _isSingle && !_isStartedByOwner && !HasAllInterfaces && Type.IsAssignableTo(typeof(IInitializable));

    internal object? Instance => _instance;

    /// <summary>Found by its own type. Never started or stopped by the container.</summary>
    public Binding AsSelf() => Named(Type);

    /// <summary>Found by one type that it is or implements.</summary>
    public Binding As<T>()
    {
        if (!Type.IsAssignableTo(typeof(T)))
            throw new ArgumentException($"{Type.Name} is no {typeof(T).Name}.");
        return Named(typeof(T));
    }

    /// <summary>
    /// Found by each of its interfaces. The container starts it if it is <see cref="IInitializable"/> and disposes it if it is
    /// <see cref="IDisposable"/>.
    /// </summary>
    public Binding AsInterfaces()
    {
        HasAllInterfaces = true;
        foreach (var contract in Type.GetInterfaces())
            Named(contract);
        return this;
    }

    /// <summary>Found by its own type and each of its interfaces. Started and disposed as with <see cref="AsInterfaces"/>.</summary>
    public Binding AsAll() => AsSelf().AsInterfaces();

    /// <summary>Declares that whoever resolves this <see cref="IInitializable"/> service starts and stops it, not the container.</summary>
    public Binding StartedByOwner()
    {
        _isStartedByOwner = true;
        return this;
    }

    Binding Named(Type name)
    {
        _container.Name(name, this);
        return this;
    }

    /// <summary>Returns the service. Unless it is single, the asking container makes a new one.</summary>
    internal object Get(Container asking)
    {
        if (_instance is not null)
            return _instance;
        if (_isUnderConstruction)
            throw _container.CycleError(Type);
        _isUnderConstruction = true;
        try
        {
            if (!_isSingle)
                return asking.Make(Type);
            // The object is known before its members are filled, so services may need each other.
            _container.Make(Type, [], made => _instance = made);
            return _instance!;
        }
        catch
        {
            _instance = null;
            throw;
        }
        finally
        {
            _isUnderConstruction = false;
        }
    }
}
