/*
 * Drives the stage's player by pressing keys and turning the camera. Step must run once before
 * each frame: it advances the clock _now, empties _held, lets Act decide, and then sends the state
 * of the keys. Act asks for a respawn while he is dead; otherwise it looks for enemies ten times a
 * second and chooses Fight, once the reaction time since the sighting is over, or Travel. These
 * two share _nextShot and _nextGoal, through which each prepares the other. Paths, weapon
 * controllers and capture points come from the server's side of the stage.
 */
using System.Numerics;
using ApplicationSystems;
using Engine;
using Game.Match;
using Game.Views;
using Tests.ClientMatch;

namespace Benchmarks.Balance;

/// <summary>
/// Plays a match with keys and the mouse, and knows of his enemies what the client shows. He walks to the nearest one, or to a point
/// that his team does not hold, and stops to fight whom he sees.
/// </summary>
sealed class ScriptedPlayer(ClientStage stage, PlayerSkill skill, int seed)
{
    const float HalfFieldOfView = 50;

    /// <summary>Degrees a second.</summary>
    const float FastestTurn = 400;

    /// <summary>The part of his reaction time by which his hand follows a moving target late.</summary>
    const double FollowingPart = 0.2;

    const float SecondsToSettle = 0.4f;
    const float BodyRadius = 0.25f;
    const float FullHealth = 100;

    static readonly Vector3 _eye = new(0, 1.5f, 0);

    /// <summary>
    /// Step sends just these, so a key that is passed to Hold must be listed here to have an
    /// effect.
    /// </summary>
    static readonly Key[] _keys = [Key.W, Key.A, Key.S, Key.D, Key.R, Key.MouseLeft, Key.MouseRight];

    readonly HashSet<Key> _held = [];
    readonly RandomNumbers _random = new((ulong)seed);
    readonly NavPath _path = new();
    /// <summary>
    /// Seconds of match time since the first Step. The fields that begin with _next hold times on
    /// this clock.
    /// </summary>
    double _now;
    double _nextGlance;
    double _nextRequest;
    double _nextGoal;
    double _nextStep;
    double _nextError;
    double _nextShot;
    double _seenSince;
    double _alarmedUntil;
    float _lastHealth;
    Vector3 _lastPosition;

    /// <summary>How far he has moved since the last frame.</summary>
    Vector3 _step;
    int _corner;
    int _side;
    Vector2 _error;
    ID? _target;

    Transform View => stage.Get<CameraController>().Camera.Transform;

    /// <summary>Before each frame.</summary>
    public void Step()
    {
        _now += stage.FrameSeconds;
        _held.Clear();
        Act();
        foreach (var key in _keys)
            stage.Feed.Set(key, _held.Contains(key));
    }

    void Act()
    {
        if (stage.Character is not { IsAlive: true } me)
        {
            _target = null;
            AskForRespawn();
            return;
        }
        // Any loss of health alarms him for 2 seconds. _lastHealth starts at 0, so his first frame
        // raises no alarm.
        if (me.Health < _lastHealth)
            _alarmedUntil = _now + 2;
        _lastHealth = me.Health;
        _step = me.Position.Value - _lastPosition;
        _lastPosition = me.Position.Value;
        if (_now >= _nextGlance)
        {
            _nextGlance = _now + 0.1;
            LookForEnemies(me);
        }
        if (_target is { } target && _now >= _seenSince + skill.Reaction && FindBody(target) is { } body)
            Fight(me, body);
        else
            Travel(me);
    }

    void AskForRespawn()
    {
        if (_now < _nextRequest)
            return;
        _nextRequest = _now + 0.5;
        stage.Get<ManagerPlayerInput>().SendRespawnRequest();
    }

    CharacterSettings? FindBody(ID character) =>
        stage.Get<ManagerViewCharacters>().TryGetViewController(character, out var view) ? view.CharSettings : null;

    void LookForEnemies(ModelCharacter me)
    {
        // Keeps _seenSince while the target stays in sight. Once a glance misses it, the reaction
        // time starts again, even for the same enemy.
        if (_target is { } current && Sees(me, current))
            return;
        _target = stage
            .Get<ManagerNetworkModelsCharacters>()
            .Models.Values.Where(other => other.IsAlive && other.Team.Value != me.Team.Value && Sees(me, other.ID))
            .MinBy(other => Vector3.Distance(other.Position.Value, me.Position.Value))
            ?.ID;
        _seenSince = _now;
    }

    bool Sees(ModelCharacter me, ID other)
    {
        if (!stage.Get<ManagerNetworkModelsCharacters>().Models.TryGetValue(other, out var model) || !model.IsAlive)
            return false;
        if (FindBody(other) is not { } body)
            return false;
        var eye = me.Position.Value + _eye;
        // The alarm lifts the limit of the field of view, but walls still hide an enemy. Head or
        // body in the clear is enough.
        return (_now < _alarmedUntil || Vectors.Angle(View.Forward, body.Body.Transform.Position - eye) < HalfFieldOfView)
            && (IsClear(eye, body.Head.Transform.Position) || IsClear(eye, body.Body.Transform.Position));
    }

    bool IsClear(Vector3 from, Vector3 to) =>
        !stage.World.Physics.CastRayNearest(from, to - from, Vector3.Distance(from, to), Layers.Of(PhysicsLayers.Level), out _);

    void Fight(ModelCharacter me, CharacterSettings body)
    {
        // Makes Travel look for a new path as soon as the fight is over.
        _nextGoal = 0;
        if (_now >= _nextError)
        {
            _nextError = _now + _random.Float(0.2f, 0.5f);
            _error = new Vector2(Bell(), Bell()) * skill.AimError;
        }
        // The lead below makes up for the lag in Turn: for an average player, 0.45 * 0.2 s at 30
        // frames a second is 2.7 of his own steps.
        var way = body.Body.Transform.Position - View.Position;
        // His hand is late for the steps of others, but not for his own.
        var aim = Rotations.ToEuler(Rotations.Look(way - _step * (float)(skill.Reaction * FollowingPart / stage.FrameSeconds)));
        Turn(aim.X + _error.Y, aim.Y + _error.X);
        // The angle that the body's radius covers at this distance, plus half the aim error: at a
        // distance of 10, about 1.4 + 0.9 degrees for an average player. It tests the true
        // direction, without error or lead.
        var isOnTarget = Vectors.Angle(View.Forward, way) < BodyRadius / way.Length() * 180 / MathF.PI + skill.AimError / 2;

        var hand = stage.Get<ManagerNetworkModelsWeapons>().Models[me.CurrentWeaponID.Value];
        var weapon = stage.GetOfServer<ManagerControllerWeapons>().Controllers[hand.ID];
        var gun = weapon.Definition;
        var isSingleShot = gun is DefinitionWeaponSlowShooting;
        if (_now >= _nextStep)
        {
            _nextStep = _now + _random.Float(0.4f, 0.9f);
            // An average player, at 0.6, moves after about six in ten draws. If he was moving, he
            // changes sides; from standing, chance picks one.
            _side =
                _random.Float(0, 1) >= skill.Strafing ? 0
                : _side > 0 || _side == 0 && _random.Int(0, 2) == 0 ? -1
                : 1;
        }
        // With a single-shot gun he stands still from 0.4 seconds before the shot is due until he
        // fires.
        if (!isSingleShot || _now < _nextShot - SecondsToSettle)
            Hold(_side < 0 ? Key.A : Key.D, _side != 0);
        if (!isSingleShot)
        {
            Hold(Key.MouseLeft, isOnTarget);
            return;
        }
        Hold(Key.MouseRight, true);
        if (_now < _nextShot || !isOnTarget)
            return;
        Hold(Key.MouseLeft, true);
        _nextShot = _now + Math.Max(1 / gun.AttackPerSeconds + 0.05, SecondsToPrepare(weapon));
    }

    void Travel(ModelCharacter me)
    {
        if (_now >= _nextGoal)
        {
            _nextGoal = _now + 2;
            _corner = 1;
            stage.Server.World.Navigation.FindPath(me.Position.Value, ChooseGoal(me), _path);
        }
        var hand = stage.Get<ManagerNetworkModelsWeapons>().Models[me.CurrentWeaponID.Value];
        var weapon = stage.GetOfServer<ManagerControllerWeapons>().Controllers[hand.ID];
        var gun = weapon.Definition;
        // Reloads below half: with room for 30, at 14 bullets but not at 15.
        Hold(Key.R, hand.Bullets.Value * 2 < gun.BulletsInHolder);
        // Starts over in each travelling frame, so that the first shot of a fight waits for the
        // full preparation.
        _nextShot = _now + SecondsToPrepare(weapon);
        while (_corner < _path.Corners.Length && Flat(_path.Corners[_corner] - me.Position.Value).Length() < 0.5f)
            _corner++;
        if (_corner >= _path.Corners.Length)
            return;
        var way = Vectors.Normalize(Flat(_path.Corners[_corner] - me.Position.Value));
        // While still travelling after a hit, he begins to look around 0.5 seconds plus his
        // reaction time later, an average player from 0.95 until 2 seconds. The goal, 90 degrees
        // past the current view, moves along with it, so he keeps turning.
        if (_now < _alarmedUntil && _alarmedUntil - _now < 1.5 - skill.Reaction)
            Turn(0, Rotations.ToEuler(Rotations.Look(View.Forward)).Y + 90);
        else
            Turn(0, Rotations.ToEuler(Rotations.Look(way)).Y);
        var forward = Vectors.Normalize(Flat(View.Forward));
        var right = new Vector3(forward.Z, 0, -forward.X);
        // 0.38 is about the cosine of 67.5 degrees, which splits the circle into eight directions:
        // a way at 45 degrees gives 0.71 on both axes and presses two keys. So he can follow the
        // path while he looks elsewhere.
        Hold(Key.W, Vector3.Dot(way, forward) > 0.38f);
        Hold(Key.S, Vector3.Dot(way, forward) < -0.38f);
        Hold(Key.D, Vector3.Dot(way, right) > 0.38f);
        Hold(Key.A, Vector3.Dot(way, right) < -0.38f);
    }

    /// <summary>From the moment at which he raises the gun. He charges a shot until it kills, or as far as he can.</summary>
    static float SecondsToPrepare(IControllerWeapon weapon)
    {
        if (weapon.Definition is not DefinitionWeaponSplitter gun)
            return SecondsToSettle;
        var charge = 1;
        // Ends at the first charge that kills from full health, else at PowerSteps. With a
        // TimeReachMaxPower of 1.2 and charge 3 of 4, the result is 1.1 seconds.
        while (charge < gun.PowerSteps && weapon.LevelWeaponInfo.Damage * Guns.GetDamageShare(gun, charge) < FullHealth)
            charge++;
        return gun.TimeReachMaxPower * charge / gun.PowerSteps + 0.2f;
    }

    Vector3 ChooseGoal(ModelCharacter me)
    {
        List<Vector3> goals = [];
        if (stage.Server.Battle.Container.TryResolve<ManagerControllerCapturePoints>() is { } points)
            goals.AddRange(
                points.Controllers.Values.Where(point => point.GetCapturedTeam() != me.Team.Value).Select(point => point.Root.Position)
            );
        if (goals.Count == 0)
            goals.AddRange(
                stage
                    .Get<ManagerNetworkModelsCharacters>()
                    .Models.Values.Where(other => other.IsAlive && other.Team.Value != me.Team.Value)
                    .Select(other => other.Position.Value)
            );
        // Without any goal he stays where he is. Distances are straight lines, not lengths of
        // paths.
        return goals.Count == 0 ? me.Position.Value : goals.MinBy(goal => Vector3.Distance(goal, me.Position.Value));
    }

    /// <summary>Moves the mouse towards a direction.</summary>
    void Turn(float pitch, float yaw)
    {
        var view = Rotations.ToEuler(Rotations.Look(View.Forward));
        var off = new Vector2(Wrap(yaw - view.Y), Wrap(pitch - view.X));
        // Makes the speed independent of the frame rate. At 30 frames a second an average player
        // closes about 31 % of the gap in a frame, and FastestTurn allows at most 13.3 degrees.
        var part = 1 - Math.Exp(-stage.FrameSeconds / (skill.Reaction * FollowingPart));
        var turn = off * (float)part;
        var most = FastestTurn * (float)stage.FrameSeconds;
        if (turn.Length() > most)
            turn *= most / turn.Length();
        stage.Get<CameraController>().Rotate(turn.X, -turn.Y);
    }

    /// <summary>
    /// False does not release a key that an earlier call in the same frame pressed.
    /// </summary>
    void Hold(Key key, bool isHeld)
    {
        if (isHeld)
            _held.Add(key);
    }

    /// <summary>Nearly normally distributed, with a deviation of 1.</summary>
    float Bell() => _random.Float(-1, 1) + _random.Float(-1, 1) + _random.Float(-1, 1);

    /// <summary>
    /// Gives the short way round: from 350 to 10 degrees is -340, which becomes 20.
    /// </summary>
    static float Wrap(float degrees) => MathF.IEEERemainder(degrees, 360);

    static Vector3 Flat(Vector3 vector) => vector with { Y = 0 };
}
