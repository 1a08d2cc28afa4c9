/*
 * Wires a SoundManager by hand to its own coroutine manager, error handler and pool, then drives
 * it from the keyboard. Started does the wiring and launches Shoot, which runs for good and fires
 * only while _isShooting is set; Frame flips that flag on Q. The SoundManager and the button must
 * be assigned before Started runs, and the button has to be clicked to add Group to the service.
 */
using System.Collections;
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;
using EngineCore.Pool;
using Game.Sound;

namespace Game.DevTools;

/// <summary>Runs the sound service without an application. Q starts and stops a series of shots, W plays a source after a delay.</summary>
public sealed class SoundManagerTest : Component
{
    readonly CoroutineManager _routines = new();
    bool _isShooting;

    public SoundManager SoundManager { get; set; } = null!;

    /// <summary>Adds <see cref="Group"/> to the service.</summary>
    public Button InitSoundManager { get; set; } = null!;

    public SoundGroup Group { get; set; } = null!;
    public string Sound { get; set; } = "";
    public Transform TransformFollow { get; set; } = null!;
    public float TimerShoot { get; set; } = 0.12f;
    public float PlayDelay { get; set; }
    public AudioSource Source { get; set; } = null!;

    protected override void Started()
    {
        var editor = new EditorExceptionProcessor();
        // This processor passes an exception on only after a listener has marked it as handled.
        editor.OnException.AddSubscription((sender, args) => args.Value(sender, EventArgs.Empty));
        var errors = new ErrorHandler();
        errors.RegisterProcessor(editor);
        errors.RegisterProcessor(new LogExceptionProcessor(World.Host.Console));
        _routines.TimeProvider = EngineComponentTimeProvider.Of(World);
        // Exceptions thrown in a routine reach both registered processors through this handler.
        _routines.OnError += (_, exception) => errors.Process(exception);

        SoundManager.TEST_INIT(_routines, errors, new PoolManager());
        SoundManager.Initialize();
        InitSoundManager.Clicked += () => SoundManager.AddSoundGroup("testContext", Group);
        _routines.StartCoroutine(Shoot());
    }

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Q))
            _isShooting = !_isShooting;
        if (!World.Input.IsPressed(Key.W))
            return;
        Source.Play(PlayDelay);
        // Logged right after Play, so it tells whether a source counts as playing while its delay
        // still runs.
        World.Host.Console.Info($"Is playing: {Source.IsPlaying}");
    }

    protected override void Destroyed() => _routines.TimeProvider = null;

    IEnumerator Shoot()
    {
        var timeLeft = TimerShoot;
        while (true)
        {
            // The countdown stands still while shooting is off and resumes with the time that was
            // left.
            if (_isShooting)
                timeLeft -= World.FrameTime;
            if (_isShooting && timeLeft <= 0)
            {
                // Adding instead of assigning carries the overshoot over, which keeps the average
                // pace. With 0.12 at 60 frames a second, the eighth frame brings timeLeft to about
                // -0.013, so the next wait is about 0.107 and takes seven frames.
                timeLeft += TimerShoot;
                SoundManager.PlaySoundAndFollow(Sound, TransformFollow.Object);
            }
            yield return null;
        }
    }
}
