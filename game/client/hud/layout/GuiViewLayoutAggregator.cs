/*
 * Pairs the controls of a screen with the models in the layout's Elements dictionary. At init it
 * binds the models already there, then listens to the dictionary, and finally adds a default model
 * for each control that has none, which the listener binds in turn. Later additions, replacements,
 * removals and clears pass through the same Bind and Unbind. Bound models have their click and
 * drag events passed on to the aggregator's model, so one subscriber there hears all the controls.
 */
using Client;

namespace EngineCore.GuiSystem;

/// <summary>Binds each control of a screen to the model of its id. Controls of different button sets may share an id.</summary>
public class GuiViewLayoutAggregator : GuiViewShooterBase<GuiModelLayoutAggregator>
{
    public const string StaticJoystickID = "widgetStaticJoystick";
    public const string CenteredJoystickID = "widgetCentredJoystick";

    /// <summary>
    /// Holds just the models that have at least one view here. It remembers which model was bound
    /// to an id, as Elements may already hold another one when Unbind runs.
    /// </summary>
    readonly Dictionary<string, GuiModelUIElement> _boundModels = [];

    public List<GuiViewLayoutElement> LayoutElements { get; } = [];

    NotifierDictionary<string, GuiModelUIElement> Elements => ViewModel.Layout.Elements;

    /// <summary>
    /// Gives the first control with the id, or null; where controls share an id, the others are not
    /// reached this way.
    /// </summary>
    public GuiViewLayoutElement? GetLayoutElement(string id) => LayoutElements.Find(element => element.ID == id);

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(
            ViewModel.IsEditMode,
            isEditMode => LayoutElements.ForEach(element => element.ChangeEditMode(isEditMode))
        );
        foreach (var (id, model) in Elements)
            Bind(id, model);
        SubscribeAggregator.ListenEvent(Elements.OnAddItem, (_, args) => Bind(args.Key, args.Value));
        SubscribeAggregator.ListenEvent(Elements.OnElementChange, (_, args) => Bind(args.Key, args.Value));
        SubscribeAggregator.ListenEvent(Elements.OnRemoveItem, (_, args) => Unbind(args.Key));
        SubscribeAggregator.ListenEvent(Elements.OnClear, (_, _) => ResetElements());
        // Has to follow the OnAddItem listener, because that listener is what binds the models
        // added here.
        AddMissingModels();
        // Needs no call for the current value, since Bind has already copied the orientation into
        // each model.
        SubscribeAggregator.ListenEvent(ViewModel.Orientation, (_, args) => ChangeOrientation(args.Value));
        SubscribeAggregator.Follow(ViewModel.Layout.JoystickType, ShowJoystick);
    }

    protected override void CustomUninit() => _boundModels.Clear();

    void ResetElements()
    {
        // Walks a copy of the keys, as Unbind removes from the dictionary.
        foreach (var id in _boundModels.Keys.ToArray())
            Unbind(id);
        AddMissingModels();
    }

    /// <summary>
    /// Of several controls that share an id, the first in the list supplies the defaults; the rest
    /// then find the key taken.
    /// </summary>
    void AddMissingModels()
    {
        foreach (var element in LayoutElements)
            if (!Elements.ContainsKey(element.ID))
                Elements.Add(element.ID, new GuiModelUIElement(element.DefaultSettings));
    }

    /// <summary>
    /// Replaces whatever was bound to the id. A model whose id no control has stays in Elements
    /// without being bound.
    /// </summary>
    void Bind(string id, GuiModelUIElement model)
    {
        Unbind(id);
        var views = LayoutElements.FindAll(element => element.ID == id);
        if (views.Count == 0)
            return;
        // Set before the views are bound, so that they mirror during their own init. With a stored
        // X of 100 and the orientation Left, the views end at -100, and that is the position the
        // model receives below.
        model.Orientation.Value = ViewModel.Orientation.Value;
        foreach (var view in views)
            AddInnerView(view, model);
        // The editor starts a drag from the model's position, so store the displayed one. Do it after all views are bound, because each
        // view mirrors the position that it finds when it is bound.
        model.Position.Value = views[0].Position;
        _boundModels.Add(id, model);
        SubscribeAggregator.Redispatch(model.OnClick, ViewModel.OnClickElement);
        SubscribeAggregator.Redispatch(model.OnDrag, ViewModel.OnDragElement);
        SubscribeAggregator.Redispatch(model.OnStartDrag, ViewModel.OnStartDragElement);
    }

    /// <summary>
    /// Does nothing for an id that is not bound, so Bind can call it first in every case. Without
    /// the unsubscribing, a replaced model could still send its gestures to the aggregator.
    /// </summary>
    void Unbind(string id)
    {
        if (!_boundModels.Remove(id, out var model))
            return;
        SubscribeAggregator.UnsubscribeEvent(model.OnClick, ViewModel.OnClickElement.Dispatch);
        SubscribeAggregator.UnsubscribeEvent(model.OnDrag, ViewModel.OnDragElement.Dispatch);
        SubscribeAggregator.UnsubscribeEvent(model.OnStartDrag, ViewModel.OnStartDragElement.Dispatch);
        foreach (var view in LayoutElements.FindAll(element => element.ID == id))
            RemoveInnerView(view);
    }

    void ChangeOrientation(ElementsOrientation orientation)
    {
        foreach (var (id, model) in _boundModels)
        {
            model.Orientation.Value = orientation;
            // Setting the orientation has just made the views mirror themselves, so the new
            // position is read back from the first of them: 100 becomes -100. That view exists,
            // because Bind records no id without one.
            model.Position.Value = GetLayoutElement(id)!.Position;
        }
    }

    /// <summary>
    /// A screen may lack either joystick. A type other than these two hides both.
    /// </summary>
    void ShowJoystick(JoystickType type)
    {
        GetLayoutElement(StaticJoystickID)?.SetActive(type == JoystickType.Static);
        GetLayoutElement(CenteredJoystickID)?.SetActive(type == JoystickType.Centered);
    }
}
