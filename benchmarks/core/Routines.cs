/*
 * Measures one update of a coroutine manager that holds 10,000 waiting routines. Start fills the
 * manager for the chosen kind of wait, and Tick then advances only the manual time provider that
 * the manager was given.
 */
using System.Collections;
using BenchmarkDotNet.Attributes;
using EngineCore.CoroutineSystem;

namespace Benchmarks.Core;

/// <summary>One tick of a scheduler whose routines all wait. It should take less than 0.5 ms and allocate nothing.</summary>
[MemoryDiagnoser]
[ShortRunJob]
public class Routines
{
    const int Count = 10_000;

    readonly TimeProviderManual _time = new(1 / 60f);

    [Params("seconds", "condition", "next tick", "nested")]
    public string WaitFor { get; set; } = "";

    [GlobalSetup]
    public void Start()
    {
        var manager = new CoroutineManager { TimeProvider = _time };
        for (var i = 0; i < Count; i++)
            manager.StartCoroutine(WaitFor == "nested" ? Nested() : Waits());
        // One update passes before measuring, so the creation of the wait objects is not counted.
        _time.Update();
    }

    [Benchmark]
    public void Tick() => _time.Update();

    IEnumerator Nested()
    {
        yield return Waits();
    }

    IEnumerator Waits()
    {
        object? wait = WaitFor switch
        {
            "condition" => new Never(),
            "next tick" => null,
            _ => new CoroutineSystemWaitForSeconds(1e9),
        };
        // Each routine yields one and the same wait object, so going round this loop allocates
        // nothing.
        while (true)
            yield return wait;
    }

    class Never : CustomWait
    {
        public override bool KeepWaiting => true;
    }
}
