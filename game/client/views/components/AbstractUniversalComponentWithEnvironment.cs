/*
 * Init reads the environment once from a getter that must be bound beforehand, so a subclass that
 * overrides Init can use Environment only after calling the base.
 */
namespace Game.Components;

/// <summary>A component that asks its controller for its surroundings when it starts.</summary>
public abstract class AbstractUniversalComponentWithEnvironment<T> : AbstractUniversalComponent
{
    Func<T>? _environmentGetter;

    public T Environment { get; private set; } = default!;

    public IComponent BindEnvironmentGetter(Func<T> getter)
    {
        _environmentGetter = getter;
        return this;
    }

    public override void Init(UniversalComponentContainer container)
    {
        if (_environmentGetter is null)
            throw new InvalidOperationException($"{GetType().Name}. {Object.Name}. Environment getter is null");
        Environment =
            _environmentGetter() ?? throw new InvalidOperationException($"{GetType().Name}. {Object.Name}. Environment can't be null");
        base.Init(container);
    }

    public override void Uninit()
    {
        // Subscriptions end before Environment is cleared, so their handlers don't meet an empty
        // one.
        base.Uninit();
        // A new start needs BindEnvironmentGetter again, or Init throws.
        _environmentGetter = null;
        Environment = default!;
    }
}
