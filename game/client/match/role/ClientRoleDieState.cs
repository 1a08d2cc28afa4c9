using Client.Views;
using Game.Views;
using MiniFsm;

namespace Game.Match;

/// <summary>The character is dead: the camera shows the killer, and the death screen counts down to the respawn.</summary>
sealed class ClientRoleDieState(
    ClientRoleContext context,
    ManagerViewCharacters managerCharacters,
    ManagerNetworkModelGlobalGameData globalGameData,
    ManagerNetworkModelsRespawn respawn,
    CameraController cameraController,
    GUIManager guiManager,
    ManagerPlayerInput playerInput,
    ManagerSelfHitVisualizer selfHitVisualizer,
    IProcessAggregator processAggregator
) : FsmBaseState
{
    GuiControllerDieBattleScreen? _screen;

    protected override void CustomEnter()
    {
        var character = context.Character;
        context.ControllerRole.ChangeActive(false, false);
        character.ChangeMode(ViewCharacterModeType.Visible);
        selfHitVisualizer.SoundDeath();
        processAggregator.RegisterIEnumerateProcessor(ShowKiller(character));

        _screen = guiManager.CreateDialog<GuiControllerDieBattleScreen>(
            GUIMap.ViewDieCharacterBattleScreen,
            ShowDialogOptions.DefaultScreenOption
        );
        SubscribeAggregator.ListenEvent(_screen.OnRespawnClick, (_, _) => playerInput.SendRespawnRequest());
        SubscribeAggregator.ListenEvent(character.Model.OnDeserialized, HandleDeserialized);
        SubscribeAggregator.ListenEvent(context.ModelRole.ControlledCharacterID, (_, _) => ChangeState(ClientRoleStates.DECISION_STATE));
    }

    protected override IEnumerator CustomExecute()
    {
        while (true)
        {
            if (respawn.ModelRespawn.CharactersRespawnTimer.TryGetValue(context.Character.ID, out var seconds))
                _screen!.SetRespawnTimer(seconds);
            yield return null;
        }
    }

    protected override void CustomExit()
    {
        _screen?.Close();
        _screen = null;
        processAggregator.Uninit();
    }

    /// <summary>
    /// Begins in the frame pass, not on entry: a snapshot applies the death before the record of it, so on entry the record would
    /// still name the previous killer.
    /// </summary>
    IEnumerator ShowKiller(ClientLogicControllerCharacterBattle victim)
    {
        var watched = victim;
        if (globalGameData.CharactersDieInfo.TryGetValue(victim.ID, out var death) && death.Killer != victim.ID)
        {
            if (globalGameData.CharacterNicks.GetSafe(death.Killer) is { } nickname)
                _screen!.SetKiller(nickname);
            if (managerCharacters.TryGetViewController(death.Killer, out var killer))
                watched = killer;
        }
        // Not the head's hit box: it leans at once with each turn of a runner, and the picture would jerk.
        var eyes = watched.CharSettings.PivotShoot;
        cameraController.WatchForTargetFlyUp(victim.ViewCharacter.PivotHead, eyes);
        yield return new CoroutineSystemWaitForSeconds(cameraController.DefCamera.TimeWatchKillerAndMe);
        if (eyes.Exists())
            cameraController.WatchForTargetTransform(eyes);
    }

    /// <summary>Waits for the whole model, so that control begins at the new position with the new weapon.</summary>
    void HandleDeserialized(object sender, GameEventSimpleArg<ModelCharacter> args)
    {
        if (args.value.IsAlive)
            ChangeState(ClientRoleStates.PLAYER_BATTLE_STATE);
    }
}
