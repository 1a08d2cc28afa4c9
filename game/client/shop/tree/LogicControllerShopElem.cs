namespace Game.Client;

/// <summary>A group or tile of the open shop window.</summary>
public abstract class LogicControllerShopElem : LogicControllerBase
{
    public abstract string Id { get; }

    /// <summary>This node and all below it, parents first. The list is a snapshot, so the tree may change while it is walked.</summary>
    public virtual List<LogicControllerShopElem> GetNodes() => [this];
}
