/*
 * Ends at once with a MiscError that names the product; since it accepts every id, it has to be
 * asked after the other handlers.
 */
using Game.Core.Shared;

namespace Game.Client;

/// <summary>Fails for every item that no other handler takes.</summary>
public class PurchaseDefaultHandler : PurchaseRequestTask
{
    public override bool CanHandle(string productId) => true;

    public override PurchaseRequestTask Clone() => new PurchaseDefaultHandler();

    protected override IEnumerator Execute()
    {
        Result = new SlExecutionResultExtended(ExecutionResult.MiscError, $"Handler for:{ProductId} not found!");
        yield break;
    }
}
