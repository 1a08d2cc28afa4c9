/*
 * Runs the shop window with an item aggregator beside it and opens or closes it through IsOpen,
 * which the keys and other code set alike. Calculator must be assigned before CustomInit starts
 * the shop, because it is handed over only there.
 */
using Game.Client;

namespace Game.DevTools;

/// <summary>The shop window without the lobby and without previews. F5 toggles it and F6 closes it.</summary>
public class LogicControllerTestShop(IManagerLogicController manager, World world) : LogicControllerKeys(world)
{
    LogicControllerShopNew _shop = null!;

    /// <inheritdoc cref="LogicControllerShopNew.Calculator"/>
    public IShopItemsCalculator? Calculator { get; set; }

    public bool IsOpen
    {
        get;
        // The old value is not compared, so F6 on a closed shop calls Close again.
        set
        {
            if (value)
                _shop.Open();
            else
                _shop.Close();
            field = value;
        }
    }

    protected override void CustomInit()
    {
        var aggregator = ControllerAggregator.StartInnerController<LogicControllerShopItemAggregator>(manager);
        _shop = ControllerAggregator.StartInnerController<LogicControllerShopNew>(
            manager,
            shop =>
            {
                shop.Setup(null, aggregator);
                shop.Calculator = Calculator;
            }
        );
        Watch((Key.F5, () => IsOpen = !IsOpen), (Key.F6, () => IsOpen = false));
    }
}
