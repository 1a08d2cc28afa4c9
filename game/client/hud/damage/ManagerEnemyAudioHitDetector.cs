/*
 * Plays a sound when a damage event names the watched character as the dealer. Initialize
 * registers the sound group before it starts listening, WatchCharacter only swaps the id that
 * HandleDamage compares, and Dispose ends the listening.
 */
using Client.Views;
using Game.Sound;

namespace Game.Match;

/// <summary>Confirms each hit of the watched character with a sound.</summary>
public class ManagerEnemyAudioHitDetector(World world, SoundManager soundManager, ManagerNetworkModelGlobalGameData globalGameData)
    : IInitializable,
        IDisposable
{
    public const string SoundGroupPath = "Sound/EnemyAudioHitGroup";

    const string SOUND_AUDIO_HIT = "enemySoundHit";

    readonly SubscribeAggregator _subscriber = new();
    /// <summary>
    /// Null until WatchCharacter is called; no dealer's id equals null, so earlier hits are silent.
    /// </summary>
    ID? _characterID;

    public void Initialize()
    {
        soundManager.AddSoundGroup(Constants.Sounds.CONTEXT_GAME, world.Resources.Require<SoundGroupContainer>(SoundGroupPath).Group);
        _subscriber.ListenEvent(globalGameData.BattleEvents.OnCharacterTakeDamage, HandleDamage);
    }

    public void Dispose() => _subscriber.Unsubscribe();

    public void WatchCharacter(ID id) => _characterID = id;

    void HandleDamage(object sender, GameEventTakeDamageCharacterArgs hit)
    {
        if (hit.DealerID == _characterID)
            soundManager.PlaySoundAtFirst(SOUND_AUDIO_HIT);
    }
}
