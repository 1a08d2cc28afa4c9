/*
 * Tracks which solid colliders overlap each trigger and tells the running listeners on the
 * trigger's object. Every step clears the inside marks, lets Look search and Note mark or add
 * visits, drops the visits left unmarked, and only then calls listeners. A visit lives in the list
 * from step to step, which is how a first overlap is told from a lasting one.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The trigger colliders of a space, and who is inside them.</summary>
sealed class TriggerVolumes(PhysicsSpace space)
{
    struct Visit
    {
        public Component Listener;

        /// <summary>The listener's enable count. Each time it is enabled, it is told of all overlaps again.</summary>
        public int Run;

        public Collider Visitor;
        public bool HasEntered;
        public bool IsInside;
    }

    readonly List<Collider> _triggers = [];
    readonly List<Visit> _visits = [];

    public void Add(Collider trigger) => _triggers.Add(trigger);

    public void Remove(Collider trigger) => _triggers.Remove(trigger);

    /// <summary>Finds the current overlaps, then notifies the listeners.</summary>
    public void Step()
    {
        foreach (ref var visit in CollectionsMarshal.AsSpan(_visits))
            visit.IsInside = false;
        foreach (var trigger in _triggers)
        {
            var components = trigger.Object.Components;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is ITriggerListener && components[i].IsRunning)
                    Look(trigger, components[i]);
        }
        // A dropped visit forgets that it had entered, so a visitor that comes back later gets
        // TriggerEnter again.
        _visits.RemoveAll(static visit => !visit.IsInside);

        // Listeners may add, destroy and disable objects; the overlaps were collected beforehand.
        for (var i = 0; i < _visits.Count; i++)
        {
            var visit = _visits[i];
            if (!visit.HasEntered)
            {
                // The local visit is a copy of a struct, so the mark is written into the list
                // itself. It is set before the call, so a TriggerEnter that throws is not repeated
                // in the next step.
                CollectionsMarshal.AsSpan(_visits)[i].HasEntered = true;
                Notify(visit, static (listener, visitor) => listener.TriggerEnter(visitor));
            }
            Notify(visit, static (listener, visitor) => listener.TriggerStay(visitor));
        }
    }

    void Look(Collider trigger, Component listener)
    {
        trigger.CatchUp();
        var body = trigger.Body;
        // Takes one set bit per turn, lowest first, and then clears it: 0b1010 visits layer 1,
        // then layer 3.
        for (var left = space.SolidTo(trigger.Object.Layer); left != 0; left &= left - 1)
        {
            if (space.Layer(BitOperations.TrailingZeroCount(left)) is not { } layer)
                continue;
            var walk = layer.Tree.Within(trigger.Bounds);
            while (walk.MoveNext())
            {
                var other = layer[walk.Current];
                // A mover can meet any trigger. Other colliders are skipped if they share the
                // trigger's body, and also if neither has one, since null equals null.
                var otherBody = other is Mover ? null : other.Body;
                var canMeet = other is Mover || otherBody != body;
                if (canMeet && !other.IsTrigger && space.DoOverlap(trigger, other))
                    Note(listener, other);
            }
        }
    }

    void Note(Component listener, Collider visitor)
    {
        foreach (ref var visit in CollectionsMarshal.AsSpan(_visits))
        {
            // Two triggers on one object that hold the same visitor share a visit, so the listener
            // hears of it once a step. After a re-enable the run differs, so a new visit starts
            // and the old one stays unmarked and is dropped.
            if (visit.Listener != listener || visit.Visitor != visitor || visit.Run != listener.Run)
                continue;
            visit.IsInside = true;
            return;
        }
        _visits.Add(
            new Visit
            {
                Listener = listener,
                Run = listener.Run,
                Visitor = visitor,
                IsInside = true,
            }
        );
    }

    void Notify(in Visit visit, Action<ITriggerListener, Collider> what)
    {
        // A listener called earlier in this step may have disabled either side.
        if (!visit.Listener.IsRunning || !visit.Visitor.IsRunning)
            return;
        try
        {
            what((ITriggerListener)visit.Listener, visit.Visitor);
        }
        catch (Exception error)
        {
            space.World.Report(error, visit.Listener);
        }
    }
}
