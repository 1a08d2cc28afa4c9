/*
 * Makes the views of characters and shows each by its side relative to the main player.
 * SetMainPlayerTeam stores the team, which tells its followers, and then updates the existing
 * views; InitView does the same for a new one.
 */
using Client.Views;
using Game.Utilities;

namespace Game.Views;

public class ManagerViewCharacters(ManagerNetworkModelsCharacters managerModel)
    : ManagerViewsBase<ModelCharacter, ClientLogicControllerCharacterBattle>(managerModel)
{
    /// <summary>The local player's team; none until he has a character.</summary>
    public NotifierProperty<TeamNumber> MainPlayerTeam { get; } = new();

    public void SetMainPlayerTeam(TeamNumber team)
    {
        MainPlayerTeam.Value = team;
        foreach (var character in ViewControllers)
            ApplyUnion(character);
    }

    public void ChangeActiveViewCharacters(bool isActive)
    {
        // Reaches only the views that exist now; one made later is not hidden by an earlier call.
        foreach (var character in ViewControllers)
            character.ViewRoot.Active = isActive;
    }

    protected override void InitView(
        ClientLogicControllerCharacterBattle view,
        Transform owner,
        ModelCharacter model,
        IDefinition definition
    )
    {
        base.InitView(view, owner, model, definition);
        view.CharacterController.Object.Layer = PhysicsLayers.ClientMovement;
        view.CharSettings.HitboxModelRoot.Object.SetLayerBelow(PhysicsLayers.ClientHitBoxes);
        view.CharacterController.IsEnabled = false;
        // Reads the view's Model, so it must follow the base call, which hands the model over.
        ApplyUnion(view);
    }

    /// <summary>Until the player has a side, the first team is shown as his, like the paint of the bases.</summary>
    void ApplyUnion(ClientLogicControllerCharacterBattle character)
    {
        // With no team yet, a character of the second team is compared as First against Second,
        // just as if the player had joined the first.
        var own = MainPlayerTeam.Value == TeamNumber.Default ? TeamNumber.First : MainPlayerTeam.Value;
        character.SetUnionForMainPlayer(Utils.Match.GetUnionType(own, character.Model.Team.Value));
    }
}
