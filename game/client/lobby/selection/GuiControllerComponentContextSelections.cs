namespace Game.Client;

public class ModelComponentContextSelections : ModelComponentBase
{
    public NotifierProperty<Transform?> Elem { get; } = new();
    public NotifierProperty<Transform?> Owner { get; } = new();
}

/// <summary>Selects or marks one element of a screen. It does nothing while the screen's template has no element under its key.</summary>
public class GuiControllerComponentContextSelections(ManagerContextSelections selections, ManagerContextMarker marker)
    : GuiControllerComponentBase<ModelComponentContextSelections>
{
    /// <summary>Deselecting ends all selections of the element's screen.</summary>
    public void SetSelected(bool isSelected)
    {
        if (Model.Owner.Value is not { } owner || Model.Elem.Value is not { } elem)
            return;
        if (isSelected)
            selections.SelectObject(owner, elem);
        else
            selections.DisposeAllByOwner(owner);
    }

    public void SetMarked(bool isMarked)
    {
        if (Model.Elem.Value is not { } elem)
            return;
        if (isMarked)
            marker.Mark(elem);
        else
            marker.UnMark(elem);
    }

    protected override void CustomUninit()
    {
        SetSelected(false);
        SetMarked(false);
    }
}
