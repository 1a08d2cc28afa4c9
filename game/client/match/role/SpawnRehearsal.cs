using Game.Views;

namespace Game.Match;

/// <summary>
/// Gives the player a made-up soldier for a moment while the battle loads. The first spawn would otherwise stall a frame, in which the
/// battle's screens and the first-person hands are built and their code is compiled for the first time.
/// </summary>
public sealed class SpawnRehearsal(
    Container container,
    GUIManager guiManager,
    CameraController cameraController,
    ManagerViewCharacters views,
    ManagerNetworkModelsCharacters characters,
    ManagerNetworkModelsWeapons weapons,
    IDefinitionHolder definitions
) : IInitializable
{
    /// <summary>No snapshot has arrived yet, so all ids are free.</summary>
    public void Initialize()
    {
        // Any gun will do. Naming one would keep matches from starting once the game no longer has it.
        var gun = definitions.GetDefinitions(typeof(DefinitionWeapon)).Find(weapon => ((DefinitionWeapon)weapon).HandTemplate is not null)!;
        var weapon = weapons.CreateModel(gun.DefinitionId, new(1));
        var soldier = characters.GetModel(Constants.Definitions.DEF_CHARACTER, new(2));
        weapon.CharacterOwnerId.Value = soldier.ID;
        soldier.CurrentWeaponID.Value = weapon.ID;
        soldier.LookDirection.Value = Vector3.UnitZ;
        soldier.State.Value = StateCharacter.Live;
        characters.Models.Add(soldier.ID, soldier);

        Open<GuiControllerGameScreenTeamFight>(GUIMap.ViewGameScreenTeamFight).Close();
        Open<GUIControllerGameScreenCapturePoint>(GUIMap.ViewGameScreenCapturePoint).Close();
        var input = Open<GUIControllerPlayerInputScreen>(GUIMap.ViewPlayerInputScreen);
        var control = container.Make<RoleControlledFPSCharacterState>(
            new ControlledCharacterContext(views.GetViewController(soldier.ID), input, IsZombie: false)
        );
        control.Enter();
        control.Exit();
        input.Close();
        cameraController.State.Value = CameraState.DollyTrack;

        characters.RemoveModel(soldier.ID);
        weapons.RemoveModel(weapon.ID);
    }

    TController Open<TController>(ViewDescription view)
        where TController : IGuiViewController, new() => guiManager.CreateDialog<TController>(view, ShowDialogOptions.DefaultScreenOption);
}
