using Newtonsoft.Json;

namespace ApplicationSystems.DataModels;

/// <summary>The player's second context. The master creates it anew at each login.</summary>
public class ModelPlayerStatistic : ISharedContext
{
    public List<BatchCommandArgs> requests = [];

    [JsonProperty("isDonater")]
    public readonly NotifierProperty<bool> isDonator = new();
}
