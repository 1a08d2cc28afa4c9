namespace Game.Match;

/// <summary>Identifies the entity that a scene object belongs to. The component is on the object's root.</summary>
public class MapObject : Component
{
    public const string TAG = "MapObject";

    /// <summary>The kind of entity.</summary>
    public NetworkManagersID OwnerManagerID { get; private set; }

    public ID ID { get; private set; }

    public void Init(NetworkManagersID ownerManagerID, ID id)
    {
        OwnerManagerID = ownerManagerID;
        ID = id;
    }
}
