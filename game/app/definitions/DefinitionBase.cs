using Engine;
using Game.Match;
using Newtonsoft.Json;

namespace Game.Definitions;

/// <summary>A definition that may stand in a scene. One that makes entities says which model and controller they get.</summary>
public abstract class DefinitionBase : IDefinition
{
    public string definitionId = "";

    public virtual string DefinitionId => definitionId;

    /// <summary>Where it stands; nowhere unless it is one of a scene's own.</summary>
    [JsonIgnore]
    public Transform? Place { get; set; }

    public virtual Type GetModelType() => throw new ArgumentException($"GetModelType. Can't get base model type!. Definition: {this}");

    public virtual ModelNetworkBase CreateModel() => throw new ArgumentException($"Please override method: {GetType()}.{nameof(CreateModel)}. Definition: {this}");

    public virtual Type GetControllerType() => throw new ArgumentException($"Can't get base controller type!. Definition: {this}");
}
