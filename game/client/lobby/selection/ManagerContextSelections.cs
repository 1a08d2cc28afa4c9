namespace Game.Client;

/// <summary>Singles out elements of screens by lifting them in front of a fader, and puts them back afterwards.</summary>
public class ManagerContextSelections(GUIManager guiManager) : IDisposable
{
    readonly List<Info> _selectedObjects = [];
    GuiControllerContextSelections? _dialog;

    record Info(Transform Owner, Transform Target, Transform? PrevParent, int PrevIndex, Vector2 PrevSizeDelta);

    /// <summary>Opens the fader's dialog, still invisible. The first selection does it otherwise.</summary>
    public void Initialize() =>
        _dialog ??= guiManager.CreateDialog<GuiControllerContextSelections>(
            GUIMap.ViewContextSelectionDialog,
            new ShowDialogOptions(ShowDialogMode.Cascade, UILayers.ContextSelections, false, false, false)
        );

    public void SelectObject(Transform owner, Transform target)
    {
        if (_selectedObjects.Exists(info => info.Target == target))
            return;
        Initialize();
        _dialog!.SetEnable(true);
        var rectangle = target.Object.Rectangle;
        var size = rectangle.Size;
        _selectedObjects.Add(new(owner, target, target.Parent, GetIndexAmongAllSiblings(target), rectangle.SizeDelta));
        _dialog.SelectObject(target);
        // An element that fills its parent would otherwise fill the screen.
        rectangle.Size = size;
    }

    public void DisposeObject(Transform target) => PutBack(info => info.Target == target);

    /// <param name="id">The id of the selected scene object.</param>
    public void DisposeObject(int id) => PutBack(info => info.Target.Object.Id == id);

    public void DisposeAllByOwner(Transform owner) => PutBack(info => info.Owner == owner);

    public void DisposeAll() => PutBack(_ => true);

    public void CloseDialog()
    {
        DisposeAll();
        _dialog?.Close();
        _dialog = null;
    }

    public void Dispose() => CloseDialog();

    /// <summary>Returns the index that the target would have if no sibling were lifted.</summary>
    int GetIndexAmongAllSiblings(Transform target)
    {
        var index = target.SiblingIndex;
        foreach (var lifted in _selectedObjects.Where(info => info.PrevParent == target.Parent).OrderBy(info => info.PrevIndex))
            if (lifted.PrevIndex <= index)
                index++;
        return index;
    }

    void PutBack(Predicate<Info> isEnding)
    {
        foreach (var info in _selectedObjects.FindAll(isEnding))
        {
            _selectedObjects.Remove(info);
            if (!info.Target.Exists())
                continue;
            info.Target.SetParent(info.PrevParent);
            info.Target.Object.Rectangle.SizeDelta = info.PrevSizeDelta;
            info.Target.SiblingIndex =
                info.PrevIndex - _selectedObjects.Count(other => other.PrevParent == info.PrevParent && other.PrevIndex < info.PrevIndex);
        }
        if (_selectedObjects.Count == 0)
            _dialog?.SetEnable(false);
    }
}
