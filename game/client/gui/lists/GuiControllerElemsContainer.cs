/*
 * Runs a screen that is one keyed list. For each id the controller keeps an inner controller and
 * publishes that controller's model under the same id in the view model, which the view follows.
 * Adding and removing must therefore change both dictionaries together. The order is a separate
 * list of ids that only affects display.
 */
using EngineCore.TaskSystem;

namespace EngineCore.GuiSystem;

/// <inheritdoc cref="ModelComponentDictionary"/>
public class GuiModelElemsContainer : GuiModelShooterBase
{
    /// <inheritdoc cref="ModelComponentDictionary.ElemsOrder"/>
    public NotifierProperty<List<string>> ElemsOrder { get; } = new([]);

    public NotifierDictionary<string, ModelsComponentContainer> Elems { get; } = [];
}

/// <summary>The controller of a screen that consists of one keyed list.</summary>
public class GuiControllerElemsContainer : GuiControllerShooterBase<GuiModelElemsContainer>
{
    readonly Dictionary<string, IGuiViewController> _elemControllers = [];

    public T AddElem<T>(string id, string viewElemName)
        where T : GUIControllerBase<ModelsComponentContainer>, new() => AddElem<T, ModelsComponentContainer>(id, viewElemName);

    public T AddElem<T, TModel>(string id, string viewElemName)
        where T : GUIControllerBase<TModel>, new()
        where TModel : ModelsComponentContainer, new()
    {
        if (_elemControllers.ContainsKey(id))
            throw new ArgumentException($"{GetType().Name} has an element {id} already", nameof(id));
        var controller = CreateInnerController<T, TModel>();
        controller.ViewModel.SetViewName(viewElemName);
        _elemControllers.Add(id, controller);
        // Publishing comes last: it notifies the view, which reads the template name from the
        // model at once.
        ViewModel.Elems.Add(id, controller.ViewModel);
        return controller;
    }

    public void RemoveElem(string id)
    {
        if (!_elemControllers.Remove(id, out var controller))
            throw new KeyNotFoundException($"{GetType().Name} has no element {id}");
        // The id has left the controller map by now; the model entry is still removed if ending
        // the controller fails, and the error is raised afterwards.
        var release = new Release();
        release.Try(RemoveInnerController, controller);
        release.Try(id => ViewModel.Elems.Remove(id), id);
        release.RaiseFirstError();
    }

    public void RemoveAll()
    {
        // The keys are copied because RemoveElem changes the dictionary that is being walked.
        foreach (var id in _elemControllers.Keys.ToArray())
            RemoveElem(id);
    }

    /// <summary>
    /// A new list is assigned because the view listens for a change of the property's value, not
    /// for edits within the list.
    /// </summary>
    public void SetOrder(IEnumerable<string> order) => ViewModel.ElemsOrder.Value = [.. order];

    /// <summary>
    /// Clearing the map is enough, since the base class ends the inner controllers right after this
    /// hook.
    /// </summary>
    protected override void CustomUninit() => _elemControllers.Clear();
}
