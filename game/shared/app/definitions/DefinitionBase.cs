using Engine;
using Game.Match;
using Newtonsoft.Json;

namespace Game.Definitions;

/// <summary>
/// The base of all definitions. Its public members are what a file in content/definitions/ may say of it, under the same names;
/// so a new class is all that a new kind needs. One that makes entities of a match says which model and controller they get.
/// </summary>
public abstract class DefinitionBase : IDefinition
{
    [JsonIgnore]
    public string definitionId = "";

    public virtual string DefinitionId => definitionId;

    /// <summary>Where it stands, if it is one of a scene's own.</summary>
    [JsonIgnore]
    public Transform? Place { get; set; }

    public virtual Type GetModelType() => throw new ArgumentException($"GetModelType. Can't get base model type!. Definition: {this}");

    public virtual ModelNetworkBase CreateModel() =>
        throw new ArgumentException($"Please override method: {GetType()}.{nameof(CreateModel)}. Definition: {this}");

    public virtual Type GetControllerType() => throw new ArgumentException($"Can't get base controller type!. Definition: {this}");
}
