namespace ApplicationSystems;

public interface IModelArmorySession
{
    ModelArmorySession ArmorySession { get; }
}

public interface IModelPopupsSession
{
    ModelPopupsSession PopUp { get; }
}

/// <summary>What the lobby's screens share during one run of the client. It is not stored.</summary>
public class ModelMetaSession : IModelArmorySession, IModelPopupsSession
{
    public ModelArmorySession ArmorySession { get; } = new();

    public ModelPopupsSession PopUp { get; } = new();

    /// <summary>The link that the rate-us and update dialogs open. It comes from the balancer's host list.</summary>
    public string? ApplicationHomeLink { get; set; } = "";
}

/// <summary>What the player has selected in the armory.</summary>
public class ModelArmorySession
{
    public NotifierProperty<ushort> SelectedSlot { get; } = new();
    public NotifierProperty<string> SelectedFilter { get; } = new("");
    public NotifierProperty<string> SelectedPreset { get; } = new("");

    /// <summary>Announces every assignment, also of the same item.</summary>
    public NotifierProperty<string> SelectedInventoryItem { get; } = new("", TypeDispatchEventMode.Always);
}

public class ModelPopupsSession
{
    /// <summary>The popups that wait for their turn, in the order of adding.</summary>
    public NotifierList<IPopupShowIntent> Intents { get; } = [];
}

public interface IPopupShowIntent
{
    TypePopup Type { get; }

    /// <summary>A routine that opens the popup and ends when the player is done with it.</summary>
    IEnumerator Show();

    /// <summary>Called when the routine has thrown and the intent has been withdrawn. Give up here whatever waits for the popup.</summary>
    void HandleShowFailed() { }
}
