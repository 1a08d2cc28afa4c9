using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Engine.Desktop;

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
        Do(() =>
        {
            Window = new Window("Tests");
            Devices = new DesktopDevices();
        });
    }

    public Window Window { get; private set; } = null!;

    /// <summary>Shared too, because only one listener gets the window's touches.</summary>
    public DesktopDevices Devices { get; private set; } = null!;

    /// <summary>Runs an action on the window's thread and rethrows its exception here.</summary>
    public void Do(Action act)
    {
        var done = new TaskCompletionSource();
        _work.Add(() =>
        {
            try
            {
                // Running the window lowers the quality on a software renderer; the next test must not inherit that.
                Window?.Quality = PictureQuality.Full;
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
