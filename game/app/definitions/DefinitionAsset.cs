using Game.Match;
using Newtonsoft.Json;

namespace Game.Definitions;

/// <summary>A definition that is pure data: nothing in a match is made from it.</summary>
public abstract class DefinitionAsset : IDefinition
{
    [JsonProperty("definitionId")]
    public string DefinitionId { get; init; } = "";

    public virtual Type GetModelType() => throw new NotImplementedException();

    public virtual ModelNetworkBase CreateModel() => throw new NotImplementedException();

    public virtual Type GetControllerType() => throw new NotImplementedException();
}
