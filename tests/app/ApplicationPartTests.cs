/*
 * Tests three building blocks of an application separately: the manager that starts services by
 * priority, the holder that finds resources by the last part of their path, and the context that
 * keeps one object for each type. The tests share no state, and the small service classes only
 * note the order in which they were started.
 */
using Core.ErrorHandling;

namespace Tests.Shell;

public class ApplicationPartTests
{
    interface IEarly;

    interface ILate;

    class Service(string name, List<string> story) : IInitializable
    {
        public void Initialize() => story.Add(name);
    }

    class Early(string name, List<string> story) : Service(name, story), IEarly;

    /// <summary>
    /// Matches two entries of the priority table, -1 and 1, so its place would be ambiguous and the
    /// manager's constructor must refuse it.
    /// </summary>
    class Torn(string name, List<string> story) : Service(name, story), IEarly, ILate;

    [Fact]
    public void ServicesOfLowPriorityStartFirst()
    {
        List<string> story = [];
        (Type, int)[] priorities = [(typeof(IEarly), -1), (typeof(ILate), 1)];
        // Types without an entry count as 0 and keep the order in which they were given. With d at
        // -2 and b at -1, the order is d, b, a, c.
        var manager = new CustomInitializableManager([new Service("a", story), new Early("b", story), new Service("c", story)], priorities);
        manager.Add(new Service("d", story), -2);
        manager.Initialize();

        Assert.Equal(["d", "b", "a", "c"], story);
        // The manager can be initialized only once; a second call throws instead of starting the
        // services again.
        Assert.Throws<InvalidOperationException>(manager.Initialize);
        Assert.Throws<ArgumentException>(() => new CustomInitializableManager([new Torn("e", story)], priorities));
    }

    [Fact]
    public void ResourcesAreFoundByTheirLastName()
    {
        var library = new Library();
        // "Balance" stands in two folders and is therefore ambiguous by its last name, while
        // "Prices" is unique but is no template.
        library.AddTemplate("views/Rifle", _ => { });
        library.AddSettings("battle/Balance", _ => new List<int>());
        library.AddSettings("lobby/Balance", _ => new List<int>());
        library.AddSettings("lobby/Prices", _ => new List<int>());
        var holder = new ResourceHolder(new World(new Host { Library = library }));

        Assert.Same(holder.GetPrefabByName("Rifle"), holder.GetPrefabByName("Rifle.prefab"));
        // A name that belongs to another kind of resource gives null, but a name that is not known
        // at all, such as Pistol below, throws.
        Assert.Null(holder.GetPrefabByName("Prices"));
        Assert.IsType<List<int>>(holder.GetResourceByName("Prices"));
        Assert.Equal("Not find prefab for name: Pistol", Assert.Throws<ArgumentException>(() => holder.GetPrefabByName("Pistol")).Message);
        Assert.Contains(
            "battle/Balance, lobby/Balance",
            Assert.Throws<ArgumentException>(() => holder.GetResourceByName("Balance")).ToString()
        );
    }

    [Fact]
    public void AContextHoldsOneObjectOfAType()
    {
        var context = new ContextComponented();
        context.AddComponent(typeof(string), "text");
        // Adding does not compare the object with its type. The mismatch shows only when TryGet is
        // asked for an int.
        context.AddComponent(typeof(int), "no number");

        Assert.True(context.TryGet(out string? text, out var error));
        Assert.Equal(("text", ""), (text, error));
        Assert.False(context.TryGet(out int _, out error));
        Assert.Equal("component elem String is not type Int32", error);
        Assert.False(context.TryGet(out ErrorHandler? _, out error));
        Assert.Equal("ErrorHandler is not find!", error);
        Assert.Throws<ArgumentException>(() => context.AddComponent(typeof(string), "other"));
    }
}
