using Core.ErrorHandling;

namespace Game.Match;

/// <summary>
/// Bakes one navigation mesh over the server's whole level. The work is done on another thread, so it does not delay the start of
/// the battle; until it is done, bots find no paths.
/// </summary>
public class ManagerNavigation(World world, IErrorHandler errorHandler) : IInitializable, IDisposable
{
    WalkableArea? _area;

    public Task Baking { get; private set; } = Task.CompletedTask;

    public void Initialize()
    {
        _area = world
            .Create("Navigation")
            .Add<WalkableArea>(area => area.Layers = Layers.Of(PhysicsLayers.ServerLevel, PhysicsLayers.Edges));
        Baking = _area.Bake(world.Scene.Roots);
        Baking.ContinueWith(
            failed => world.Post(() => errorHandler.Process(failed.Exception!)),
            CancellationToken.None,
            TaskContinuationOptions.OnlyOnFaulted,
            TaskScheduler.Default
        );
    }

    public void Dispose() => _area?.Object.Destroy();
}
