/*
 * Gives the role models their snapshot section and finds a role by its player.
 */
namespace Game.Match;

public class ManagerNetworkModelsRoles(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelRole>(defHolder, definitionIdPacker)
{
    public override byte ManagerID => (byte)NetworkManagersID.ManagerRole;

    /// <summary>
    /// Scans the roles and returns the first match, or null if the player has none.
    /// </summary>
    public ModelRole? GetRoleModelByPlayerID(int playerID)
    {
        foreach (var (_, role) in Models)
            if (role.OwnerPlayerID == playerID)
                return role;
        return null;
    }
}
