/*
 * Copies the tutorial template, builds a behaviour tree from it and steps the tree in a coroutine
 * until the tutorial ends. The graph's actions reach this controller through the context on the
 * tree's board: EndFsm ends the tutorial normally, Process after a failure. Both only drop _tutor,
 * which makes IsRunning false; Run sees that after the current step and stops the tree.
 */
using Core.StateMachine;
using EngineCore.TaskSystem;
using Game.Client;
using Game.Core.Shared;

namespace Client;

/// <summary>Runs the tutorial's graph, one step a frame, and lends it the client's services.</summary>
public class LogicControllerFsmTest(IDefinitionHolder definitions, Container container, World world)
    : LogicControllerBase,
        IErrorHandler,
        IFsmEventHandler
{
    /// <summary>
    /// Each type is both the key under which actions look a service up and the type the container
    /// resolves. An action that needs another service needs its type added here.
    /// </summary>
    static readonly Type[] _services =
    [
        typeof(IDefinitionHolder),
        typeof(ModelMetaSession),
        typeof(GUIManager),
        typeof(ManagerContextSelections),
        typeof(ManagerContextMarker),
        typeof(IModelPlayerState),
        typeof(ManagerLocalization),
        typeof(IManagerSharedLogicClient),
    ];

    TutorialGraph? _tutor;
    BehaviourTree? _tree;

    public bool IsRunning => _tutor is not null;

    /// <summary>A failed action ends the tutorial, so that it cannot leave the player behind the fader.</summary>
    public void Process(Exception exception)
    {
        world.Host.Console.Exception(exception);
        DestroyTutor();
    }

    public void EndFsm()
    {
        DestroyTutor();
        LoggerApplication.LogWarning("EndFsm");
    }

    protected override void CustomInit()
    {
        LoggerApplication.LogDebug("LogicControllerFsmTest CustomInit");
        var context = new ContextComponented();
        context.AddComponent(typeof(IErrorHandler), this);
        context.AddComponent(typeof(IFsmEventHandler), this);
        foreach (var service in _services)
            context.AddComponent(service, container.Resolve(service));
        _tutor = world.Copy(((DefinitionTutorial)definitions[DefinitionTutorial.Id]).template);
        _tree = new(_tutor.CreateRoot(), this, new(), world.Host.Random);
        // Has to precede the task that starts the tree, because the actions read their services
        // from this variable in Init.
        _tree.Board.Set(TutorialGraph.ContextVariable, context);
        ProcessAggregator!.RunTask(TaskPerformingMode.Sequence, new DoIEnumeratorTask().SetContent(() => Run(_tree)), Process);
    }

    protected override void CustomUninit()
    {
        LoggerApplication.LogDebug("LogicControllerFsmTest CustomUninit");
        DestroyTutor();
        // Run may get no further step after this, so the tree is stopped here as well; StopGraph
        // does nothing if it has stopped already.
        StopGraph();
        container.Resolve<ManagerContextSelections>().DisposeAll();
    }

    /// <summary>The graph is stopped here, after its step, because its own actions ask for the end.</summary>
    IEnumerator Run(BehaviourTree tree)
    {
        tree.Start();
        while (IsRunning)
        {
            // The wait comes first, so the first Update falls in the frame after Start.
            yield return null;
            tree.Update(ProcessAggregator!.DeltaTime);
        }
        StopGraph();
    }

    void StopGraph()
    {
        if (_tree is { IsRunning: true })
            _tree.Stop(success: false);
    }

    void DestroyTutor()
    {
        // Both the end of the tutorial and CustomUninit come through here, so a copy that is
        // already gone must be tolerated.
        if (_tutor.Exists())
            _tutor.Object.Destroy();
        _tutor = null;
    }
}
