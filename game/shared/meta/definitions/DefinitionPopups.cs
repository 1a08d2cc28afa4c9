namespace ApplicationSystems;

/// <summary>The order in which the lobby shows waiting popups.</summary>
public class DefinitionPopups : DefinitionAsset
{
    public const string Id = "DefinitionPopups";

    public int waitAfterEnter = 2;
    public int countSameTimePopups = 1;

    /// <summary>These kinds are shown whenever they arrive. All others are shown once, on entering the lobby.</summary>
    public List<TypePopup> Immediately = [];

    /// <summary>From the lowest priority to the highest. A kind that is missing goes before all of them.</summary>
    public List<TypePopup> PriorityOrder = [];

    public List<NotShowTogether> NotShowTogether = [];
}

/// <summary>Skips a kind of popup once one of the locking kinds has been shown in the same pass.</summary>
public class NotShowTogether
{
    public TypePopup popup;
    public List<TypePopup> lockType = [];
}
