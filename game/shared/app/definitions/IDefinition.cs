using Game.Match;

namespace Game.Definitions;

/// <summary>A piece of the game's content, found by its id. One that makes entities of a match says which model and controller they get.</summary>
public interface IDefinition
{
    string DefinitionId { get; }
    Type GetModelType();
    ModelNetworkBase CreateModel();
    Type GetControllerType();
}

/// <summary>A definition that adds further definitions to its holder.</summary>
public interface IDefinitionExtender
{
    List<IDefinition> ExtendDefinition { get; }
}
