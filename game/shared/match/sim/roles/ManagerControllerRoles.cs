/*
 * Creates role controllers for players and finds them again by player or by controlled character.
 * Both lookups scan the controllers on each call and return the first match or null, so no index
 * has to follow a role that changes its character.
 */
namespace Game.Match;

public class ManagerControllerRoles : ManagerControllerEntitiesBase<ModelRole, ControllerRole>
{
    const string DefinitionID = "defRole";

    [Inject]
    readonly ManagerNetworkModelsRoles _managerModels = null!;

    protected override AbstractManagerNetworkModels<ModelRole> ManagerModel => _managerModels;

    public ControllerRole CreateControllerCharacterRole(int playerID) =>
        CreateNetworkController(DefinitionID, role => role.Model.OwnerPlayerID = playerID);

    /// <summary>
    /// HasCharacter is tested before the IDs are compared, so a role without a character never
    /// matches, whatever ID is passed.
    /// </summary>
    public ControllerRole? GetRoleByCharacter(ID characterID)
    {
        foreach (var (_, controller) in Controllers)
            if (
                controller is ControllerRole { Model: { HasCharacter: true } model } role
                && model.ControlledCharacterID.Value == characterID
            )
                return role;
        return null;
    }

    public ControllerRole? GetRoleByPlayerID(int playerID)
    {
        foreach (var (_, controller) in Controllers)
            if (controller is ControllerRole role && role.Model.OwnerPlayerID == playerID)
                return role;
        return null;
    }
}
