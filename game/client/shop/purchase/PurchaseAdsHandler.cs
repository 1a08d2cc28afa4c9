/*
 * Plays an advertisement as a nested task and, if it was watched to its end, executes the reward
 * command and waits while that command is in progress. Other outcomes become a MiscError result
 * that names them.
 */
using Client;
using Game.Core.Shared;

namespace Game.Client;

/// <summary>Grants an item for watching a rewarded video to its end.</summary>
public class PurchaseAdsHandler(
    IManagerSharedLogicClient sharedLogic,
    IDefinitionHolder definitions,
    IAdvertisementApplicationLogic advertLogic,
    IAdvertisementManager adverts,
    World world
) : PurchaseRequestTask
{
    /// <summary>
    /// The reward command must be executable at this moment too, so the answer for the same product
    /// can change between calls.
    /// </summary>
    public override bool CanHandle(string productId) =>
        definitions.TryGetDataTypedComponent<ShopAdsItem>(productId, out _)
        && sharedLogic.CanExecuteCommand<CmdClientShopItemAdsReward>(new SharedArgsSimpleString(productId)).IsDone;

    public override PurchaseRequestTask Clone() => new PurchaseAdsHandler(sharedLogic, definitions, advertLogic, adverts, world);

    protected override IEnumerator Execute()
    {
        var watch = NestedTask(new DoWatchAdsTask(advertLogic, adverts));
        yield return watch.Run();
        if (watch.Result != WatchAdResultType.Finished)
        {
            Result = new SlExecutionResultExtended(ExecutionResult.MiscError, $"WatchResult:{watch.Result}");
            yield break;
        }
        world.Host.Console.Info("DoReward");
        // Result has to be set before the wait, because WaitForMaster polls it and ends at once on
        // null.
        Result = sharedLogic.ExecuteCommand<CmdClientShopItemAdsReward>(Args);
        yield return WaitForMaster();
    }
}
