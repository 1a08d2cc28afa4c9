using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Benchmarks.EngineLayer;
using Engine;
using Engine.Desktop;
using Game.Match;
using Game.Views;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>
/// The frames of a whole client in a firefight of ten on each arena. Without a window it measures the client's own work, drawing
/// included, on a driver that does nothing; in a window it measures the frame rate. The server's steps are not counted.
/// </summary>
sealed class BattleFrames : IScreen
{
    const int Rating = 700;

    /// <summary>A frame that takes longer than two at 60 frames a second is a noticeable hitch.</summary>
    const double HitchMilliseconds = 33;

    readonly IScreen _screen;
    readonly List<double> _milliseconds = new(10_000);
    readonly bool _inWindow;
    ClientStage _stage = null!;
    double _began;
    long _allocatedBefore;
    long _allocated;
    bool _isCounting;

    BattleFrames(IScreen screen)
    {
        _screen = screen;
        _inWindow = screen is Window;
    }

    public Vector2 Size => _screen.Size;

    /// <summary>Milliseconds. Without a window they are processor time, so that other programs on the machine do not count.</summary>
    double Now => _inWindow ? Stopwatch.GetElapsedTime(0).TotalMilliseconds : ThreadTime;

    /// <summary>This thread's processor time in milliseconds, or the clock's time where the system does not tell it.</summary>
    static double ThreadTime =>
        OperatingSystem.IsLinux() && clock_gettime(3, out var time) == 0
            ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
            : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    public static void Run(bool inWindow)
    {
        using var window = inWindow ? new Window("Benchmark") : null;
        window?.ChooseFirstQuality();
        // The real client does this while the player is in the lobby.
        Precompiler.Start(typeof(ManagerViewCharacters).Assembly, typeof(ModelCharacter).Assembly).Wait();
        var screen = (IScreen?)window ?? new DriverlessScreen();
        for (var level = 1; level <= 4; level++)
            new BattleFrames(screen).Measure($"SceneGame_level_{level}");
    }

    /// <summary>Fills both teams up to five.</summary>
    public static void AddBots(ClientStage stage)
    {
        var balance = DefinitionBotsBalance.LoadAuthored(stage.World.Host.Library);
        var taken = new HashSet<int>();
        while (taken.Count < 9 && balance.FindNearest(Rating, taken.Contains) is { } bot && taken.Add(bot.id))
            stage.Server.AddBot(bot, taken.Count % 2 == 0 ? TeamNumber.First : TeamNumber.Second);
    }

    void IScreen.Draw(World world)
    {
        _screen.Draw(world);
        if (!_isCounting)
            return;
        _milliseconds.Add(Now - _began);
        (_screen as Window)?.AdaptQuality(_milliseconds[^1] / 1000);
        _allocated += GC.GetAllocatedBytesForCurrentThread() - _allocatedBefore;
    }

    void Measure(string map)
    {
        using var stage = _stage = ClientStage.Join(screen: this, map: map);
        stage.FrameSeconds = _inWindow ? 1 / 20.0 : 1 / 60.0;
        AddBots(stage);
        stage.Play();
        stage.Run(1);
        var deaths = 0;
        var grenades = 0;
        stage.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnCharacterDie.AddSubscription((_, _) => deaths++);
        stage.Get<ManagerViewGameProjectiles>().OnCreateView.AddSubscription((_, _) => grenades++);
        Action begin = Begin;
        _isCounting = true;
        var threadTime = ThreadTime;
        var processorTime = Environment.CpuUsage.TotalTime;
        for (var frame = 0; frame * stage.FrameSeconds < (_inWindow ? 15 : 60); frame++)
        {
            Fight(frame);
            stage.World.Post(begin);
            stage.Step();
        }
        _isCounting = false;
        Console.WriteLine($"{map}: {_milliseconds.Count} frames, {deaths} deaths, {grenades} grenades");
        Report(Environment.CpuUsage.TotalTime - processorTime, ThreadTime - threadTime);
    }

    void Begin()
    {
        _allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
        _began = Now;
    }

    /// <summary>
    /// The player is put beside a friend every two seconds, faces the nearest enemy and fires in bursts. Now and then he throws a
    /// grenade.
    /// </summary>
    void Fight(int frame)
    {
        var beat = frame % (int)(2 / _stage.FrameSeconds);
        if (_stage.Character is not { IsAlive: true } me)
        {
            if (beat == 0)
                _stage.Get<ManagerPlayerInput>().SendRespawnRequest();
            return;
        }
        var living = _stage.Get<ManagerNetworkModelsCharacters>().Models.Values.Where(other => other.IsAlive && other != me).ToList();
        var enemy = living
            .Where(other => other.Team.Value != me.Team.Value)
            .MinBy(other => Vector3.Distance(other.Position.Value, me.Position.Value));
        if (enemy is null)
            return;
        var friend = living
            .Where(other => other.Team.Value == me.Team.Value)
            .MinBy(other => Vector3.Distance(other.Position.Value, enemy.Position.Value));
        var aim = Vectors.Normalize(enemy.Position.Value - me.Position.Value);
        if (beat == 0 && friend is not null)
            _stage.ServerCharacter.Move(friend.Position.Value);
        if (frame % (int)(10 / _stage.FrameSeconds) == 30)
            _stage
                .GetOfServer<ManagerControllerProjectiles>()
                .CreateGrenade(me.ID, me.CurrentWeaponID.Value, me.Position.Value + Vector3.UnitY, me.Team.Value, 100)
                .Throw(aim * 8);
        _stage.Get<CameraController>().SetLookDirection(aim);
        _stage.Feed.Set(Key.MouseLeft, beat * _stage.FrameSeconds > 0.8);
    }

    void Report(TimeSpan processorTime, double threadTime)
    {
        var sorted = _milliseconds.Order().ToList();
        if (_inWindow)
        {
            Limits.AtLeast("frame rate", 1000 / sorted.Average(), 20, "frames/s");
            Console.WriteLine($"       median {sorted[sorted.Count / 2]:0} ms, slowest {sorted[^1]:0} ms");
            // On a busy machine, processor time says more than the frame rate.
            Console.WriteLine(
                $"       {processorTime.TotalMilliseconds / sorted.Count:0} ms of processor time a frame, on {Environment.ProcessorCount} cores; "
                    + $"{threadTime / sorted.Count:0} ms of it on the main thread, the server's steps included"
            );
            return;
        }
        Limits.AtMost("median", sorted[sorted.Count / 2], 3, "ms");
        Limits.AtMost("99th percentile", sorted[sorted.Count * 99 / 100], 8, "ms");
        Limits.AtMost("slowest frame, first shot, explosion and death included", sorted[^1], HitchMilliseconds, "ms");
        Limits.AtMost("garbage a frame", _allocated / 1024.0 / sorted.Count, 2, "KB");
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out TimeSpec time);

    readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
