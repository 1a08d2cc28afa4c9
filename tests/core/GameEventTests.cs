/*
 * Checks how GameEvent treats its subscriptions when they change or fail during a dispatch, and
 * how it finds the one to remove. Handlers add names to a shared list, and a later dispatch
 * reveals which subscriptions are left.
 */
using Core.EventSystem;

namespace Tests.Core;

public class GameEventTests
{
    readonly GameEvent<int> _event = new();
    readonly List<string> _calls = [];

    [Fact]
    public void ADispatchCallsTheHandlersItBeganWith()
    {
        MessageHandler<int> c = (_, _) => _calls.Add("c");
        MessageHandler<int> d = (_, _) => _calls.Add("d");
        _event.AddSubscription((_, _) => _calls.Add("a"));
        _event.AddSubscription(
            (_, _) =>
            {
                // The running dispatch must not notice these changes, so c is still called and d
                // is not. The second dispatch adds d once more, but that copy would first be heard
                // in a third.
                _calls.Add("b");
                _event.RemoveSubscription(c);
                _event.AddSubscription(d);
            }
        );
        _event.AddSubscription(c);

        _event.Dispatch(this, 1);
        Assert.Equal(["a", "b", "c"], _calls);

        _calls.Clear();
        _event.Dispatch(this, 2);
        Assert.Equal(["a", "b", "d"], _calls);
    }

    [Fact]
    public void AThrowingHandlerEndsTheDispatchAndKeepsEverySubscription()
    {
        // The flag lets the same handler succeed later, which proves that neither it nor c was
        // dropped.
        var broken = true;
        _event.AddSubscription((_, _) => _calls.Add("a"));
        _event.AddSubscription(
            (_, _) =>
            {
                if (broken)
                    throw new InvalidOperationException("b");
            }
        );
        _event.AddSubscription((_, _) => _calls.Add("c"));

        Assert.Throws<InvalidOperationException>(() => _event.Dispatch(this, 1));
        Assert.Equal(["a"], _calls);

        broken = false;
        _event.Dispatch(this, 2);
        Assert.Equal(["a", "a", "c"], _calls);
    }

    [Fact]
    public void AHandlerMadeAnewRemovesTheLastEqualSubscription()
    {
        var other = new Listener("other", _calls);
        var twice = new Listener("twice", _calls);
        _event.AddSubscription(twice.Hear);
        _event.AddSubscription(other.Hear);
        _event.AddSubscription(twice.Hear);

        // Each mention of twice.Hear is a new delegate, equal by target and method. Removing the
        // last match leaves twice, other; removing the first would leave other, twice. The
        // stranger shares the method but not the target, so it removes nothing.
        _event.RemoveSubscription(twice.Hear);
        ((IGameEvent)_event).RemoveSubscription(new MessageHandler<int>(new Listener("stranger", _calls).Hear));
        _event.Dispatch(this, 1);

        Assert.Equal(["twice", "other"], _calls);
    }

    class Listener(string name, List<string> calls)
    {
        public void Hear(object sender, int args) => calls.Add(name);
    }
}
