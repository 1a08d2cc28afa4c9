/*
 * Covers separate pieces one by one: two dependency containers, a plain field serializer, a
 * definition loader, a component that forwards button clicks, and the mapping of log levels to
 * console kinds. The cases share only the small Note and Listener types, and each builds the
 * objects it needs.
 */
using System.Text;
using App.DependencyInjection;
using Core.EventSystem;
using Core.Logging;
using Core.Serialization;
using Tests.EngineLayer;

namespace Tests.Core;

/// <summary>Library pieces that no role uses yet.</summary>
public class LibraryExtrasTests
{
    /// <summary>
    /// Has one field and one property, so that a serializer limited to fields can be told from one
    /// that takes both.
    /// </summary>
    public class Note : DefinitionAsset
    {
        public int Count;

        public string Text { get; set; } = "";
    }

    /// <summary>
    /// Opens the inherited ListenEvent to the test and ends the subscription when the component is
    /// destroyed.
    /// </summary>
    sealed class Listener : EventBasedEngineComponent
    {
        public void Repeat(Button button, IGameEvent<GameEventArgs> repeater) => ListenEvent(button, repeater);

        protected override void Destroyed() => UnsubscribeEvent();
    }

    [Fact]
    public void AnEnumerationValueAndItsNameAreOneId()
    {
        var container = new DIContainer();
        // The value Monday and the text "Monday" are one key, so the second Bind collides and
        // names the present target. An unbound key and a bound object of the wrong type fail with
        // different exceptions.
        container.Bind(DayOfWeek.Monday, "first");
        Assert.Equal("first", container.Resolve<string>("Monday"));
        Assert.EndsWith("Target: first", Assert.Throws<InvalidOperationException>(() => container.Bind("Monday", "second")).Message);
        Assert.Throws<KeyNotFoundException>(() => container.Resolve<string>(DayOfWeek.Friday));
        Assert.Throws<InvalidCastException>(() => container.Resolve<Note>(DayOfWeek.Monday));
    }

    [Fact]
    public void TheLazyRegistryDoesNotConsultItsContainer()
    {
        var services = new Container();
        // The surrounding container does hold a Note, yet the registry must not find it; only its
        // own bindings count.
        services.Given(new Note());
        var registry = new LazyInjectDiContainer(services);
        Assert.Throws<KeyNotFoundException>(() => registry.Resolve<Note>(EAppContext.ManagerLocalization));

        var own = new Note();
        registry.Bind("ManagerLocalization", own);
        Assert.Same(own, registry.Resolve<Note>(EAppContext.ManagerLocalization));
    }

    [Fact]
    public void ThePlainSerializerKnowsOnlyFields()
    {
        var serializer = new EngineJsonSerializer();
        var bytes = serializer.Serialize(new Note { Count = 3, Text = "lost" });
        Assert.Equal("""{"Count":3}""", Encoding.UTF8.GetString(bytes));
        Assert.Equal(3, serializer.Deserialize<Note>(bytes)!.Count);
    }

    [Fact]
    public void ADefinitionIsReadByItsRegisteredTypeName()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // The loader learns the class from "$type", so the name in the file must match the one
            // given to JsonTypes.
            File.WriteAllText(Path.Combine(folder.FullName, "note.json"), """{"$type":"Note","Count":7}""");
            var loader = new DefinitionLoaderDefault(new Library(folder.FullName), new JsonSerializer(new JsonTypes().Add<Note>("Note")));
            Assert.Equal(7, Assert.IsType<Note>(loader.LoadDefinition("note.json")).Count);
            Assert.Throws<FileNotFoundException>(() => loader.LoadDefinition("other"));
        }
        finally
        {
            // Runs even when an assertion fails; true also deletes the file inside.
            folder.Delete(true);
        }
    }

    [Fact]
    public void AComponentRepeatsClicksUntilItUnsubscribes()
    {
        var stage = new Stage();
        var world = stage.World;
        var button = stage.Box("Fire", 0, 0, 100, 100).Object.Add<Button>();
        var listener = world.Create("Listener").Add<Listener>();
        var repeater = new GameEvent<GameEventArgs>();
        List<object?> senders = [];
        repeater.AddSubscription((sender, _) => senders.Add(sender));
        listener.Repeat(button, repeater);
        stage.Click(50, 50);
        // Only the listener is destroyed. The button remains and is clicked at the same point, so
        // a second entry would mean that the subscription had outlived its owner. The sender
        // passed on is the button, not the listener.
        listener.Object.Destroy();
        world.Step(0.1);
        stage.Click(50, 50);
        Assert.Equal([button], senders);
    }

    /// <summary>
    /// Levels 30, 40 and 50 survive the round trip; others, such as 20 and 35, come back as 10.
    /// </summary>
    [Theory]
    [InlineData(20, 10)]
    [InlineData(30, 30)]
    [InlineData(35, 10)]
    [InlineData(40, 40)]
    [InlineData(50, 50)]
    public void OnlyExactLevelsHaveAConsoleKind(int level, int back) =>
        Assert.Equal(back, EngineLogHandler.TypeToLevel(EngineLogHandler.LevelToType(level)));
}
