/*
 * Sets the contract for game content: a definition has an id and tells which model and controller
 * its entity gets, and it may offer named components. Component lookups report a miss by returning
 * false, and the out value may then be null.
 */
using System.Diagnostics.CodeAnalysis;
using Game.Match;

namespace Game.Definitions;

/// <summary>A piece of the game's content, found by its id.</summary>
public interface IDefinition
{
    string DefinitionId { get; }
    Type GetModelType();
    ModelNetworkBase CreateModel();
    Type GetControllerType();
}

/// <summary>A named part of a definition.</summary>
public interface IDefinitionComponent
{
    string ComponentName { get; }
}

public interface IDefinitionComponented
{
    bool TryGetComponent(string componentName, [MaybeNullWhen(false)] out IDefinitionComponent component);
    bool TryGetComponent<T>(string componentName, [MaybeNullWhen(false)] out T component);
    bool TryGetTypedComponent<T>([MaybeNullWhen(false)] out T component);
    bool TryGetTypedComponent<T>(string componentName, [MaybeNullWhen(false)] out T component);
    bool TryGetComponentByType<T>([MaybeNullWhen(false)] out T component);
}
