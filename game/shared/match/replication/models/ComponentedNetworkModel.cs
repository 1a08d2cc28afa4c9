namespace Game.Match;

/// <summary>A model whose values are found by name, so that views can follow them without knowing the model.</summary>
public abstract class ComponentedNetworkModel() : ReplicatedModel(new SerializerByteMask())
{
    public ModelsComponentContainer Components { get; } = new();
}

/// <summary>An object that stands in the map.</summary>
public abstract class ModelMapObject : ComponentedNetworkModel;

/// <summary>An object that was thrown or fired.</summary>
public abstract class ModelProjectile : ComponentedNetworkModel;

public enum DestroyableState
{
    Normal = 0,
    Destroyed = 1,
}
