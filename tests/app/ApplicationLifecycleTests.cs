/*
 * Starts whole applications in a temporary game folder and checks the order in which their
 * services start and end, and how a failed start is reported. TestApplication binds small services
 * that write into one shared list, the story, which the tests compare with the expected order. Run
 * builds the application and steps the world until it has started or quits; End then shuts it
 * down. Failures are read from the application's Failure property and from the captured console.
 */
using System.Net;
using System.Net.Sockets;
using MasterServer;

namespace Tests.Shell;

/// <summary>A role starts its services in order and ends them in reverse order, or says why it can't.</summary>
public sealed class ApplicationLifecycleTests : IDisposable
{
    readonly TemporaryGame _game = new();
    /// <summary>
    /// Shared by the test and all services of its application. The tests clear it after the start
    /// when only the order of ending matters.
    /// </summary>
    readonly List<string> _story = [];

    public void Dispose() => _game.Dispose();

    class Service(List<string> story, string name) : IInitializable, IDisposable
    {
        public void Initialize()
        {
            // Recorded before the exception, so that the story also shows a start that failed.
            story.Add($"{name} starts");
            if (name == "broken")
                throw new IOException("no disk");
        }

        public void Dispose() => story.Add($"{name} ends");
    }

    class First(List<string> story) : Service(story, "first");

    class Broken(List<string> story) : Service(story, "broken");

    class Last(List<string> story) : Service(story, "last");

    class Controller(Container container, List<string> story, IDefinitionHolder definitions) : AbstractLogicControllerApplication(container)
    {
        /// <summary>
        /// The number of definitions shows that they were already loaded when the controller
        /// starts.
        /// </summary>
        protected override void CustomInit() => story.Add($"application starts with {definitions.Count()} definitions");

        protected override void CustomUninit() => story.Add("application ends");
    }

    class TestApplication(World world, List<string> story, bool isBroken) : ManagerApplicationServer(world)
    {
        protected override void AddBindingsInContext()
        {
            base.AddBindingsInContext();
            // Gives the container the very list the test holds; the services receive it through
            // their constructors.
            Container.Given(story);
            Container.Single<Controller>().As<ILogicControllerApplication>().StartedByOwner();
            // The order of these bindings is the order of starting that the tests expect: first,
            // then broken if wanted, then last.
            Container.Single<First>().AsAll();
            if (isBroken)
                Container.Single<Broken>().AsAll();
            Container.Single<Last>().AsAll();
        }
    }

    ApplicationInitializer Run(Func<World, ManagerApplicationBase> makeApplication, int steps = 20)
    {
        var world = _game.Start();
        var initializer = world
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = makeApplication(world));
        // At most 20 steps of 0.02, or 0.4 seconds of game time. The loop stops early when a
        // failed start makes the world quit.
        for (var i = 0; i < steps && !world.IsQuitting; i++)
            world.Step(0.02);
        return initializer;
    }

    [Fact]
    public void ServicesEndAgainstTheOrderOfTheirStart()
    {
        _game.With("content/definitions/a.json", """{ "x": { "$type": "DefinitionChest" } }""");
        var initializer = Run(world => new TestApplication(world, _story, isBroken: false));
        Assert.Equal(["first starts", "last starts", "application starts with 1 definitions"], _story);
        _story.Clear();

        initializer.End();
        Assert.Equal(["application ends", "last ends", "first ends"], _story);
        Assert.Null(initializer.managerApplication.Failure);
    }

    [Fact]
    public void WhatDoesNotEndWellIsReportedAndHoldsUpNobody()
    {
        var initializer = Run(world => new TestApplication(world, _story, isBroken: false));
        var controller = (Controller)initializer.managerApplication.Container.Resolve<ILogicControllerApplication>();
        // Adds an inner controller whose ending throws. All three ends must still appear in the
        // story, and the exception must be kept in Failure instead of leaving End.
        controller.ControllerAggregator.AddInnerController(controller, _ => throw new IOException("still writing"));
        _story.Clear();

        initializer.End();
        Assert.Equal(["application ends", "last ends", "first ends"], _story);
        Assert.Equal("still writing", initializer.managerApplication.Failure!.Message);
        Assert.Contains("still writing", _game.Console.ToString());
    }

    [Fact]
    public void AServerThatLacksAServiceEnds()
    {
        var initializer = Run(world => new TestApplication(world, _story, isBroken: true));

        Assert.True(initializer.World.IsQuitting);
        Assert.Equal("no disk", initializer.managerApplication.Failure!.Message);
        Assert.Contains("no disk", _game.Console.ToString());
        initializer.End();
        // The service that threw is disposed as well, but "last" was never started and so has no
        // end. The application controller does not appear at all.
        Assert.Equal(["first starts", "broken starts", "broken ends", "first ends"], _story);
    }

    [Fact]
    public void ATakenPortOrAWrongSettingEndsAServerWithOneLine()
    {
        // Port 0 lets the system choose a free port. The listener stays open until the test ends,
        // so the master started below finds that port taken.
        using var other = new TcpListener(IPAddress.Any, 0);
        other.Start();
        var port = ((IPEndPoint)other.LocalEndpoint).Port;
        _game.With("config/ConfigMaster", $$"""{ "port": {{port}} }""");
        _game.With("config/ConfigMasterBotsBalance", "{}");
        foreach (var name in (string[])["DefinitionProject", "DefinitionGameMeta", "DefinitionChest"])
            _game.With($"content/definitions/{name}.json", $$"""{ "{{name}}": { "$type": "{{name}}" } }""");
        var taken = Run(world => new ManagerApplicationMaster(world));
        taken.End();
        // Replaces the settings for the second run. Port 0, which was fine for the listener above,
        // is outside the allowed range of 1 to 65535 here.
        _game.With("config/ConfigMaster", """{ "port": 0 }""");
        var wrong = Run(world => new ManagerApplicationMaster(world));
        wrong.End();

        Assert.True(taken.World.IsQuitting && wrong.World.IsQuitting);
        // Both runs write to the same console. Collection wants exactly one line for each check,
        // so any further output would fail the test; Trim keeps the last line break from counting
        // as an empty third line.
        Assert.Collection(
            _game.Console.ToString().Trim().Split('\n'),
            line => Assert.Contains($"TCP port {port}", line),
            line => Assert.Contains("ConfigMaster:1: port must be a whole number from 1 to 65535, but is 0.", line)
        );
    }
}
