using System.Reflection;

namespace Engine;

/// <summary>
/// The dependency-injection container of a role or battle. It creates services lazily, and starts and stops them in binding order. It is
/// not thread-safe.
/// </summary>
public sealed class Container
{
    readonly Container? _parent;
    readonly List<Binding> _bindings = [];
    readonly Dictionary<Type, List<Binding>> _names = [];

    /// <summary>The types under construction, innermost last. One that is already made is having its members injected.</summary>
    readonly List<(Type Type, bool IsMade)> _making;

    bool _isStopped;

    /// <summary>Creates an empty container. Services that it does not have come from its parent, if there is one.</summary>
    public Container(Container? parent = null)
    {
        _parent = parent;
        _making = parent?._making ?? [];
    }

    /// <summary>
    /// Binds a service that is made once, when it is first needed. Then say by which types it is found, for example with
    /// <see cref="Binding.AsAll"/>.
    /// </summary>
    public Binding Single<T>()
        where T : class => Bind(typeof(T), isSingle: true, null);

    /// <summary>
    /// Binds a service that is made anew at each request. Then say by which types it is found, for example with
    /// <see cref="Binding.AsSelf"/>.
    /// </summary>
    public Binding New<T>()
        where T : class => Bind(typeof(T), isSingle: false, null);

    /// <summary>Binds an object that exists already. It is found by the type it is given as; more names can be added.</summary>
    public Binding Given<T>(T instance)
        where T : class
    {
        ArgumentNullException.ThrowIfNull(instance);
        var binding = Bind(instance.GetType(), isSingle: true, instance);
        Name(typeof(T), binding);
        return binding;
    }

    /// <summary>The service of a type. Fails if there is none, or more than one.</summary>
    public T Resolve<T>()
        where T : class => (T)Resolve(typeof(T));

    /// <summary>The service of a type. Fails if there is none, or more than one.</summary>
    public object Resolve(Type type) =>
        Find(type) ?? throw new InvalidOperationException($"Nothing is bound as {DisplayName(type)}.{RequestChain()}");

    /// <summary>The service of a type, or null if there is none. Fails if there are several.</summary>
    public T? TryResolve<T>()
        where T : class => (T?)Find(typeof(T));

    /// <summary>All services of a type in the order of their binding, the parent's last.</summary>
    public List<T> ResolveAll<T>()
        where T : class
    {
        var all = new List<T>();
        for (var at = this; at is not null; at = at._parent)
            if (at._names.TryGetValue(typeof(T), out var bindings))
                foreach (var binding in bindings.ToArray())
                    all.Add((T)binding.Get(this));
        return all;
    }

    /// <summary>Makes an object, bound or not: constructor, then marked fields and properties, then marked methods. Arguments given by hand go first.</summary>
    public T Make<T>(params object[] given)
        where T : class => (T)Make(typeof(T), given, null);

    /// <summary>Makes an object of a type known only at run time.</summary>
    public object Make(Type type, params object[] given) => Make(type, given, null);

    /// <summary>Fills the marked members of an object that exists already, then calls its marked methods. Makes no garbage.</summary>
    public void Inject(object target)
    {
        var recipe = Recipe.For(target.GetType());
        foreach (var field in recipe.Fields)
            field.SetValue(target, ResolveFor(field.FieldType, target, field));
        foreach (var property in recipe.Properties)
            property.SetValue(target, ResolveFor(property.PropertyType, target, property));
        foreach (var (invoker, needs) in recipe.Methods)
            switch (needs.Length)
            {
                case 0:
                    invoker.Invoke(target);
                    break;
                case 1:
                    invoker.Invoke(target, Resolve(needs[0]));
                    break;
                case 2:
                    invoker.Invoke(target, Resolve(needs[0]), Resolve(needs[1]));
                    break;
                default:
                    invoker.Invoke(target, new Span<object?>([.. needs.Select(Resolve)]));
                    break;
            }
    }

    /// <summary>
    /// Initialises, in the order of binding, every service that is bound to all its interfaces and is <see cref="IInitializable"/>;
    /// makes those that do not exist yet. The first failure ends the start and goes to the caller. Fails if a single service
    /// needs a start but is bound so that it would get none; see <see cref="Binding.StartedByOwner"/>.
    /// </summary>
    public void Start()
    {
        // A service may bind others while it starts; they follow.
        for (var i = 0; i < _bindings.Count; i++)
            if (_bindings[i] is { HasAllInterfaces: true } binding && binding.Type.IsAssignableTo(typeof(IInitializable)))
                ((IInitializable)binding.Get(this)).Initialize();
        if (_bindings.Find(binding => binding.IsNeverStarted) is { } forgotten)
            throw new InvalidOperationException(
                $"{DisplayName(forgotten.Type)} would never be started. Bind it with AsAll() or AsInterfaces(), or mark it StartedByOwner()."
            );
    }

    /// <summary>
    /// Disposes, in reverse order of binding, every existing service that is bound to all its interfaces and is disposable. All are
    /// disposed, whatever one of them throws; then the first error is raised. A second stop is refused.
    /// </summary>
    public void Stop()
    {
        Exception? first = null;
        Stop(error => first ??= error);
        if (first is not null)
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(first);
    }

    /// <summary>Like <see cref="Stop()"/>, but hands each error to the caller.</summary>
    public void Stop(Action<Exception> onError)
    {
        if (_isStopped)
            throw new InvalidOperationException("The container has been stopped already.");
        _isStopped = true;
        foreach (var binding in _bindings.AsEnumerable().Reverse())
        {
            if (binding is not { HasAllInterfaces: true, Instance: IDisposable service })
                continue;
            try
            {
                service.Dispose();
            }
            catch (Exception error)
            {
                onError(error);
            }
        }
    }

    /// <summary>Forgets all bindings. Nothing of this container resolves afterwards.</summary>
    public void UnbindAll()
    {
        _bindings.Clear();
        _names.Clear();
    }

    Binding Bind(Type type, bool isSingle, object? instance)
    {
        var binding = new Binding(this, type, isSingle, instance);
        _bindings.Add(binding);
        return binding;
    }

    internal void Name(Type name, Binding binding)
    {
        if (!_names.TryGetValue(name, out var bindings))
            _names[name] = bindings = [];
        if (!bindings.Contains(binding))
            bindings.Add(binding);
    }

    object? Find(Type type)
    {
        if (type == typeof(Container))
            return this;
        for (var at = this; at is not null; at = at._parent)
            if (at._names.TryGetValue(type, out var bindings))
                return bindings.Count == 1
                    ? bindings[0].Get(this)
                    : throw new InvalidOperationException(
                        $"Several services are bound as {DisplayName(type)}: {string.Join(", ", bindings.Select(binding => DisplayName(binding.Type)))}.{RequestChain()}"
                    );
        return null;
    }

    bool Knows(Type type)
    {
        if (type == typeof(Container))
            return true;
        for (var at = this; at is not null; at = at._parent)
            if (at._names.ContainsKey(type))
                return true;
        return false;
    }

    internal object Make(Type type, object[] given, Action<object>? made)
    {
        if (_making.Contains((type, false)))
            throw CycleError(type);
        _making.Add((type, false));
        try
        {
            var (constructor, arguments) = ChooseConstructor(type, given);
            var instance = constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
            _making[^1] = (type, true);
            made?.Invoke(instance);
            Inject(instance);
            return instance;
        }
        finally
        {
            _making.RemoveAt(_making.Count - 1);
        }
    }

    (ConstructorInfo, object?[]) ChooseConstructor(Type type, object[] given)
    {
        Type? missing = null;
        foreach (var constructor in Recipe.For(type).Constructors)
        {
            var parameters = constructor.GetParameters();
            var arguments = new object?[parameters.Length];
            var left = given.ToList();
            var isComplete = true;
            for (var i = 0; i < parameters.Length && isComplete; i++)
            {
                var handed = left.FindIndex(parameters[i].ParameterType.IsInstanceOfType);
                if (handed >= 0)
                {
                    arguments[i] = left[handed];
                    left.RemoveAt(handed);
                }
                else if (!Knows(parameters[i].ParameterType) && !parameters[i].HasDefaultValue)
                {
                    missing ??= parameters[i].ParameterType;
                    isComplete = false;
                }
            }
            if (!isComplete || left.Count > 0)
                continue;
            for (var i = 0; i < parameters.Length; i++)
                arguments[i] ??= Knows(parameters[i].ParameterType) ? Resolve(parameters[i].ParameterType) : parameters[i].DefaultValue;
            return (constructor, arguments);
        }
        var why =
            type.IsAbstract ? "it is abstract"
            : missing is not null ? $"its constructor needs {DisplayName(missing)}, which is not bound"
            : given.Length > 0 ? "no constructor takes the explicit arguments"
            : "it has no public constructor";
        throw new InvalidOperationException($"{DisplayName(type)} can't be made: {why}.{RequestChain()}");
    }

    object ResolveFor(Type type, object target, MemberInfo member) =>
        Find(type)
        ?? throw new InvalidOperationException(
            $"Nothing is bound as {DisplayName(type)}, which {DisplayName(target.GetType())}.{member.Name} needs.{RequestChain()}"
        );

    internal InvalidOperationException CycleError(Type type) =>
        new(
            $"Circular dependency: {string.Join(" → ", _making.Select(making => making.Type).SkipWhile(making => making != type).Append(type).Select(DisplayName))}. Break the cycle with an [Inject] member on a singleton."
        );

    string RequestChain() =>
        _making.Count == 0 ? "" : $" Asked for by {string.Join(" → ", _making.Select(making => DisplayName(making.Type)))}.";

    static string DisplayName(Type type) =>
        type.IsGenericType ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(DisplayName))}>" : type.Name;
}
