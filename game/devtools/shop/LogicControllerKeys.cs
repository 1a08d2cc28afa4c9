using System.Collections;

namespace Game.DevTools;

/// <summary>A developer controller that reacts to released keys.</summary>
public abstract class LogicControllerKeys(World world) : LogicControllerBase
{
    protected World World => world;

    /// <summary>Keys that are released in the same frame are handled in this order.</summary>
    protected void Watch(params (Key Key, Action Act)[] keys) => ProcessAggregator!.RegisterIEnumerateProcessor(Watching(keys));

    IEnumerator Watching((Key Key, Action Act)[] keys)
    {
        while (true)
        {
            foreach (var (key, act) in keys)
                if (world.Input.IsReleased(key))
                    act();
            yield return null;
        }
    }
}
