using Game.Views;

namespace Game.Match;

/// <summary>Points the battle's feedback (hit marks, health bars, damage numbers, warnings) at the character under control.</summary>
sealed class ControlFeedback(
    ManagerEnemyAudioHitDetector enemyAudioHitDetector,
    ManagerAudioVisualizerKillCombo comboAudioVisualizer,
    ManagerNickAndHpBars nickAndHpBars,
    ManagerFlyText flyText,
    ManagerLowHpVisualizer lowHpVisualizer,
    ManagerAttackVisualizer attackVisualizer,
    ManagerSelfHitVisualizer selfHitVisualizer,
    ManagerGrenadeVisualizer grenadeVisualizer
)
{
    public void Start(ModelCharacter character)
    {
        enemyAudioHitDetector.WatchCharacter(character.ID);
        comboAudioVisualizer.WatchCharacter(character.ID);
        nickAndHpBars.ShowHpBars(character.Team.Value, [character.ID]);
        flyText.ShowHpChanges(character.ID);
        lowHpVisualizer.WatchCharacter(character.ID);
        attackVisualizer.WatchCharacter(character.ID);
        selfHitVisualizer.VisualizeHitsForCharacter(character);
        grenadeVisualizer.StartVisualize(character.Team.Value);
    }

    /// <summary>Health bars, damage numbers and sounds go on, so a grenade thrown before death still reports its hits.</summary>
    public void Stop()
    {
        lowHpVisualizer.StopWatch();
        attackVisualizer.StopWatch();
        selfHitVisualizer.StopVisualize();
        grenadeVisualizer.StopVisualize();
    }
}
