/*
 * Turns kill events from the battle into sounds. Initialize registers the configured sounds with
 * the sound manager and subscribes; from then on HandleCombo picks at most one sound per event.
 * WatchCharacter tells it whose kills count as the player's own, and Dispose ends the
 * subscription.
 */
using Client.Views;
using Game.Sound;

namespace Game.Match;

/// <summary>Announces the player's kills, first blood and kill combos.</summary>
public class ManagerAudioVisualizerKillCombo(World world, SoundManager soundManager, ManagerNetworkModelGlobalGameData globalGameData)
    : IInitializable,
        IDisposable
{
    const int MinComboOfOthers = 3;

    readonly SubscribeAggregator _subscriber = new();
    readonly AudioVisualizerKillComboConfig _config = world.Resources.Require<AudioVisualizerKillComboConfig>(
        AudioVisualizerKillComboConfig.Path
    );
    ID? _characterID;

    public void Initialize()
    {
        soundManager.AddSoundGroup(Constants.Sounds.CONTEXT_GAME, _config.Sounds);
        _subscriber.ListenEvent(globalGameData.BattleEvents.OnKillCombo, HandleCombo);
    }

    public void Dispose() => _subscriber.Unsubscribe();

    public void WatchCharacter(ID id) => _characterID = id;

    void HandleCombo(object sender, GameEventKillCombo combo)
    {
        // First blood wins over the combo count, whoever scored it. After that, a double kill by
        // somebody else stays silent, while the player's own goes on to the lookup.
        if (combo.IsFirstBlood)
            soundManager.PlaySound(_config.FirstBloodSound);
        else if (combo.KillerID != _characterID && combo.KillCount < MinComboOfOthers)
            return;
        else if (_config.Settings.TryGetValue(combo.KillCount, out var sound))
            soundManager.PlaySoundAtFirst(sound);
        else if (combo.KillCount >= _config.MaxKillComboCounter)
            soundManager.PlaySoundAtFirst(_config.MaxKillComboSound);
    }
}
