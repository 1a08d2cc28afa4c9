using BenchmarkDotNet.Attributes;
using Core.EventSystem;

namespace Benchmarks.Core;

/// <summary>A dispatch to ten handlers. It should take less than 50 ns and allocate nothing.</summary>
[MemoryDiagnoser]
[ShortRunJob]
public class GameEvents
{
    readonly IGameEvent<GenericEventArg<int>> _event = new GameEvent<GenericEventArg<int>>();
    readonly GenericEventArg<int> _args = new(1);

    [GlobalSetup]
    public void Subscribe()
    {
        for (var i = 0; i < 10; i++)
            _event.AddSubscription(new Listener().Hear);
    }

    [Benchmark]
    public void Dispatch() => _event.Dispatch(this, _args);

    class Listener
    {
        int _sum;

        public void Hear(object sender, GenericEventArg<int> args) => _sum += args.Value;
    }
}
