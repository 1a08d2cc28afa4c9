using Game.Match;
using Newtonsoft.Json;

namespace Game.Definitions;

/// <summary>
/// The base of all definitions. Files in content/definitions/ set its public members by name. Definitions of match entities also name their
/// model and controller types.
/// </summary>
public abstract class DefinitionBase : IDefinition
{
    [JsonIgnore]
    public string definitionId = "";

    public virtual string DefinitionId => definitionId;

    /// <summary>The definition's placement, if it belongs to a scene.</summary>
    [JsonIgnore]
    public Transform? Place { get; set; }

    public virtual Type GetModelType() => throw new ArgumentException($"GetModelType. Can't get base model type!. Definition: {this}");

    public virtual ModelNetworkBase CreateModel() =>
        throw new ArgumentException($"Please override method: {GetType()}.{nameof(CreateModel)}. Definition: {this}");

    public virtual Type GetControllerType() => throw new ArgumentException($"Can't get base controller type!. Definition: {this}");
}
