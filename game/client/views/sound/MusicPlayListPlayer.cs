/*
 * Drives one audio source through a state machine: it fades out whatever the source is already
 * playing and waits for OnPlay, then plays random tracks one after another, and on OnStop fades
 * out and waits for OnPlay again. The states reach the shared source, settings and playlist
 * through the player, and learn of Play through the events of CurrentModel. Init must come before
 * playback, as it supplies the source and settings and launches the machine. Volume is the target
 * that the fade-in climbs to, separate from the source's own volume.
 */
using MiniFsm;

namespace Game.Sound;

public record MusicPlayList(string PlayListName, params IReadOnlyList<SoundClip> Musics);

/// <summary>The fade-in and fade-out times of music, in seconds.</summary>
public record MusicPlaySetting(float BeginFadeTime = 1, float EndFadeTime = 1);

/// <summary>Plays random tracks of a playlist, with a fade at the start and when stopped.</summary>
public class MusicPlayListPlayer
{
    const string INIT_PLAYLIST_STATE = "stateInitPlaylist";
    const string PLAY_STATE = "statePlay";
    const string STOP_STATE = "stateStop";

    AudioSource _musicSource = null!;
    MusicPlaySetting _settings = null!;
    MusicPlayList? _playList;
    Fsm? _fsm;

    public Model CurrentModel { get; } = new();

    public NotifierProperty<float> Volume { get; } = new();

    float FrameTime => _musicSource.World.FrameTime;

    public class Model
    {
        public GameEvent<GameEventArgs> OnPlay { get; } = new();
        public GameEvent<GameEventArgs> OnStop { get; } = new();
    }

    public void Init(AudioSource musicSource, MusicPlaySetting settings, ICoroutineManager coroutineManager, IErrorHandler errorHandler)
    {
        _musicSource = musicSource;
        _settings = settings;
        _fsm = new Fsm(coroutineManager, errorHandler);
        _fsm.RegisterState(INIT_PLAYLIST_STATE, new InitPlaylistState(this));
        _fsm.RegisterState(PLAY_STATE, new PlayState(this));
        _fsm.RegisterState(STOP_STATE, new StopState(this));
        _fsm.Launch(INIT_PLAYLIST_STATE);
    }

    /// <summary>Sets the playlist; the current track plays to its end first. Null plays nothing.</summary>
    public void Play(MusicPlayList? playList)
    {
        // Stored before the event goes out, so that a state which starts playing in response finds
        // the new list.
        _playList = playList;
        CurrentModel.OnPlay.Dispatch(this, GameEventArgs.Empty);
    }

    /// <summary>Does nothing if the player has never been started, as after a failed start of the game.</summary>
    public void Stop() => _fsm?.Stop();

    IEnumerator FadeOut()
    {
        // Volume lost per second. With an EndFadeTime of 2, a source at 0.5 loses 0.5 a second and
        // is silent after 1 s; with a time near zero, the first step normally ends the fade
        // without waiting a frame.
        var speed = _settings.EndFadeTime > 0.001f ? 1 / _settings.EndFadeTime : 100000;
        for (var volume = _musicSource.Volume; volume > 0; )
        {
            volume -= speed * FrameTime;
            _musicSource.Volume = volume;
            if (volume > 0)
                yield return null;
        }
        // The last step usually overshoots below zero.
        _musicSource.Volume = 0;
    }

    sealed class InitPlaylistState(MusicPlayListPlayer player) : FsmContextedBaseState<MusicPlayListPlayer>(player)
    {
        /// <summary>
        /// Remembers an OnPlay that arrives during the fade-out, so that the wait after it ends at
        /// once.
        /// </summary>
        bool _mayPlay;

        protected override void CustomEnter()
        {
            SubscribeAggregator.ListenEvent(Context.CurrentModel.OnPlay, (_, _) => _mayPlay = true);
            SubscribeAggregator.ListenEvent(Context.CurrentModel.OnStop, (_, _) => ChangeState(STOP_STATE));
        }

        protected override void CustomExit() => _mayPlay = false;

        protected override IEnumerator CustomExecute()
        {
            if (Context._musicSource.IsPlaying)
                yield return Context.FadeOut();
            while (!_mayPlay)
                yield return null;
            ChangeState(PLAY_STATE);
        }
    }

    sealed class PlayState(MusicPlayListPlayer player) : FsmContextedBaseState<MusicPlayListPlayer>(player)
    {
        /// <summary>
        /// False during a fade-in, whose loop reads the target volume itself; a change of volume
        /// must not make the source jump there.
        /// </summary>
        bool _hasFadedIn;

        protected override void CustomEnter()
        {
            _hasFadedIn = false;
            SubscribeAggregator.ListenEvent(
                Context.Volume,
                (_, args) =>
                {
                    if (_hasFadedIn)
                        Context._musicSource.Volume = args.Value;
                }
            );
            SubscribeAggregator.ListenEvent(Context.CurrentModel.OnStop, (_, _) => ChangeState(STOP_STATE));
        }

        protected override IEnumerator CustomExecute()
        {
            // The list is read afresh for each track, so a new one takes effect when the current
            // track ends. Draws are independent, so a track can repeat. A null or empty list is
            // checked again each frame.
            while (true)
                if (Context._playList is { Musics: { Count: > 0 } tracks })
                    yield return PlayToEnd(tracks[Context._musicSource.World.Host.Random.Int(0, tracks.Count)]);
                else
                    yield return null;
        }

        IEnumerator PlayToEnd(SoundClip track)
        {
            var source = Context._musicSource;
            _hasFadedIn = false;
            source.Clip = track;
            source.Volume = 0;
            source.Play();
            // With a BeginFadeTime of 1 and frames of 0.02 s, a target of 0.5 is reached in about
            // 25 frames. A target of 0 skips the fade, and the track runs silently until Volume is
            // raised.
            while (source.Volume < Context.Volume.Value && source.IsPlaying)
            {
                // The target volume may be lowered during the fade, even below the current volume.
                yield return null;
                source.Volume = Math.Min(source.Volume + Context.FrameTime / Context._settings.BeginFadeTime, Context.Volume.Value);
            }
            _hasFadedIn = true;
            while (source.IsPlaying)
                yield return null;
        }
    }

    sealed class StopState(MusicPlayListPlayer player) : FsmContextedBaseState<MusicPlayListPlayer>(player)
    {
        /// <summary>
        /// False until the fade-out is over. An OnPlay before that is only noted in _isAskedToPlay
        /// and acted on at the end of the routine, so the fade is not cut short.
        /// </summary>
        bool _mayGoOn;
        bool _isAskedToPlay;

        protected override void CustomEnter()
        {
            _mayGoOn = false;
            _isAskedToPlay = false;
            SubscribeAggregator.ListenEvent(
                Context.CurrentModel.OnPlay,
                (_, _) =>
                {
                    _isAskedToPlay = true;
                    if (_mayGoOn)
                        ChangeState(PLAY_STATE);
                }
            );
        }

        protected override IEnumerator CustomExecute()
        {
            yield return Context.FadeOut();
            _mayGoOn = true;
            Context._musicSource.Stop();
            if (_isAskedToPlay)
                ChangeState(PLAY_STATE);
        }
    }
}
