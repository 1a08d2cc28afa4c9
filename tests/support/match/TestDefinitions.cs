using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tests.Replication;

public sealed class TestDefinitions : IDefinitionHolder
{
    readonly Dictionary<string, IDefinition> _all = new IDefinition[]
    {
        new Entity<ModelCharacter>("character"),
        new Entity<ModelWeapon>("gun"),
        new Entity<ModelWeaponGrenadeHandThrower>("thrower"),
        new Entity<ModelRole>("role"),
        new Entity<ModelCapturePoint>("point"),
        new Entity<ModelMatchCapturePoint>("match"),
        new Componented("grenade", new Creator<ModelGrenadeProjectile>()),
        new Componented("heal", new Creator<ModelHealMapObject>()),
        new Componented("wall"),
    }.ToDictionary(definition => definition.DefinitionId);

    public IDefinition this[string definitionId] => _all[definitionId];

    public bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition) =>
        _all.TryGetValue(definitionId ?? "", out definition);

    public List<IDefinition> GetDefinitions(Type type) => [.. _all.Values.Where(type.IsInstanceOfType)];

    public IEnumerator<KeyValuePair<string, IDefinition>> GetEnumerator() => _all.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    class Entity<T> : DefinitionBase
        where T : ModelNetworkBase, new()
    {
        public Entity(string id) => definitionId = id;

        public override ModelNetworkBase CreateModel() => new T();
    }

    sealed class Creator<T> : IDefinitionGameModelCreator
        where T : ModelNetworkBase, new()
    {
        public string ComponentName => "gameModelCreator";

        public ModelNetworkBase Create() => new T();
    }

    sealed class Componented : DefinitionBase, IDefinitionComponented
    {
        public Componented(string id, params IDefinitionComponent[] components)
        {
            definitionId = id;
            Components = components.ToDictionary(component => component.ComponentName);
        }

        public IReadOnlyDictionary<string, IDefinitionComponent> Components { get; }
    }
}
