using Game.Client;

namespace ApplicationSystems;

/// <summary>Opens the boxes that are left in the inventory, for example because the game was closed right after a purchase.</summary>
public class LogicControllerOpenBoxWatchDog(IModelPlayerState player, IDefinitionHolder definitions) : LogicControllerBase
{
    /// <summary>Leaves a purchase the time to open its own boxes.</summary>
    const int DelaySeconds = 3;

    LogicControllerShopItemAggregator _aggregator = null!;

    public void Setup(LogicControllerShopItemAggregator aggregator) => _aggregator = aggregator;

    protected override void CustomInit() =>
        ProcessAggregator!.RegisterIEnumerateProcessor(
            Watch([.. definitions.HardGetAllComponents<ItemUseImmediately>().Where(use => use.Component.enable).Select(use => use.Id)])
        );

    IEnumerator Watch(List<string> boxIds)
    {
        while (true)
        {
            yield return null;
            foreach (var id in boxIds)
            {
                if (!IsOwned(id))
                    continue;
                yield return new CoroutineSystemWaitForSeconds(DelaySeconds);
                if (!IsOwned(id))
                    continue;
                var handler = _aggregator.GetHandler(id);
                yield return handler.Run();
                if (handler.Result is not { IsDone: true })
                    LoggerShop.LogWarning($"Purchase fail:{handler.Result?.Message ?? handler.EventArgsComplete?.Exception?.Message}");
            }
        }
    }

    bool IsOwned(string id) => player.PlayerState.FindItem(id)?.count.Value > 0;
}
