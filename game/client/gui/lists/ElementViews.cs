/*
 * Mirrors a dictionary of element models as a dictionary of views under the same keys. Follow
 * subscribes to the model dictionary and then adds what it holds already; after that each event
 * creates, removes or rebinds a view. How a view is made and released is left to the two delegates
 * of the owner, which also calls Arrange to order the views and RemoveAll when it ends.
 */
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

/// <summary>An element template and its name within a list.</summary>
public record ContentElems(string Name, GuiViewElem View);

/// <summary>Keeps one view for each element model, as elements come and go.</summary>
sealed class ElementViews(Func<ModelsComponentContainer, GuiComponentedView> create, Action<GuiComponentedView> remove)
{
    readonly Dictionary<string, GuiComponentedView> _views = [];

    public IReadOnlyDictionary<string, GuiComponentedView> Views => _views;

    public event Action? OnAdd;

    /// <summary>Finds the template that an element names, or throws.</summary>
    public static GuiViewElem FindTemplate(IReadOnlyList<ContentElems> among, ModelsComponentContainer element, SceneObject list)
    {
        var name = element.GetViewName();
        // The first entry with a matching name wins if a name occurs twice.
        foreach (var known in among)
            if (known.Name == name)
                return known.View;
        var message = $"View:{name} not setup in {list.Name}";
        list.World.Host.Console.Error(message, list);
        throw new ArgumentException(message);
    }

    public void Follow(NotifierDictionary<string, ModelsComponentContainer> elements, SubscribeAggregator subscriber)
    {
        // A range raises OnAdd once after its last element, so the owner arranges once and not for
        // each element.
        subscriber.ListenEvent(elements.OnAddRange, (_, args) => AddAll(args.Value));
        subscriber.ListenEvent(
            elements.OnAddItem,
            (_, args) =>
            {
                Add(args.Key, args.Value);
                OnAdd?.Invoke();
            }
        );
        subscriber.ListenEvent(
            elements.OnClear,
            (_, args) =>
            {
                foreach (var key in args.Value.Keys)
                    Remove(key);
            }
        );
        subscriber.ListenEvent(elements.OnRemoveItem, (_, args) => Remove(args.Key));
        // The view stays under its key and only gets the new model, so the template is not looked
        // up again here.
        subscriber.ListenEvent(elements.OnElementChange, (_, args) => _views[args.Key].Rebind(args.Value));
        // Elements that were added before the subscription raise no event, so they get their views
        // here.
        AddAll(elements);
    }

    public void RemoveAll()
    {
        var release = new Release();
        // Remove takes the key out before it calls the delegate, so the loop gets shorter and ends
        // even if releasing a view throws.
        while (_views.Count > 0)
            release.Try(Remove, _views.Keys.First());
        release.RaiseFirstError();
    }

    /// <summary>Orders the views, starting at the lowest sibling index among them. Views missing from the order end up last.</summary>
    public void Arrange(List<string> order)
    {
        if (order.Count == 0 || _views.Count == 0)
            return;
        var place = _views.Values.Min(static view => view.Object.Transform.SiblingIndex);
        // With views A, B, C at sibling indexes 2, 3, 4 and the order C, A, the place starts at 2:
        // C moves there and pushes A to 3, where A already fits, and B is left last. Keys without
        // a view use up no place.
        foreach (var key in order)
        {
            if (!_views.TryGetValue(key, out var view))
                continue;
            var transform = view.Object.Transform;
            // A view that is in its place already is not moved, so arranging an ordered list
            // changes nothing.
            if (transform.Parent!.Children.ElementAtOrDefault(place) != transform)
                transform.SiblingIndex = place;
            place++;
        }
    }

    void AddAll(IEnumerable<KeyValuePair<string, ModelsComponentContainer>> elements)
    {
        foreach (var (key, element) in elements)
            Add(key, element);
        OnAdd?.Invoke();
    }

    void Add(string key, ModelsComponentContainer element) => _views.Add(key, create(element));

    void Remove(string key)
    {
        if (_views.Remove(key, out var view))
            remove(view);
    }
}
