/*
 * Fills the library with what a battle needs: it calls the Register method of each template class,
 * then adds the battle's sound group and three settings. The kill combo and best players settings
 * take their sounds from that group through GetBattleSounds, so they depend on the template
 * registered under SoundGroupPath.
 */
using Client.Views;
using Game.Sound;

namespace EngineCore.GuiSystem;

/// <summary>Registers the templates and settings of all screens of a battle.</summary>
public static class HudTemplates
{
    public static void Register(Library library)
    {
        InputScreenTemplate.Register(library);
        InventoryTemplates.Register(library);
        LayoutEditorTemplate.Register(library);
        AimTemplates.Register(library);
        SpawnScreenTemplates.Register(library);
        MenuTemplates.Register(library);
        BattleScreenTemplates.Register(library);
        KillFeedTemplates.Register(library);
        HudLayerTemplates.Register(library);
        DamageTemplates.Register(library);
        ResultTemplates.Register(library);
        PostCombatTemplates.Register(library);
        // The container component on the root carries the group, because GetBattleSounds looks for
        // a SoundGroupContainer under this path. Without it the two settings below could not be
        // built.
        library.AddTemplate(
            ManagerEnemyAudioHitDetector.SoundGroupPath,
            root => root.Add<SoundGroupContainer>().Group = SoundRoot.LoadGroup(root.World, "battle", "battle")
        );
        library.AddSettings(SelfHitVisualizerConfig.Path, _ => new SelfHitVisualizerConfig());
        library.AddSettings(
            AudioVisualizerKillComboConfig.Path,
            resources => new AudioVisualizerKillComboConfig(GetBattleSounds(resources))
        );
        library.AddSettings(
            EndBattleStepBestPlayersConfig.Path,
            resources => new EndBattleStepBestPlayersConfig(GetBattleSounds(resources))
        );
    }

    /// <summary>The group with the hit confirmation, the announcer and the other sounds of the battle screens.</summary>
    internal static SoundGroup GetBattleSounds(Resources resources) =>
        resources.Require<SoundGroupContainer>(ManagerEnemyAudioHitDetector.SoundGroupPath).Group;
}
