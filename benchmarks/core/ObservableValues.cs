/*
 * Times an assignment to a NotifierProperty in three cases: a new value without listeners, an
 * equal value, and a new value with one listener.
 */
using BenchmarkDotNet.Attributes;
using Core.EventSystem;
using EngineCore.NotifierTypes;

namespace Benchmarks.Core;

[ShortRunJob]
[MemoryDiagnoser]
public class ObservableValues
{
    readonly NotifierProperty<int> _silent = new();
    readonly NotifierProperty<int> _heard = new();
    int _next;

    [GlobalSetup]
    public void Listen() => _heard.OnValueChanged.AddSubscription(Hear);

    [Benchmark]
    public void AssignWithoutListeners() => _silent.Value = ++_next;

    /// <summary>
    /// _next stays as it is, so repeated calls assign the same value.
    /// </summary>
    [Benchmark]
    public void AssignAnEqualValue() => _silent.Value = _next;

    [Benchmark]
    public void AssignWithOneListener() => _heard.Value = ++_next;

    static void Hear(object sender, GenericEventArg<int> args) { }
}
