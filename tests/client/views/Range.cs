/*
 * Builds a world with a manual clock, a fixed random seed, a floor and a ViewStage, and lets tests
 * move it on frame by frame. Exceptions from the world and from the stage's ErrorHandler both land
 * in Errors, and Dispose asserts that this list is empty. A test that provokes an error must
 * therefore clear it before it ends.
 */
using Client.Views;
using Core.ErrorHandling;
using Game.DevTools;
using Game.Sound;
using Game.Views;
using Tests.ClientMatch;

namespace Tests.Views;

/// <summary>A <see cref="ViewStage"/> on a flat floor, stepped by hand. Disposing it fails if anything was reported as an error.</summary>
sealed class Range : IDisposable
{
    public const string Rifle = "Def_Weapon_Separator";
    public const string Sniper = "Def_Weapon_Hawk";
    public const string Carbine = "Def_Weapon_GrandpaCarabine";
    public const string Grenade = "Def_Weapon_Grenade_Common";
    public const string Claws = "Def_Weapon_ZombieUndead";

    public Range()
    {
        World.Error += (error, _) => Errors.Add(error);
        // A box 1 high centred at -0.5 has its top at y = 0.
        AddWall(new(0, -0.5f, 0), new(200, 1, 200));
        Stage = World.Create("Stage").Add<ViewStage>();
        Stage.Get<ErrorHandler>().OnErrorProcessStarted += (_, args) => Errors.Add(args.Exception);
    }

    public World World { get; } =
        new(
            new Host
            {
                Clock = new ManualClock(),
                Library = ClientStage.Library,
                Random = new(1),
            }
        );

    public ViewStage Stage { get; }

    public List<Exception> Errors { get; } = [];

    /// <summary>
    /// Impacts are in the same list as flying projectiles, so they are left out here.
    /// </summary>
    public int Tracers => Stage.Get<ManagerViewProjectiles>().Projectiles.Count(shown => shown is not ViewImpact);

    public void AddWall(Vector3 position, Vector3 size, int layer = PhysicsLayers.Level)
    {
        var wall = World.Create("Wall");
        wall.Transform.Position = position;
        wall.Layer = layer;
        wall.Add<BoxCollider>().Size = size;
    }

    /// <summary>The player's hands with a weapon that has been taken out.</summary>
    public ViewMyHand Arm(string weapon)
    {
        var hand = Stage.LookOutOf(Stage.AddCharacter(weapon, default));
        // These 72 frames let the taking out finish, so callers start with a weapon that can fire.
        Run(1.2);
        return hand;
    }

    /// <summary>Steps at 60 frames a second.</summary>
    public void Run(double seconds, Action? afterEachFrame = null)
    {
        // Rounds to whole frames: 0.02 s is 1 frame, 0.12 s is 7.
        for (var frame = 0; frame < Math.Round(seconds * 60); frame++)
        {
            World.Step(1 / 60.0);
            afterEachFrame?.Invoke();
        }
    }

    /// <summary>How many sources play a sound now.</summary>
    public int Playing(string sound)
    {
        var clip = Stage.Get<SoundManager>().GetSoundInfo(sound).Clip;
        List<AudioSource> sources = [];
        World.FindAll(sources);
        return sources.Count(source => source.Clip == clip && source.IsPlaying);
    }

    public void Dispose()
    {
        Stage.Object.Destroy();
        World.Dispose();
        // Comes last so that errors raised while the stage is torn down count too.
        Assert.Empty(Errors);
    }
}
