namespace ApplicationSystems.DataModels;

/// <summary>What the player lacks.</summary>
public class ResultNoResources : IResultComponent
{
    /// <summary>Missing counts by item id.</summary>
    public readonly Dictionary<string, int> deficit = [];

    public ResultNoResources Add(string definition, int count)
    {
        deficit.Add(definition, count);
        return this;
    }
}

/// <summary>The seconds until the thing asked for becomes available.</summary>
public record ResultNoTime(long TimeSec) : IResultComponent;

/// <summary>What a command will do to the inventory.</summary>
public class ResultChangeResources : IResultComponent
{
    public List<Change> Changes { get; } = [];

    /// <summary>The count of an item before and after.</summary>
    public record Change(string Id, int Start, int End);
}
