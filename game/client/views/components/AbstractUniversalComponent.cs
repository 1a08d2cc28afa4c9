namespace Game.Components;

/// <summary>The base of the components in a <see cref="UniversalComponentContainer"/>.</summary>
public abstract class AbstractUniversalComponent : Component, IComponent
{
    public string ID { get; set; } = "";

    /// <summary>Its subscriptions end in <see cref="Uninit"/>.</summary>
    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    public virtual void Init(UniversalComponentContainer container) { }

    public virtual void Uninit() => SubscribeAggregator.Unsubscribe();

    /// <summary>A named value of a model, or null if the model has none of that type.</summary>
    protected static NotifierProperty<T>? FindValue<T>(ComponentedNetworkModel model, string key) =>
        (model.Components.ComponentsModels.GetSafe(key) as ModelComponentGeneric<T>)?.Value;

    protected InvalidOperationException MissingValue(string key) => new($"{GetType().Name}. {Object.Name}. The model has no \"{key}\".");
}
