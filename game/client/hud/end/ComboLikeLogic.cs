/*
 * Answers each change of a player's LikesComboIndex with a combo sound and, if that player has a
 * figure on the podium, a pooled particle burst at its feet. The constructor loads the settings,
 * registers the sounds and warms the pool. Init then subscribes to the result's rows, and Uninit
 * drops those subscriptions and hands back the emitters. The same instance can go through Init and
 * Uninit repeatedly, but two Inits in a row would celebrate each like twice.
 */
using Client.Views;
using EngineCore.Pool;
using Game.Sound;

namespace Game.Match;

/// <summary>Celebrates with a sound and a burst each time the like combo of a character on the podium grows.</summary>
public class ComboLikeLogic
{
    public const string FX_NAME = "FX/LikeCombo";

    const int WarmEffects = 3;

    readonly SubscribeAggregator _subscriber = new();
    readonly List<IPoolable> _takenEffects = [];
    readonly PoolManager _poolManager;
    readonly SoundManager _soundManager;
    readonly EndBattleStepBestPlayersConfig _config;
    readonly ParticleEmitter _template;

    public ComboLikeLogic(World world, PoolManager poolManager, SoundManager soundManager)
    {
        _poolManager = poolManager;
        _soundManager = soundManager;
        _config = world.Resources.Require<EndBattleStepBestPlayersConfig>(EndBattleStepBestPlayersConfig.Path);
        _template = world.Resources.Require<ParticleEmitter>(FX_NAME);
        soundManager.AddSoundGroup(Constants.Sounds.CONTEXT_GAME, _config.Sounds);
        // The three emitters are all out at the same time, so the pool has to supply three
        // separate ones. The Uninit below returns them, ready for the first bursts.
        for (var i = 0; i < WarmEffects; i++)
            TakeEffect();
        Uninit();
    }

    public void Init(ManagerNetworkModelMatchResult result, PodiumFigures figures)
    {
        // The figure is looked up when the event fires, not here. A player without one gives null
        // and gets only the sound.
        foreach (var row in result.Players.Values)
            _subscriber.ListenEvent(
                row.LikesComboIndex,
                (_, args) => Celebrate(args.Value, figures.Views.GetValueOrDefault(row.CharacterID))
            );
    }

    public void Uninit()
    {
        _subscriber.Unsubscribe();
        foreach (var effect in _takenEffects)
            effect.Dispose();
        _takenEffects.Clear();
    }

    void Celebrate(int combo, ViewCharacter? figure)
    {
        // Combos above the maximum share its sound: with the default settings a combo of 5 becomes
        // 3 and plays "combo4". An index without an entry, such as 0, is silent but still gets its
        // burst.
        if (_config.Settings.TryGetValue(Math.Min(combo, _config.MaxComboCounter), out var sound))
            _soundManager.PlaySoundAtFirst(sound);
        if (figure is null)
            return;
        var effect = TakeEffect();
        effect.Transform.Position = figure.Transform.Position;
        effect.Play();
    }

    ParticleEmitter TakeEffect()
    {
        var effect = _poolManager.Take(_template, out var handle);
        _takenEffects.Add(handle);
        return effect;
    }
}
