/*
 * Builds the network models of a battle in a small container, with fixed definitions and helpers
 * that turn bytes into hex text and back. The constructor supplies the definitions and the short
 * id generator, starts the container, then creates the managers one after another and hands them
 * to the snapshot. Get returns the same manager that the snapshot holds, so a test can change a
 * model through Get and serialize it through Snapshot.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using App.Network;
using ApplicationSystems;
using Engine;
using Game.Definitions;
using Game.Match;

namespace Tests.Replication;

/// <summary>The models of one side of a battle, without the battle.</summary>
class BattleState<T> where T : AggregatorManagersNetworkModels, new()
{
    public BattleState()
    {
        Container.Given<IDefinitionHolder>(new TestDefinitions());
        Container.Single<ManagerServerGeneratorShortDefinitionID>().AsAll();
        Container.Start();
        Register<ManagerNetworkModelsWeapons>();
        Register<ManagerNetworkModelGlobalGameData>();
        Register<ManagerNetworkModelsCharacters>();
        Register<ManagerNetworkModelsRoles>();
        Register<ManagerNetworkModelsCapturePoints>();
        Register<ManagerNetworkModelsRespawn>();
        Register<ManagerNetworkModelsMatchCapturePoint>();
        Register<ManagerNetworkModelsMatchTeamFight>();
        Register<ManagerNetworkModelMatchResult>();
        Register<ManagerNetworkModelsMatchZombieEscape>();
        Register<ManagerNetworkModelsProjectiles>();
        Register<ManagerNetworkModelsMapObject>();
        // Both match models need an id that TestDefinitions knows; "match" is the key of its
        // ModelMatchCapturePoint entry, and the team fight borrows it.
        Get<ManagerNetworkModelsMatchCapturePoint>().Model.DefinitionID = "match";
        Get<ManagerNetworkModelsMatchTeamFight>().Model.DefinitionID = "match";
    }

    public Container Container { get; } = new();

    public T Snapshot { get; } = new();

    public TManager Get<TManager>() where TManager : class => Container.Resolve<TManager>();

    /// <summary>
    /// Single makes the container keep one instance, so the manager registered in the snapshot is
    /// the one that later calls of Get return.
    /// </summary>
    void Register<TManager>() where TManager : class, IManagerNetworkModels
    {
        Container.Single<TManager>().AsSelf();
        Snapshot.RegisterManager(Get<TManager>());
    }
}

sealed class TestDefinitions : IDefinitionHolder
{
    /// <summary>
    /// ToDictionary throws on a repeated id, so a new entry needs an id of its own. "wall" has no
    /// components and thus no model creator, unlike "grenade" and "heal".
    /// </summary>
    readonly Dictionary<string, IDefinition> _all = new IDefinition[]
    {
        new Entity<ModelCharacter>("character"), new Entity<ModelWeapon>("gun"), new Entity<ModelWeaponGrenadeHandThrower>("thrower"),
        new Entity<ModelRole>("role"), new Entity<ModelCapturePoint>("point"), new Entity<ModelMatchCapturePoint>("match"),
        new Componented("grenade", new Creator<ModelGrenadeProjectile>()), new Componented("heal", new Creator<ModelHealMapObject>()), new Componented("wall"),
    }.ToDictionary(definition => definition.DefinitionId);

    public IDefinition this[string definitionId] => _all[definitionId];

    /// <summary>
    /// Dictionary throws on a null key, so null is replaced before the lookup.
    /// </summary>
    public bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition) => _all.TryGetValue(definitionId ?? "", out definition);

    /// <summary>
    /// IsInstanceOfType also accepts derived classes and implemented interfaces, and the result is
    /// a new list that callers may change.
    /// </summary>
    public List<IDefinition> GetDefinitions(Type type) => [.. _all.Values.Where(type.IsInstanceOfType)];

    public IEnumerator<KeyValuePair<string, IDefinition>> GetEnumerator() => _all.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    class Entity<T> : DefinitionBase where T : ModelNetworkBase, new()
    {
        public Entity(string id) => definitionId = id;

        public override ModelNetworkBase CreateModel() => new T();
    }

    sealed class Creator<T> : IDefinitionGameModelCreator where T : ModelNetworkBase, new()
    {
        public string ComponentName => "gameModelCreator";

        public ModelNetworkBase Create() => new T();
    }

    sealed class Componented : DefinitionBase, IDefinitionComponented
    {
        /// <summary>
        /// Components are keyed by their own name, so two with the same name in one definition
        /// would throw.
        /// </summary>
        public Componented(string id, params IDefinitionComponent[] components) => (definitionId, Components) = (id, components.ToDictionary(component => component.ComponentName));

        public IReadOnlyDictionary<string, IDefinitionComponent> Components { get; }
    }
}

static class Wire
{
    /// <summary>
    /// Gives two upper-case digits for each byte written, so expected texts must use upper case
    /// too.
    /// </summary>
    public static string Hex(Action<SNetworkWriter> write)
    {
        SNetworkWriter writer = new();
        write(writer);
        return Convert.ToHexString(writer.ToArray());
    }

    public static SNetworkReader Reader(string hex) => new(Convert.FromHexString(hex));

    /// <summary>
    /// Id(258) is 0x0102 and appears in the hex texts as 0201, low byte first, which reveals a
    /// swapped byte order.
    /// </summary>
    public static ID Id(int number) => new((ushort)number);
}
