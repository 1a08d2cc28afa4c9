/*
 * Builds a container on top of the application's one, fills it with the lobby's services and takes
 * it down again. Initialize binds first and starts the container last, when the scene's
 * definitions are already in place. Dispose stops the services before it detaches those
 * definitions and unbinds.
 */
using EngineCore.TaskSystem;
using Game.Client;

namespace Client;

/// <summary>The composition root of the lobby. Its services live as long as the lobby scene.</summary>
public class ManagerContextLobby(Container appContext) : IInitializable, IDisposable
{
    /// <summary>
    /// The cast requires that the application's container resolves IDefinitionHolder to a
    /// DefinitionAggregator; anything else fails at construction.
    /// </summary>
    readonly DefinitionAggregator _definitions = (DefinitionAggregator)appContext.Resolve<IDefinitionHolder>();
    readonly IErrorHandler _errorHandler = appContext.Resolve<IErrorHandler>();
    readonly World _world = appContext.Resolve<World>();

    public Container Context { get; } = new(appContext);

    public void Initialize()
    {
        Context.Given(LogicCameraLobby.FindOrCreate(_world));
        Context.New<ProcessAggregator>().As<IProcessAggregator>();
        Context.Single<ManagerLogicControllersContext>().As<IManagerLogicController>().StartedByOwner();
        Context.Single<TaskManagersHolder>().As<ITaskManagersHolder>();
        LobbyServices.Bind(Context);
        AttachSceneDefinitions();
        Context.Single<AnalyticsBox>().AsAll();
        Context.Single<AnalyticsArmory>().AsAll();
        Context.Single<AnalyticsLobby>().AsAll();
        // One broken service must not keep the player out of the lobby.
        _errorHandler.ReportFailureOf(Context.Start);
    }

    public void Dispose()
    {
        Context.Stop(_errorHandler.Process);
        // The aggregator comes from the application's container, so unbinding the lobby's own
        // would leave the scene's holder in it.
        _definitions.SetSceneDefinitionHolder(null);
        Context.UnbindAll();
        LoggerApplication.LogDebug("Lobby context manager Dispose");
    }

    void AttachSceneDefinitions()
    {
        var holder = _world.Find<DefinitionHolderScene>()!;
        // A holder that already has the entry keeps it.
        if (!holder.TryGetDefinition(DefinitionSceneLobby.Id, out _))
            holder.definitionPrefabs.Add(
                DefinitionSceneLobby.Id,
                new DefinitionSceneLobby { viewDirParent = _world.Find("CharacterSpot")?.Transform }
            );
        _definitions.SetSceneDefinitionHolder(holder);
    }
}
