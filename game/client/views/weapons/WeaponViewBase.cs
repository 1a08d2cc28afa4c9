using EngineCore.TaskSystem;
using Game.Utilities;

namespace Client.Views;

/// <summary>The root of a weapon template. All that the weapon does comes from the components beside it.</summary>
public abstract class WeaponViewBase<TComponent> : Component
    where TComponent : WeaponComponentBase
{
    [Inject]
    readonly Container _container = null!;

    [Inject]
    readonly ManagerContainerMetaCalculator _metaCalculator = null!;

    readonly List<TComponent> _components = [];
    bool _componentsIsInited;

    public DefinitionWeapon Definition { get; private set; } = null!;

    /// <summary>Seconds between two shots at the weapon's level. Tracers, sounds, flashes and recoil keep this pace.</summary>
    public float ShotInterval { get; private set; }

    protected List<TComponent> Components => _components;

    /// <summary>The first component of a class or interface, or null.</summary>
    public T? GetCustomComponent<T>()
        where T : class
    {
        foreach (var component in _components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>Appends all components of a class or interface to the list, in their order.</summary>
    public List<T> GetCustomComponents<T>(List<T>? into = null)
    {
        into ??= [];
        into.AddRange(_components.OfType<T>());
        return into;
    }

    public virtual void Uninit()
    {
        var release = new Release();
        foreach (var component in _components)
            release.Try(static ending => ending.Uninit(), component);
        release.RaiseFirstError();
    }

    /// <summary>Collects and injects the components; the caller starts them.</summary>
    protected void Prepare(ModelWeapon model, DefinitionWeapon definition)
    {
        Definition = definition;
        var info = _metaCalculator.Calculator.GetWeaponInfo(definition.DefinitionId, model.Level.Value);
        ShotInterval = Utils.Weapons.CalcDelayAttackPerSeconds(info.AttackPerSeconds);
        if (!_componentsIsInited)
            Object.GetAll(_components);
        _componentsIsInited = true;
        foreach (var component in _components)
            _container.Inject(component);
    }
}
