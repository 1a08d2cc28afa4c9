namespace Game.Components;

public class ClientComponentColliderList : AbstractUniversalComponent
{
    public List<Collider> Colliders { get; } = [];
}

/// <summary>Marks a view as that of a grenade.</summary>
public class ClientComponentGrenade : AbstractUniversalComponent
{
    /// <summary>What moves with the grenade.</summary>
    public Transform ViewRoot { get; set; } = null!;
}
