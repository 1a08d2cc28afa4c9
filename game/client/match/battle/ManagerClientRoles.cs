/*
 * Watches the network models of roles and publishes in MyRole the one owned by the local player,
 * or null. The id in ManagerMatchPlayerStateContainer has to be set before Initialize, as both
 * handlers compare owners with it.
 */
namespace Game.Match;

/// <summary>Finds the role that the player has in the battle.</summary>
public class ManagerClientRoles(ManagerNetworkModelsRoles managerModels, ManagerMatchPlayerStateContainer managerMatchPlayerState)
    : IInitializable,
        IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    public NotifierProperty<ModelRole?> MyRole { get; } = new();

    /// <summary>The id of the player's role. It keeps its value after the role is removed.</summary>
    public ID MyRoleID { get; private set; }

    public void Initialize()
    {
        _subscribeAggregator.ListenEvent(managerModels.Models.OnAddItem, (_, args) => HandleAddRoleModel(args.Value));
        _subscribeAggregator.ListenEvent(managerModels.Models.OnRemoveItem, HandleRemoveRoleModel);
        // Roles that were already there raise no event, so they go through the same handler.
        foreach (var (_, role) in managerModels.Models)
            HandleAddRoleModel(role);
    }

    public void Dispose()
    {
        // Clears the role on disposal, so that listeners to MyRole learn that it is gone.
        RemoveMyRole();
        _subscribeAggregator.Unsubscribe();
    }

    public void RemoveMyRole() => MyRole.Value = null;

    void HandleAddRoleModel(ModelRole role)
    {
        if (role.OwnerPlayerID != managerMatchPlayerState.PlayerID)
            return;
        // Set before MyRole, so that a listener to MyRole already reads the new id.
        MyRoleID = role.ID;
        MyRole.Value = role;
    }

    void HandleRemoveRoleModel(object sender, GenericPairEventArgs<ID, ModelRole> args)
    {
        if (args.Value.OwnerPlayerID == managerMatchPlayerState.PlayerID)
            RemoveMyRole();
    }
}
