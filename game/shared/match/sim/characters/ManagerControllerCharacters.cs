/*
 * Creates the server's characters and moves them. CreateCharacter checks the data, lets the base
 * class make the controller and its model, and then furnishes it with layers, position, team,
 * weapons, skin and nickname. Creation either completes or removes the controller again and passes
 * the exception on. Execute then advances all controllers by one step.
 */
namespace Game.Match;

public class ManagerControllerCharacters : ManagerControllersMapObjectsBase<ModelCharacter, ControllerCharacter>
{
    /// <summary>An overlong nickname would make the snapshot unwritable for all clients.</summary>
    const int LongestNick = 100;

    [Inject]
    readonly ManagerNetworkModelsCharacters _managerModels = null!;

    [Inject]
    readonly ManagerNetworkModelGlobalGameData _globalGameData = null!;

    protected override AbstractManagerNetworkModels<ModelCharacter> ManagerModel => _managerModels;

    public ControllerCharacter CreateCharacter(CharacterInitializeData initializeData)
    {
        // Comes before the controller is made, so rejected data leaves nothing to remove.
        ValidateCreateCharacterData(initializeData);
        var character = CreateNetworkController(initializeData.DefinitionID);
        try
        {
            Furnish(character, initializeData);
        }
        catch
        {
            // Removes the character, so that it is not left unarmed when one of its weapons is unknown.
            RemoveController(character.ID);
            throw;
        }
        return character;
    }

    /// <summary>Moves everybody by one step.</summary>
    public void Execute()
    {
        // Dead characters stay in the collection; their own Execute returns at once.
        foreach (var (_, controller) in Controllers)
            controller.Execute();
    }

    void Furnish(ControllerCharacter character, CharacterInitializeData initializeData)
    {
        // These layers make the body collide as the server's: with ServerLevel, Edges and
        // ServerTriggers, but not with other characters.
        character.CharacterSceneObjectsSettings.CharacterCollider.Object.Layer = PhysicsLayers.ServerMovement;
        character.CharacterSceneObjectsSettings.HitboxModelRoot.Object.SetLayerBelow(PhysicsLayers.ServerHitBoxes);
        character.Move(initializeData.SpawnPosition);
        character.SetLookDirection(initializeData.Rotation);
        character.SetTeam(initializeData.Team);
        character.SetInventory(initializeData.Inventory);
        character.SetSkin(initializeData.SkinDefinitionID);
        // Follows SetInventory, which can throw, so a failed creation stores no nickname. A name
        // of 130 characters is cut to 100; a shorter one stays whole.
        _globalGameData.CharacterNicks[character.ID] = initializeData.Name[..Math.Min(initializeData.Name.Length, LongestNick)];
    }

    static void ValidateCreateCharacterData(CharacterInitializeData initializeData)
    {
        if (initializeData.Team == TeamNumber.Default)
            throw new NotImplementedException($"Can not create character with team: {initializeData.Team}");
        // SetInventory equips the first item, so an empty list would leave the character without a
        // current weapon.
        if (initializeData.Inventory.Count == 0)
            throw new NotImplementedException("Can not create character without weapons");
    }
}
