/*
 * Calls one hook on its components in ascending Order, once per Run. Join only queues a component;
 * the next Run merges the queue into the list before it calls anybody. Each listed component
 * stores its own index, so Leave can blank its slot without a search, and the next Run closes the
 * gaps.
 */
namespace Engine;

/// <summary>The ordered list of components that receive one kind of callback.</summary>
sealed class Pass(Component.Hooks hook)
{
    readonly List<Component?> _members = [];
    readonly List<Component> _joining = [];
    int _gaps;

    public void Join(Component component)
    {
        if ((component.Overridden & hook) != 0)
            _joining.Add(component);
    }

    public void Leave(Component component)
    {
        if ((component.Overridden & hook) == 0)
            return;
        var place = PlaceOf(component);
        // A negative place means that the component is still queued and has no slot yet.
        if (place < 0)
        {
            _joining.Remove(component);
            return;
        }
        // Removing the entry here would shift later ones during a run, so that one is skipped, and
        // falsify their stored places.
        _members[place] = null;
        _gaps++;
        PlaceOf(component) = -1;
    }

    public void Run()
    {
        Settle();
        // Components added during the pass are called in the next one; removed ones are not called again.
        for (var i = 0; i < _members.Count; i++)
        {
            var component = _members[i];
            if (component is null)
                continue;
            try
            {
                switch (hook)
                {
                    case Component.Hooks.Fixed:
                        component.FixedStep();
                        break;
                    case Component.Hooks.Frame:
                        component.Frame();
                        break;
                    default:
                        component.Late();
                        break;
                }
            }
            catch (Exception error)
            {
                component.World.Report(error, component);
            }
        }
    }

    void Settle()
    {
        if (_gaps > 0)
        {
            _members.RemoveAll(static member => member is null);
            _gaps = 0;
            Number(0);
        }
        if (_joining.Count == 0)
            return;
        var first = _members.Count;
        foreach (var component in _joining)
        {
            var place = _members.Count;
            // Equal orders keep the sequence of joining: 3 joining 1, 3, 5 lands at index 2. No
            // entry is null here, as the gaps are closed first.
            while (place > 0 && _members[place - 1]!.Order > component.Order)
                place--;
            _members.Insert(place, component);
            first = Math.Min(first, place);
        }
        _joining.Clear();
        // Entries before the lowest insertion have not moved, so their places still hold.
        Number(first);
    }

    void Number(int from)
    {
        for (var i = from; i < _members.Count; i++)
            PlaceOf(_members[i]!) = i;
    }

    /// <summary>
    /// Returns a reference so that callers can also assign; each kind of pass has its own place in
    /// the component.
    /// </summary>
    ref int PlaceOf(Component component)
    {
        switch (hook)
        {
            case Component.Hooks.Fixed:
                return ref component.Places.Fixed;
            case Component.Hooks.Frame:
                return ref component.Places.Frame;
            default:
                return ref component.Places.Late;
        }
    }
}
