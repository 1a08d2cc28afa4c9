/*
 * Answers each damage event that targets the chosen character with a sound, and where it applies
 * with lit sectors and a camera shake. VisualizeHitsForCharacter starts the listening and ShowHit
 * handles the events. Initialize has to come first, because ShowHit needs the screen, and the
 * screen throws on a hit if it has no camera.
 */
using Client.Views;
using Game.Sound;
using Game.Views;

namespace Game.Match;

/// <summary>Lights the hit sectors, shakes the camera and sounds a thud when the watched character is hurt.</summary>
public class ManagerSelfHitVisualizer(
    World world,
    CameraController cameraController,
    SoundManager soundManager,
    ManagerNetworkModelGlobalGameData globalGameData,
    GUIManager guiManager,
    ManagerViewCharacters viewCharacters
) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscriber = new();
    readonly SelfHitVisualizerConfig _config = world.Resources.Require<SelfHitVisualizerConfig>(SelfHitVisualizerConfig.Path);
    GuiControllerSelfHitVisualizer? _screen;
    Tween? _shake;

    public void Initialize()
    {
        _screen = guiManager.CreateDialog<GuiControllerSelfHitVisualizer>(
            GUIMap.ViewSelfHitVisualizer,
            ShowDialogOptions.DefaultScreenOption
        );
        _screen.SetCamera(cameraController);
    }

    public void Dispose()
    {
        StopVisualize();
        _screen?.Close();
    }

    public void VisualizeHitsForCharacter(ModelCharacter character)
    {
        // One character is watched at a time; a second call replaces the first.
        _subscriber.Unsubscribe();
        _subscriber.ListenEvent(
            globalGameData.BattleEvents.OnCharacterTakeDamage,
            (_, hit) =>
            {
                if (hit.TargetID == character.ID)
                    ShowHit(hit, character.MaxHealth);
            }
        );
    }

    public void StopVisualize()
    {
        _subscriber.Unsubscribe();
        // A shake can outlast the listening, so it is finished here at once.
        _shake?.Complete();
    }

    /// <summary>
    /// Plays the death sound. The fatal hit is reported after this manager has stopped listening, so the death screen's state calls this.
    /// </summary>
    public void SoundDeath() => soundManager.PlaySoundAtFirst(_config.DeathSound);

    void ShowHit(GameEventTakeDamageCharacterArgs hit, float maxHealth)
    {
        soundManager.PlaySoundAtFirst(_config.HitSounds[world.Host.Random.Int(0, _config.HitSounds.Count)]);
        // A hit he dealt himself, or one from a dealer without a view, lights no sector, but the
        // sound and the shake don't depend on that.
        if (hit.DealerID != hit.TargetID && viewCharacters.TryGetViewController(hit.DealerID, out var dealer))
            _screen!.VisualizeHit(hit.DealerID, dealer.CharSettings.Head.Transform);
        // With the default config and a maximum health of 100, the limits are 5 and 50. Damage of
        // 5 doesn't shake; 27.5 gives a part of 0.5 and a strength of 1.5.
        var min = _config.MinPercentHpChangeForVisualizeDamage * maxHealth;
        var max = _config.MaxPercentHpChangeForVisualizeDamage * maxHealth;
        if (hit.Damage <= min)
            return;
        // Ends the running shake first, so two never move the camera together.
        _shake?.Complete();
        // Equal limits, as with a maximum health of 0, would divide by zero; they give the weakest
        // shake instead.
        var part = min == max ? 0 : Math.Clamp((hit.Damage - min) / (max - min), 0, 1);
        var strength = float.Lerp(_config.StrengthMin, _config.StrengthMax, part);
        _shake = cameraController.Camera.Shake(_config.Duration, strength, _config.Vibrato, _config.Randomness, _config.FadeOut);
    }
}
