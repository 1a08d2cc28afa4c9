/*
 * Plays two minutes of sniper fire for each delay and compares hits counted on the shooters' side
 * with damage events counted on the server. Play sets up the field and the pairs, lets them settle
 * on a clean line, then worsens the line and steps the snipers before the battle. Each Sniper
 * moves its own target, rebuilds the delayed picture a client would show, and fires only if the
 * ray meets the body in that picture. The snipers of one run share a random generator, so the
 * order of their steps affects what they draw.
 */
using System.Numerics;
using ApplicationSystems;
using Engine;
using Game.Match;
using Tests.Simulation;

namespace Benchmarks.Match;

/// <summary>
/// How many shots that hit on the shooter's screen hit on the server: five snipers, each with a target that strafes at full speed before
/// him, over a line that loses 10 % and jitters by 30 ms. At least 99 of 100 are to hit, up to 200 ms of delay each way.
/// </summary>
static class FairShots
{
    const int Pairs = 5;
    const double Seconds = 120;
    const double Jitter = 0.03;

    public static void Run()
    {
        Console.WriteLine($"{"delay",-10}{"hit on screen",15}{"hit on server",15}");
        foreach (var delay in (double[])[0, 0.05, 0.1, 0.15, 0.2])
        {
            var (seen, judged) = Play(delay);
            Console.WriteLine($"{delay * 1000,-3:f0} ms    {seen,15}{judged,15} ({100.0 * judged / seen:f1} %)");
        }
    }

    static (int Seen, int Judged) Play(double delay)
    {
        using var battle = new ServerBattle();
        var random = new Random(1);
        var field = battle.World.Create("Field");
        // The box is 1 high, so its top lies at 100, the height at which the fighters are placed.
        field.Transform.Position = new(0, 99.5f, 0);
        field.Layer = PhysicsLayers.ServerLevel;
        field.Add<BoxCollider>(box => box.Size = new(100, 1, 100));
        var snipers = new Sniper[Pairs];
        for (var i = 0; i < Pairs; i++)
        {
            // Pair 0 gets the players 1 and 2, pair 4 gets 9 and 10. The pairs stand 15 apart and
            // strafe about 4 to either side, so they keep out of each other's line of fire.
            var (shooter, target) = (battle.Join(2 * i + 1, TeamNumber.First), battle.Join(2 * i + 2, TeamNumber.Second));
            battle.Find(shooter).Move(new(i * 15 - 30, 100, 0));
            battle.Find(target).Move(new(i * 15 - 30, 100, 10 + 5 * i));
            // Keeps the targets alive through the run, since a dead one would spoil the count.
            battle.Find(target).Model.Attributes.HealthCurrentAttribute.Value.Value = ushort.MaxValue;
            // So that its steps arrive in time.
            target.Lead = (int)((2 * delay + Jitter) / World.FixedStep) + 4;
            snipers[i] = new(shooter, target, random);
        }
        var judged = 0;
        battle.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnCharacterTakeDamage.AddSubscription((_, _) => judged++);
        // Joining and settling happen before delay, jitter and loss are switched on.
        battle.Run(3);
        (battle.Network.Delay, battle.Network.Jitter, battle.Network.Loss) = (delay, Jitter, 0.1);
        for (var time = 0.0; time < Seconds; time += World.FixedStep)
        {
            foreach (var sniper in snipers)
                sniper.Step(time);
            battle.Step();
        }
        // Shots still on their way at the end are judged here; without this they would count as
        // seen but not as judged.
        battle.Run(2);
        return (snipers.Sum(sniper => sniper.Hits), judged);
    }

    /// <summary>A player who sees his target as a client shows it, and fires at some point of what he sees.</summary>
    sealed class Sniper(Fighter shooter, Fighter target, Random random)
    {
        const float EyeHeight = 1.62f;

        readonly ID _target = target.Character!.ID;
        readonly float _middle = target.Character.Position.Value.X;
        readonly GameNetworkConfig _config = new();
        readonly List<(float Time, Vector3 Place)> _known = [];
        float _shownTime;
        double _nextTurn;
        double _nextShot = 2;

        public int Hits { get; private set; }

        public void Step(double time)
        {
            Strafe(time);
            Watch();
            shooter.IsAiming = true;
            var weapon = shooter.Weapons.Models[shooter.Character!.CurrentWeaponID.Value];
            if (weapon.DefinitionID != "Def_Weapon_Hawk")
                TakeSniper();
            else if (time > _nextShot && weapon is { State.Value: WeaponState.Ready, Bullets.Value: > 0 })
                Fire(time);
        }

        void Strafe(double time)
        {
            var offset = target.Character!.Position.Value.X - _middle;
            if (time < _nextTurn && MathF.Abs(offset) < 4)
                return;
            // Turns come after 0.4 to 1.4 s, or at once when the target is 4 or more from its
            // middle.
            _nextTurn = time + 0.4 + random.NextDouble();
            // Within the range it reverses; outside it heads back, so an offset of 4.2 gives -1.
            // Before the first turn Move is zero and reversing it changes nothing, hence the check
            // below.
            target.Move = new(MathF.Abs(offset) < 4 ? -target.Move.X : -MathF.Sign(offset), 0);
            if (target.Move.X == 0)
                target.Move = Vector2.UnitX;
        }

        /// <summary>The clock of the screen trails the newest state and keeps its distance.</summary>
        void Watch()
        {
            var newest = _config.FixedDeltaTime * shooter.State.Tick;
            // Adds only newer states, which keeps the list in order of time.
            if (_known.Count == 0 || newest > _known[^1].Time)
                _known.Add((newest, shooter.Characters.Models[_target].Position.Value));
            // Catches up at once if the picture lags by more than the largest buffer. Beyond that,
            // the lag sets the speed of the clock, which may not pass the newest state.
            _shownTime = Math.Max(_shownTime, newest - _config.ClientMaxTimeInterpolationBuffer);
            var speed = _config.ClientBehaviourInterpolationSpeed.At((newest - _shownTime) / _config.ClientTimeInterpolationBufferGameStates);
            _shownTime = Math.Min(_shownTime + speed * World.FixedDeltaTime, newest);
            // Afterwards the first entry is the last state reached and the second, if there is
            // one, is still to come. Fire interpolates between these two.
            while (_known.Count > 1 && _known[1].Time <= _shownTime)
                _known.RemoveAt(0);
        }

        void Fire(double time)
        {
            // With states at 1.00 and 1.05 and the clock at 1.02, the feet are 0.4 of the way. The
            // clamp holds the first place while the clock is still before it.
            var feet = _known.Count == 1 ? _known[0].Place
                : Vector3.Lerp(_known[0].Place, _known[1].Place, Math.Clamp((_shownTime - _known[0].Time) / (_known[1].Time - _known[0].Time), 0, 1));
            var eye = shooter.Character!.Position.Value + new Vector3(0, EyeHeight, 0);
            // Picks a point up to 0.4 to either side and up to 1.9 above the feet, so some aims
            // miss. Those are dropped without touching _nextShot, and the sniper tries again in
            // the next step.
            var aim = Vectors.Normalize(feet + new Vector3(random.NextSingle() * 0.8f - 0.4f, random.NextSingle() * 1.9f, 0) - eye);
            if (!IsHit(eye, aim, feet))
                return;
            _nextShot = time + 1.2;
            Hits++;
            shooter.Look = aim;
            // The shot carries the time of the picture that was aimed at, not the time of the
            // newest state.
            shooter.Shoot(eye, aim, _shownTime);
        }

        /// <summary>Whether a ray meets the body or the head of a soldier.</summary>
        static bool IsHit(Vector3 from, Vector3 direction, Vector3 feet)
        {
            // Samples the body's axis each centimetre. With the radius of 0.3 it reaches from the
            // feet to about 1.52, where it overlaps the head, which begins at 1.49.
            for (var height = 0.3f; height <= 1.22f; height += 0.01f)
                if (DistanceTo(new(0, height, 0)) < 0.3f)
                    return true;
            return DistanceTo(new(0, 1.66f, 0.02f)) < 0.17f;

            // The length of the cross product is the distance from the point to the line, but only
            // if direction has length 1.
            float DistanceTo(Vector3 point) => Vector3.Cross(direction, feet + point - from).Length();
        }

        /// <summary>
        /// Only asks for the weapon. Step repeats the request until the character's current weapon
        /// has changed.
        /// </summary>
        void TakeSniper()
        {
            foreach (var weapon in shooter.Weapons.GetWeaponsForOwner(shooter.Character!.ID))
                if (weapon.DefinitionID == "Def_Weapon_Hawk")
                    shooter.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = weapon.ID });
        }
    }
}
