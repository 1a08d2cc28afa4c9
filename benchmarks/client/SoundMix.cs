/*
 * Builds a small stage with a manual clock, lets sounds play on it and computes their loudness
 * from the samples that the speaker mixes. Everything is measured through Listen, which advances
 * world and mix together and returns mean power; ToDecibels turns its root into decibels. Run uses
 * a single SoundMix for all measurements, so each sound has to be stopped and fade before the
 * next. Music and the player's own rifle come first, because later limits are relative to them.
 */
using System.Numerics;
using Client.Views;
using Engine;
using Engine.Desktop;
using Game.DevTools;
using Game.Match;
using Game.Sound;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>
/// How loud a battle sounds at the default volumes: the music, the player's own rifle and steps, what tells him of hits, death and
/// kills, and a rifle and a grenade at the distances at which people fight. It listens to the mix that would go to the loudspeaker.
/// </summary>
sealed class SoundMix
{
    const int FramesASecond = 60;
    const int Enemies = 10;
    const int Bursts = 20;
    const string Rifle = "Def_Weapon_Separator";

    /// <summary>A short sound is as loud as its loudest tenth of a second.</summary>
    const double Moment = 0.1;

    static readonly string[] _marks = ["hit1", "hit2", "hit3", "death", "kill"];

    readonly Speaker _speaker;
    readonly World _world;
    readonly ViewStage _stage;
    readonly SoundManager _sounds;
    readonly ViewMyHand _hand;
    /// <summary>
    /// One frame of the mix: 48,000 / 60 = 800 samples for each of two channels, 1600 in all.
    /// </summary>
    readonly float[] _frame = new float[48_000 / FramesASecond * 2];

    SoundMix()
    {
        var console = new MessageConsole(Console.Out, Console.Error);
        _speaker = new(console);
        _world = new(
            new Host
            {
                Clock = new ManualClock(),
                Console = console,
                Library = ClientStage.Library,
                Random = new(1),
                Speaker = _speaker,
            }
        );
        var floor = _world.Create("Floor");
        floor.Layer = PhysicsLayers.Level;
        // The box is one metre high, so its top lies at height zero, where the characters are
        // placed.
        floor.Transform.Position = new(0, -0.5f, 0);
        floor.Add<BoxCollider>().Size = new(200, 1, 200);
        _stage = _world.Create("Stage").Add<ViewStage>();
        _sounds = _stage.Get<SoundManager>();
        // The listener stands at the origin, so an enemy's Z is his distance.
        _hand = _stage.LookOutOf(_stage.AddCharacter(Rifle, default));
        var clips = new[] { "rifle", "grenade", BattleSounds.Steps }
            .SelectMany(folder => _world.GetSounds(folder).Select(sound => sound.Info.Clip))
            .Concat(_marks.Select(mark => _sounds.GetSoundInfo(mark).Clip));
        foreach (var clip in clips)
        {
            _world.Sounds.Load(clip);
            // The clock of the world stands still meanwhile. A sound measured before its clip is
            // loaded could be missing from the mix.
            SpinWait.SpinUntil(() => _speaker.IsLoaded(clip));
        }
        Listen(2);
    }

    public static void Run()
    {
        var mix = new SoundMix();
        var music = mix.MeasureMusic();
        Report("music", music);
        var ownRifle = mix.Measure(2, () => mix._hand.ChangeShooting(true), () => mix._hand.ChangeShooting(false));
        Report("own rifle", ownRifle);
        var steps = mix.Measure(3, () => mix._hand.SetMoveForce(1), () => mix._hand.SetMoveForce(0));
        Report("own steps", steps);
        // Positive if the steps are quieter. 6 dB are about half the amplitude.
        Limits.AtMost("own steps, below the music", music - steps, 6, "dB");
        foreach (var mark in _marks)
        {
            var loudness = mix.MeasureMark(mark);
            Report(mark, loudness);
            Limits.AtMost($"{mark}, below the own rifle", ownRifle - loudness, 3, "dB");
        }
        foreach (var distance in new[] { 5, 10, 15, 20, 30, 40 })
        {
            // Enemies of earlier distances stay on the stage but have stopped firing.
            var enemy = mix.AddEnemy(new(0, 0, distance));
            var rifle = mix.Measure(2, () => enemy.IsShooting.Value = true, () => enemy.IsShooting.Value = false);
            Report($"rifle at {distance} m", rifle);
            if (distance == 20)
                Limits.AtMost($"rifle at {distance} m, below the music", music - rifle, 3, "dB");
            var grenade = mix._stage.AddGrenade(new(0, 0, distance));
            // The explosion is a single event, so there is nothing to end.
            Report($"grenade at {distance} m", mix.Measure(1, () => grenade.State.Value.Value = DestroyableState.Destroyed, () => { }));
        }
        mix.MeasureLimiter();
    }

    static void Report(string what, double loudness) => Console.WriteLine($"       {what, -20}{loudness, 6:0.0} dB");

    /// <summary>
    /// An amplitude of 1 is 0 dB, 0.1 is -20 dB and silence is negative infinity.
    /// </summary>
    static double ToDecibels(double amplitude) => 20 * Math.Log10(amplitude);

    /// <summary>All tracks of a battle in a row.</summary>
    double MeasureMusic()
    {
        var source = _sounds.MusicSource;
        source.Volume = _sounds.MusicVolume;
        var power = 0.0;
        var seconds = 0.0;
        foreach (var track in _sounds.PlayLists.Single(list => list.PlayListName == "GamePlaylist").Musics)
        {
            source.Clip = track;
            source.Play();
            // Weighted by length, as decibels or plain means of tracks would mislead. One minute
            // at a power of 0.04 and three at 0.01 make 0.0175.
            power += Listen(track.Length) * track.Length;
            seconds += track.Length;
        }
        source.Stop();
        return ToDecibels(Math.Sqrt(power / seconds));
    }

    double Measure(double seconds, Action begin, Action end)
    {
        begin();
        var power = Listen(seconds);
        end();
        // Lets the sound fade, so that it does not add to the next measurement.
        Listen(2);
        return ToDecibels(Math.Sqrt(power));
    }

    double MeasureMark(string name)
    {
        _sounds.PlaySound(name);
        var power = 0.0;
        // Ten moments cover one second, and the loudest of them counts.
        for (var moment = 0; moment < 10; moment++)
            power = Math.Max(power, Listen(Moment));
        return ToDecibels(Math.Sqrt(power));
    }

    /// <summary>
    /// Compares the mix with one at a tenth of the volume. The limiter leaves that one alone, so it shows how loud the full mix would be
    /// without the limiter.
    /// </summary>
    void MeasureLimiter()
    {
        // The enemies stand in a circle, 36 degrees apart and 3 to 12 m away.
        var enemies = Enumerable
            .Range(0, Enemies)
            .Select(number => AddEnemy(Vector3.Transform(new(0, 0, 3 + number), Rotations.FromEuler(0, number * 360f / Enemies))))
            .ToList();
        var volume = _sounds.SoundFXVolume;
        // The quiet fight is at a tenth of the amplitude, so 20 dB bring it back to full volume.
        var unlimited = Fight(0.1f) + ToDecibels(10);
        var limited = Fight(1);
        Limits.AtMost($"{Enemies} rifles within 12 m, lowered by the limiter", unlimited - limited, 2, "dB");

        double Fight(float part)
        {
            // Effects and music are scaled alike, so the balance of the mix stays the same.
            _sounds.SoundFXVolume = volume * part;
            _sounds.MusicSource.Volume = _sounds.MusicVolume * part;
            _sounds.MusicSource.Play();
            // The same seed gives both fights the same offsets, so that only the volume differs.
            var random = new RandomNumbers(1);
            var power = 0.0;
            for (var burst = 0; burst < Bursts; burst++)
            {
                foreach (var enemy in enemies)
                {
                    // They fire at random offsets, so that their shots do not coincide.
                    Listen(random.Float(0, _hand.CurrentWeapon.ShotInterval));
                    enemy.IsShooting.Value = true;
                }
                // Only the second in which all of them fire is measured; the power during the
                // staggered start and the pause is dropped.
                power += Listen(1);
                foreach (var enemy in enemies)
                    enemy.IsShooting.Value = false;
                Listen(0.5);
            }
            return ToDecibels(Math.Sqrt(power / Bursts));
        }
    }

    /// <summary>
    /// Returns the weapon and not the character, because callers only switch its shooting on and
    /// off.
    /// </summary>
    ModelWeapon AddEnemy(Vector3 position) => _stage.WeaponOf(_stage.AddCharacter(Rifle, position, TeamNumber.Second));

    /// <summary>The mean power of what is heard in some seconds.</summary>
    double Listen(double seconds)
    {
        var power = 0.0;
        // Less than half a frame rounds to zero frames and yields no number, so only callers that
        // drop the result may ask for so little.
        var frames = (int)Math.Round(seconds * FramesASecond);
        for (var frame = 0; frame < frames; frame++)
        {
            // World and mix must advance by the same sixtieth of a second, the length of _frame.
            _world.Step(1.0 / FramesASecond);
            _speaker.Mix(_frame);
            foreach (var sample in _frame)
                power += sample * sample;
        }
        return power / frames / _frame.Length;
    }
}
