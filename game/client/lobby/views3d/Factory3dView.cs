/*
 * Creates 3D previews and spreads them out in the world. Initialize must come before the first
 * create call, as it reads the start and the padding from a definition. Each new controller goes
 * through Setup, which picks a position and records it until OnClose gives it back.
 */
using EngineCore.View;

namespace Game.Client;

/// <summary>Gives each preview a place of its own. The place of a closed one is used again.</summary>
public class Factory3dView(ViewFactory viewFactory, IDefinitionHolder definitionHolder) : IFactory3dView, IInitializable
{
    readonly Dictionary<ViewController3dPreview, Vector3> _currentViews = [];
    readonly Stack<Vector3> _freePositions = [];
    Factory3dPreview _previewSettings = null!;
    /// <summary>
    /// The number of places made so far, not of open views: closing a view leaves it as it is.
    /// </summary>
    int _count;

    public void Initialize() =>
        _previewSettings = definitionHolder.TryGetDataTypedComponent<Factory3dPreview>(DefinitionConst.definition3dViews, out var settings)
            ? settings
            : throw new SetupException(
                $"The definition \"{DefinitionConst.definition3dViews}\" needs a {nameof(Factory3dPreview)} component."
            );

    public IView3dCharacter CreateCharacterView() => Setup(viewFactory.Create<ViewControllerCharacter3d>(DefinitionConst.character3dView));

    public IView3dItem CreateItem3dView(string viewAssetId) => Setup(viewFactory.Create<ViewControllerItem3d>(viewAssetId));

    T Setup<T>(T controller)
        where T : ViewController3dPreview
    {
        controller.OnClose += HandleControllerClose;
        // The place freed last is taken first. With none free, the first view gets startPos, the
        // second startPos + padding, the third startPos + padding * 2.
        var position = _freePositions.TryPop(out var free) ? free : _previewSettings.startPos + _previewSettings.padding * _count++;
        _currentViews.Add(controller, position);
        controller.SetPosition(position);
        return controller;
    }

    void HandleControllerClose(object? sender, EventArgs args)
    {
        // OnClose can come twice for one controller, as ViewFactory has it disposed again while it
        // closes. Only the first call finds the entry, so a place is never pushed twice.
        if (sender is not ViewController3dPreview controller || !_currentViews.Remove(controller, out var position))
            return;
        controller.OnClose -= HandleControllerClose;
        _freePositions.Push(position);
    }
}
