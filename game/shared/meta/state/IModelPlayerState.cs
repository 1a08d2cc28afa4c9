namespace ApplicationSystems.DataModels;

/// <summary>Whoever holds a player's state.</summary>
public interface IModelPlayerState : ISharedContext
{
    ModelPlayerState PlayerState { get; set; }
}
