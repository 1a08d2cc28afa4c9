namespace Tests.EngineLayer;

public class ContainerTests
{
    interface ISpeaks
    {
        string Word { get; }
    }

    class Service(List<string> log) : IInitializable, IDisposable
    {
        public virtual void Initialize() => log.Add($"start {GetType().Name}");

        public void Dispose() => log.Add($"stop {GetType().Name}");
    }

    sealed class A(List<string> log) : Service(log)
    {
        [Inject]
        public readonly B Other = null!;
    }

    sealed class B(List<string> log) : Service(log)
    {
        [Inject]
        public A Other { get; private set; } = null!;
    }

    sealed class C(List<string> log) : Service(log);

    sealed class Fails(List<string> log) : Service(log)
    {
        public override void Initialize() => throw new IOException("port taken");
    }

    [Fact]
    public void AStartableServiceThatNobodyWouldStartFailsTheStart()
    {
        var container = new Container();
        var binding = container.Single<Startable>().AsSelf();
        Assert.Contains(nameof(Startable), Assert.Throws<InvalidOperationException>(container.Start).Message);
        binding.StartedByOwner();
        container.Start();
    }

    sealed class Startable : IInitializable
    {
        public void Initialize() => Assert.Fail("The container must leave the start to the owner.");
    }

    [Fact]
    public void ServicesStartInOrderOfBindingAndStopBackwards()
    {
        var log = new List<string>();
        var container = new Container();
        container.Given(log);
        container.Single<A>().AsAll();
        container.Single<B>().AsAll();
        container.Single<C>().AsSelf().StartedByOwner();
        container.Resolve<C>();
        container.Start();
        Assert.Same(container.Resolve<A>(), container.Resolve<B>().Other);
        Assert.Same(container.Resolve<B>(), container.Resolve<A>().Other);
        container.Stop();
        Assert.Equal(["start A", "start B", "stop B", "stop A"], log);
        Assert.Throws<InvalidOperationException>(container.Stop);
        container.UnbindAll();
        Assert.Null(container.TryResolve<A>());
    }

    [Fact]
    public void TheFirstFailureEndsTheStart()
    {
        var log = new List<string>();
        var container = new Container();
        container.Given(log);
        container.Single<A>().AsAll();
        container.Single<Fails>().AsAll();
        container.Single<B>().AsAll();
        Assert.Throws<IOException>(container.Start);
        Assert.Equal(["start A"], log);
    }

    sealed class Chicken(Egg egg)
    {
        public Egg Egg => egg;
    }

    sealed class Egg(Chicken chicken)
    {
        public Chicken Chicken => chicken;
    }

    sealed class Farm(Chicken chicken, ISpeaks speaker)
    {
        public object[] All => [chicken, speaker];
    }

    [Fact]
    public void WhatCanNotBeMadeIsNamedWithTheWayToIt()
    {
        var container = new Container();
        container.Single<Chicken>().AsSelf();
        container.Single<Egg>().AsSelf();
        Assert.Contains("Chicken → Egg → Chicken", Assert.Throws<InvalidOperationException>(() => container.Resolve<Chicken>()).Message);
        container.Single<Farm>().AsSelf();
        Assert.Contains("ISpeaks", Assert.Throws<InvalidOperationException>(() => container.Resolve<Farm>()).Message);
    }

    sealed class Day
    {
        [Inject]
        public Night Next = null!;
    }

    sealed class Night
    {
        [Inject]
        public Day Next = null!;
    }

    [Fact]
    public void WhatNeedsEverNewOnesIsNamedToo()
    {
        var container = new Container();
        container.New<Day>().AsSelf();
        container.New<Night>().AsSelf();
        Assert.Contains("Day → Night → Day", Assert.Throws<InvalidOperationException>(() => container.Resolve<Day>()).Message);
    }

    class Plain(int width, int height)
    {
        public readonly List<string> Calls = [];
        public int Area => width * height;

        [Inject]
        protected virtual void Take(Container container) => Calls.Add("plain");
    }

    sealed class Fancy(int width, int height) : Plain(width, height)
    {
        [Inject]
        protected override void Take(Container container) => Calls.Add("fancy");
    }

    [Fact]
    public void EqualValuesByHandAreTwoAndAnOverriddenMethodIsOne()
    {
        var made = new Container().Make<Fancy>(3, 3);
        Assert.Equal(9, made.Area);
        Assert.Equal(["fancy"], made.Calls);
    }

    sealed class Dog : ISpeaks
    {
        public string Word => "wuff";
    }

    sealed class Cat(string word) : ISpeaks
    {
        public string Word => word;
    }

    abstract class Listener
    {
        [Inject]
        readonly ISpeaks _speaker = null!;
        public string Heard = "";

        [Inject]
        void Listen(ISpeaks speaker, Container container) =>
            Heard += $"{speaker.Word} {_speaker.Word} {container.TryResolve<Dog>() is not null}";
    }

    sealed class Child : Listener;

    [Fact]
    public void AChildSeesItsOwnBindingsFirst()
    {
        var parent = new Container();
        parent.Single<Dog>().AsAll();
        var child = new Container(parent);
        child.Given<ISpeaks>(new Cat("miau"));
        Assert.Equal("miau miau True", child.Make<Child>().Heard);
        Assert.Equal("wuff wuff True", parent.Make<Child>().Heard);
        Assert.Equal("brrr", parent.Make<Cat>("brrr").Word);
    }

    [Fact]
    public void SeveralServicesOfOneTypeAreAllowedButNotAsTheOne()
    {
        var container = new Container();
        container.Single<Dog>().As<ISpeaks>();
        container.Given<ISpeaks>(new Cat("miau"));
        Assert.Equal(["wuff", "miau"], container.ResolveAll<ISpeaks>().Select(speaker => speaker.Word));
        var message = Assert.Throws<InvalidOperationException>(() => container.Resolve<ISpeaks>()).Message;
        Assert.Contains("Dog", message);
        Assert.Contains("Cat", message);
    }

    [Fact]
    public void InjectingAgainMakesNoGarbage()
    {
        var container = new Container();
        container.Single<Dog>().AsAll();
        var target = new Filled();
        for (var i = 0; i < 100; i++)
            container.Inject(target);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            container.Inject(target);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    sealed class Filled
    {
        [Inject]
        public ISpeaks Field = null!;

        [Inject]
        public Dog Property { get; set; } = null!;
    }
}
