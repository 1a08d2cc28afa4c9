namespace Client;

/// <summary>Gives access to the popups that wait for their turn. <see cref="LogicControllerPopups"/> shows them.</summary>
public class ManagerPopups(IModelPopupsSession popupsSession)
{
    public ModelPopupsSession PopupsSession => popupsSession.PopUp;

    /// <summary>Does nothing: a popup that has been added to the session needs no call to be shown.</summary>
    public void ShowPopupIntent() { }
}
