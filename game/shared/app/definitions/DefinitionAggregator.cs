using System.Diagnostics.CodeAnalysis;

namespace Game.Definitions;

/// <summary>All definitions that an application knows: those added by code, those of the project, and those of the scene while one is attached.</summary>
public class DefinitionAggregator(DefinitionHolderProject definitionHolderProject, DefinitionHolderManual definitionHolderManual)
    : IDefinitionHolder
{
    DefinitionHolderScene? _definitionHolderScene;

    DefinitionHolderScene? Scene => _definitionHolderScene.Exists() ? _definitionHolderScene : null;

    /// <summary>For an id in both, this returns the scene's definition and <see cref="TryGetDefinition"/> the project's.</summary>
    public IDefinition this[string definitionId] =>
        definitionHolderManual.TryGetDefinition(definitionId, out var definition)
        || Scene is { } scene && scene.TryGetDefinition(definitionId, out definition)
        || definitionHolderProject.TryGetDefinition(definitionId, out definition)
            ? definition
            : throw new ExceptionDefinition($"DefinitionId:{definitionId} not find!");

    /// <summary>Attaches a scene's definitions; null detaches them.</summary>
    public void SetSceneDefinitionHolder(DefinitionHolderScene? holder) => _definitionHolderScene = holder;

    public bool TryGetDefinition(string? definitionId, [MaybeNullWhen(false)] out IDefinition definition) =>
        definitionHolderManual.TryGetDefinition(definitionId, out definition)
        || definitionHolderProject.TryGetDefinition(definitionId, out definition)
        || Scene is { } scene && scene.TryGetDefinition(definitionId, out definition);

    public List<IDefinition> GetDefinitions(Type type) => [.. this.Select(entry => entry.Value).Where(type.IsInstanceOfType)];

    public IEnumerator<KeyValuePair<string, IDefinition>> GetEnumerator() =>
        definitionHolderManual
            .Concat(definitionHolderProject)
            .Concat(Scene ?? Enumerable.Empty<KeyValuePair<string, IDefinition>>())
            .GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
