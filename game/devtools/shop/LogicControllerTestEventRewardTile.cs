/*
 * Opens and closes the tile event's board through IsOpen, which F5 flips and other code can set
 * directly.
 */
namespace Game.DevTools;

/// <summary>F5 toggles the board of the tile event.</summary>
public class LogicControllerTestEventRewardTile(IManagerLogicController manager, World world) : LogicControllerKeys(world)
{
    LogicControllerEventTilesWindow _window = null!;

    public bool IsOpen
    {
        get;
        set
        {
            if (value)
                _window.Open();
            else
                _window.Close();
            field = value;
        }
    }

    protected override void CustomInit()
    {
        // Has to be started before IsOpen is first set, since the setter calls straight into it.
        _window = ControllerAggregator.StartInnerController<LogicControllerEventTilesWindow>(manager);
        Watch((Key.F5, () => IsOpen = !IsOpen));
    }
}
