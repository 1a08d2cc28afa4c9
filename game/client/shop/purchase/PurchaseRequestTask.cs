using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Game.Client;

/// <summary>One way of obtaining a shop item. The purchase chain keeps a prototype of each and hands out clones.</summary>
public abstract class PurchaseRequestTask : NestedTaskBase
{
    public string ProductId { get; private set; } = "";

    /// <summary>Null until the task has an outcome, and after a failure of the task itself.</summary>
    public SlExecutionResult? Result { get; protected set; }

    protected SharedArgsSimpleString Args => new(ProductId);

    public PurchaseRequestTask SetContent(string productId)
    {
        ProductId = productId;
        return this;
    }

    public abstract bool CanHandle(string productId);

    public abstract PurchaseRequestTask Clone();

    protected IEnumerator WaitForMaster()
    {
        while (Result?.GetResult() == ExecutionResult.ExecuteInProgress)
            yield return null;
    }
}
