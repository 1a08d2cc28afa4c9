using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Engine.Desktop;
using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Tests.EngineLayer.WindowFirst", "Tests")]

namespace Tests.EngineLayer;

/// <summary>The one window that all tests of pictures share, on the thread that it belongs to.</summary>
public sealed class TestWindow : IDisposable
{
    readonly BlockingCollection<Action> _work = [];
    readonly Thread _thread;

    public TestWindow()
    {
        _thread = new Thread(() =>
        {
            foreach (var act in _work.GetConsumingEnumerable())
                act();
        });
        _thread.Start();
        Do(() => Window = new Window("Tests"));
    }

    public Window Window { get; private set; } = null!;

    /// <summary>Does something where the window can be used. What is thrown there comes out here.</summary>
    public void Do(Action act)
    {
        var done = new TaskCompletionSource();
        _work.Add(() =>
        {
            try
            {
                act();
                done.SetResult();
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        try
        {
            done.Task.Wait();
        }
        catch (AggregateException error)
        {
            ExceptionDispatchInfo.Throw(error.InnerException!);
        }
    }

    public void Dispose()
    {
        Do(Window.Dispose);
        _work.CompleteAdding();
        _thread.Join();
    }
}

/// <summary>Tests that need the window stand in this collection: then they run one after another.</summary>
[CollectionDefinition(Name)]
public sealed class WindowTests : ICollectionFixture<TestWindow>
{
    public const string Name = "Window";
}

/// <summary>The pictures take longest and wait for each other: begun last, they would keep all others waiting for the end.</summary>
public sealed class WindowFirst : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(collection => collection.DisplayName == WindowTests.Name);
}
