namespace Game.Match;

public class CharacterInitializeData
{
    public Vector3 SpawnPosition;
    public TeamNumber Team;

    /// <summary>The items; the first one is equipped.</summary>
    public List<IInventoryDescription> Inventory = [];

    public string Name = "";
    public string SkinDefinitionID = "";

    /// <summary>The initial facing.</summary>
    public Vector3 Rotation;

    /// <summary>The kind of character.</summary>
    public string DefinitionID = "";
}
