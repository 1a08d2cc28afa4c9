using System.Numerics;

namespace Game.Match;

public class CharacterInitializeData
{
    public Vector3 SpawnPosition;
    public TeamNumber Team;

    /// <summary>The first is taken in hand.</summary>
    public List<IInventoryDescription> Inventory = [];

    public string Name = "";
    public string SkinDefinitionID = "";

    /// <summary>The way it looks first.</summary>
    public Vector3 Rotation;

    /// <summary>The kind of character.</summary>
    public string DefinitionID = "";
}
