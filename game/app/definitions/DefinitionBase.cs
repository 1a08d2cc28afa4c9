using Game.Match;

namespace Game.Definitions;

/// <summary>A definition that stands in a scene or a template. One that makes entities says which model and controller they get.</summary>
public abstract class DefinitionBase : IDefinition
{
    public string definitionId = "";

    public virtual string DefinitionId => definitionId;

    public virtual Type GetModelType() => throw new ArgumentException($"GetModelType. Can't get base model type!. Definition: {this}");

    public virtual ModelNetworkBase CreateModel() => throw new ArgumentException($"Please override method: {GetType()}.{nameof(CreateModel)}. Definition: {this}");

    public virtual Type GetControllerType() => throw new ArgumentException($"Can't get base controller type!. Definition: {this}");
}
