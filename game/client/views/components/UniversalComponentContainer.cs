/*
 * Init gathers the components, injects them, then passes them one by one through the handler and
 * their own Init; Uninit stops them and makes a new Init possible. The first call that needs the
 * list builds it, even a lookup before Init, and later calls reuse it, so a component added to the
 * object afterwards is not found.
 */
namespace Game.Components;

/// <summary>Collects the components on its object, injects them, and starts and stops them together.</summary>
public class UniversalComponentContainer : Component
{
    [Inject]
    readonly Container _container = null!;

    readonly Dictionary<string, IComponent> _dictComponents = [];
    List<IComponent>? _components;
    bool _inited;

    /// <summary>The handler sees each component right before it starts.</summary>
    public void Init(Action<IComponent>? beforeInitHandler = null)
    {
        if (_inited)
            throw new InvalidOperationException($"{GetType().Name}.{Object.Name} already inited");
        var components = Collect();
        // A separate pass, so that a component which looks up another during its Init finds that
        // one's injected fields filled.
        foreach (var component in components)
            _container.Inject(component);
        foreach (var component in components)
        {
            // Components further down the list have not been through the handler when this one
            // starts.
            beforeInitHandler?.Invoke(component);
            component.Init(this);
        }
        _inited = true;
    }

    public void Uninit()
    {
        if (!_inited)
            return;
        foreach (var component in Collect())
            component.Uninit();
        _inited = false;
    }

    public T? GetCustomComponent<T>()
        where T : class
    {
        foreach (var component in Collect())
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>Fails if the component of that id is of another type.</summary>
    public T? GetCustomComponent<T>(string id)
        where T : class
    {
        // Called for its side effect: the dictionary is empty until the first collection.
        Collect();
        return (T?)_dictComponents.GetValueOrDefault(id);
    }

    public bool ExistComponent<T>()
        where T : class => GetCustomComponent<T>() is not null;

    /// <summary>True whatever the type of the component is.</summary>
    public bool ExistComponent(string id) => GetCustomComponent<IComponent>(id) is not null;

    List<IComponent> Collect()
    {
        if (_components is not null)
            return _components;
        var found = new List<IComponent>();
        Object.GetAll(found);
        _dictComponents.Clear();
        // Components without an id stay in the list, so they still start and stop. A repeated id
        // throws before the list is stored, so the next call collects again.
        foreach (var component in found)
            if (!string.IsNullOrEmpty(component.ID) && !_dictComponents.TryAdd(component.ID, component))
                throw new InvalidOperationException($"{GetType().Name}. {Object}, already exist component with id: {component.ID}");
        return _components = found;
    }
}
