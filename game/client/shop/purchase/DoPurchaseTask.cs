using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Game.Client;

/// <summary>One purchase behind the busy lock. The caller lifts the lock.</summary>
public class DoPurchaseTask(Action<bool>? setHover, LogicControllerShopItemAggregator aggregator) : NestedTaskBase
{
    string _itemId = "";

    public SlExecutionResult? Result { get; private set; }

    public DoPurchaseTask SetId(string itemId)
    {
        _itemId = itemId;
        return this;
    }

    protected override IEnumerator Execute()
    {
        setHover?.Invoke(true);
        var handler = NestedTask(aggregator.GetHandler(_itemId));
        yield return handler.Run();
        Result = handler.Result;
    }
}
