/*
 * Checks that closing a controller also closes the controllers inside it, once each and children
 * first, even if one of them throws. Screen covers logic controllers, which live in a
 * ManagerLogicControllersContext and an aggregator; Body covers entity controllers, which live in
 * the small Registry below. Both write to the shared story when they close, and the tests compare
 * that list with the expected order.
 */
using Core.ErrorHandling;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using EngineCore.NotifierTypes;
using EngineCore.TaskSystem;

namespace Tests.Shell;

/// <summary>Whoever creates a controller disposes it, exactly once and together with all that it has started.</summary>
public class ControllerTests
{
    readonly List<string> _story = [];
    readonly Container _container = new();
    readonly ManagerLogicControllersContext _manager;

    /// <summary>
    /// Registers what the controllers need from the container. The manager comes last: it receives
    /// the container itself and is then registered in it, so that screens can ask for it.
    /// </summary>
    public ControllerTests()
    {
        var errorHandler = new ErrorHandler();
        _container.Given<IErrorHandler>(errorHandler).AsSelf();
        _container.Given<ICoroutineManager>(new CoroutineManager { TimeProvider = new TimeProviderManual(0.1f) });
        _container.Single<TaskManagersHolder>().As<ITaskManagersHolder>();
        _container.New<ProcessAggregator>().As<IProcessAggregator>();
        _container.Given(_story);
        _container.Given<IManagerLogicController>(_manager = new(_container));
    }

    class Screen(List<string> story, IManagerLogicController manager) : LogicControllerBase
    {
        public string Name = "";

        protected override void CustomInit() => story.Add($"{Name} opens");

        protected override void CustomUninit()
        {
            // Written before the exception, so that the story also holds the screen whose closing
            // fails.
            story.Add($"{Name} closes");
            if (Name == "broken")
                throw new IOException(Name);
        }

        public Screen Open(string name)
        {
            var inner = ControllerAggregator.CreateInnerController<Screen>(manager);
            // The name must be set between creation and Initialize, because CustomInit writes it
            // into the story.
            inner.Name = name;
            inner.Initialize();
            return inner;
        }
    }

    Screen OpenLobby()
    {
        var lobby = _manager.CreateController<Screen>();
        lobby.Name = "lobby";
        return lobby;
    }

    [Fact]
    public void AScreenClosesThoseInsideItWhateverOneOfThemThrows()
    {
        var lobby = OpenLobby();
        var shop = lobby.Open("shop");
        lobby.Open("broken").Open("inner");
        lobby.Open("armory");
        _story.Clear();

        // Closes the shop at once and takes it out of the lobby, so that it must not close again
        // with the lobby.
        lobby.ControllerAggregator.RemoveInnerController(shop);
        Assert.Equal("broken", Assert.Throws<IOException>(() => _manager.RemoveController(lobby)).Message);

        // Children close in the order they were opened, each after its own children: inner,
        // broken, armory, then the lobby. The exception from "broken" reaches the caller only
        // after all this.
        Assert.Equal(["shop closes", "inner closes", "broken closes", "armory closes", "lobby closes"], _story);
        Assert.Empty(_manager.Controllers);
    }

    [Fact]
    public void TheManagerClosesEachScreenOnce()
    {
        OpenLobby().Open("shop").Open("offer");
        OpenLobby();
        _story.Clear();

        // Two lobbies are open, the first with a shop that holds an offer. Disposal goes through
        // them in order, from the innermost screen outwards.
        _manager.Dispose();

        Assert.Equal(["offer closes", "shop closes", "lobby closes", "lobby closes"], _story);
    }

    class Entity : IModel
    {
        public ID ID { get; init; }
    }

    class Body(List<string> story) : ControllerBaseDefinitions<Entity, DefinitionComponented>
    {
        /// <summary>
        /// Passes the call on to the base class, so that a test can give a body a child from
        /// outside.
        /// </summary>
        public IControllerDef Carry(Registry registry, string what) => CreateInnerController(registry, what);

        protected override void CustomUninit()
        {
            story.Add(Definition.DefinitionId);
            if (Definition.DefinitionId == "broken")
                throw new IOException("jammed");
        }
    }

    class Registry(Container container) : IManagerController<IControllerDef>
    {
        public NotifierDictionary<ID, IControllerDef> Controllers { get; } = [];

        public IControllerDef CreateNetworkController(string definitionId, Action<IControllerDef>? hookBeforeInit = null)
        {
            var controller = container.Make<Body>();
            controller.Set(new DefinitionComponented { definitionId = definitionId });
            // IDs count up from 1: soldier 1, grenade 2, broken 3, rifle 4. They are unique
            // because the test creates all bodies before it removes one.
            controller.Set(new Entity { ID = new((ushort)(Controllers.Count + 1)) });
            hookBeforeInit?.Invoke(controller);
            controller.Init();
            // Added only after Init, under the ID that comes from the Entity set above.
            Controllers.Add(controller.ID, controller);
            return controller;
        }

        public IControllerDef CreateLocalController(string definitionId, Action<IControllerDef>? hookBeforeInit = null) =>
            CreateNetworkController(definitionId, hookBeforeInit);

        public void RemoveController(ID id)
        {
            var controller = Controllers[id];
            // Taken out before Uninit, so that the entry is gone even if Uninit throws.
            Controllers.Remove(id);
            controller.Uninit();
        }
    }

    [Fact]
    public void AnEntityTakesItsChildrenWithIt()
    {
        var registry = new Registry(_container);
        var soldier = (Body)registry.CreateNetworkController("soldier");
        var grenade = soldier.Carry(registry, "grenade");
        soldier.Carry(registry, "broken");
        soldier.Carry(registry, "rifle");

        soldier.RemoveInnerController(grenade.ID);
        // The exception of the child arrives wrapped in an ArgumentException, and GetBaseException
        // digs out the first cause.
        var error = Assert.Throws<ArgumentException>(() => registry.RemoveController(soldier.ID));

        Assert.Equal("jammed", error.GetBaseException().Message);
        // The grenade was removed earlier and does not close twice. The rifle and the soldier
        // still close after "broken" has thrown.
        Assert.Equal(["grenade", "broken", "rifle", "soldier"], _story);
        Assert.Empty(registry.Controllers);
    }
}
