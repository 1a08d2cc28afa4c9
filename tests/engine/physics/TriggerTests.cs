/*
 * Checks which events a trigger volume sends to a listener on its object, and when. Volume builds
 * the trigger with an Ear that writes down what it is told, and visitors are movers or bodies on a
 * layer the volume reacts to. Events arrive during a world step, so the tests change something,
 * step, and then empty the Ear with Take.
 */
namespace Tests.EngineLayer;

public class TriggerTests
{
    sealed class Ear : Component, ITriggerListener
    {
        public List<string> Heard { get; } = [];

        public Action? OnStay { get; set; }

        public string[] Take()
        {
            string[] heard = [.. Heard];
            Heard.Clear();
            return heard;
        }

        public void TriggerEnter(Collider other) => Heard.Add("enter " + other.Object.Name);

        public void TriggerStay(Collider other)
        {
            Heard.Add("stay " + other.Object.Name);
            // The entry is written before the callback runs, so it is counted even when the
            // callback throws.
            OnStay?.Invoke();
        }
    }

    /// <summary>
    /// The volume fills x from -1 to 1 and y from 0 to 2. It notices visitors only because its
    /// layer is paired with Yard.Movers.
    /// </summary>
    static Ear Volume(Yard yard)
    {
        var volume = yard.Box(new(0, 1, 0), new(2, 2, 2), 3);
        volume.IsTrigger = true;
        yard.Physics.SetLayerCollision(3, Yard.Movers);
        return volume.Object.Add<Ear>();
    }

    static Mover Visitor(Yard yard, string name, Vector3 at)
    {
        var mover = yard.Mover(at);
        mover.Object.Name = name;
        return mover;
    }

    [Fact]
    public void AVolumeTellsWhoEntersAndWhoStays()
    {
        using var yard = new Yard();
        var ear = Volume(yard);
        yard.Ground();
        yard.Box(new(0, 1, 0), Vector3.One, Yard.Movers); // stands still, so it is part of the place
        var anna = Visitor(yard, "Anna", new(5, 0, 0));
        string[] Step()
        {
            yard.World.Step(World.FixedStep);
            return ear.Take();
        }

        Assert.Empty(Step());
        anna.Transform.Position = default;
        Assert.Equal(["enter Anna", "stay Anna"], Step());
        Assert.Equal(["stay Anna"], Step());

        ear.IsEnabled = false;
        Assert.Empty(Step());
        ear.IsEnabled = true;
        Assert.Equal(["enter Anna", "stay Anna"], Step());
        ear.IsEnabled = false;
        ear.IsEnabled = true;
        // Switching off and on between two steps is enough to forget who was inside, so Anna
        // enters again.
        Assert.Equal(["enter Anna", "stay Anna"], Step());

        anna.Transform.Position = new(5, 0, 0);
        Assert.Empty(Step());
        anna.Transform.Position = default;
        Assert.Equal(["enter Anna", "stay Anna"], Step());
        anna.IsEnabled = false;
        Assert.Empty(Step());
    }

    [Fact]
    public void WhoeverIsToldMayEndTheListeningOrFail()
    {
        using var yard = new Yard();
        var ear = Volume(yard);
        Visitor(yard, "Anna", default);
        Visitor(yard, "Ben", default);

        ear.OnStay = () => ear.IsEnabled = false;
        yard.World.Step(World.FixedStep);
        // The first visitor's enter and stay are heard. Its stay switches the listener off, so the
        // second visitor is not told in that step.
        Assert.Equal(2, ear.Take().Length);

        ear.IsEnabled = true;
        ear.OnStay = () => throw new InvalidOperationException("ouch");
        yard.World.Step(World.FixedStep);
        yard.World.Step(World.FixedStep);
        // The first step gives an enter and a stay for both visitors, the second only their stays:
        // 4 + 2 = 6. Each of the four stays throws, and no error keeps the other events from
        // arriving.
        Assert.Equal(6, ear.Take().Length);
        Assert.Equal(4, yard.Errors.Count);
    }

    [Fact]
    public void ABodyOfAnyShapeEntersOnceItTouches()
    {
        using var yard = new Yard();
        var ear = Volume(yard);
        var crate = yard.Box(new(1.9f, 1, 0), new(1, 1, 1), Yard.Movers, new(0, 45, 0));
        crate.Object.Name = "Crate";
        crate.Object.Add<RigidBody>().IsKinematic = true;

        yard.World.Step(World.FixedStep);
        Assert.Empty(ear.Take());
        // Turned by 45 degrees, the crate reaches 0.707 m along x. At 1.9 its edge is at 1.19,
        // outside the volume, and at 1.6 it is at 0.89, inside; unturned it would reach only to
        // 1.1.
        crate.Transform.Position = new(1.6f, 1, 0);
        yard.World.Step(World.FixedStep);
        Assert.Equal(["enter Crate", "stay Crate"], ear.Take());
    }
}
