namespace Tests.Simulation;

/// <summary>
/// A target strafes at full speed, and a shooter aims at the target on his screen or beside it. Counts the shots for which the screen and
/// the server show the same result.
/// </summary>
public sealed class Duel : IDisposable
{
    const double SecondsBetweenShots = 1.3;
    const float ViewDelay = 0.1f;

    static readonly Vector3 _eye = new(0, 1.62f, 0);

    readonly ServerBattle _battle;
    readonly Random _random;
    readonly Fighter _shooter,
        _target;
    readonly ControllerCharacter _shooterCharacter,
        _targetCharacter;
    readonly List<(float Time, Vector3 Place)> _known = [];
    readonly World _screen = new(new Host { Library = new Library(Library.FindContentFolder()) });
    readonly SceneObject _shown;
    readonly RayHit[] _hits = new RayHit[4];
    float _viewTime;
    int _serverHits;

    public Duel(int seed = 1)
    {
        _battle = new(seed);
        _random = new(seed);
        _shooter = _battle.Join(1, TeamNumber.First);
        _target = _battle.Join(2, TeamNumber.Second);
        _shooterCharacter = _battle.Find(_shooter);
        _targetCharacter = _battle.Find(_target);
        _shooterCharacter.Move(new(-12, 0, 0));
        _targetCharacter.Move(new(4, 0, 0));
        _shooter.IsAiming = true;
        _shooter.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = Weapons[1].ID });
        _battle.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnCharacterTakeDamage.AddSubscription((_, _) => _serverHits++);
        _shooter.State.OnDeserialize.AddSubscription(
            (_, args) =>
            {
                var time = args.value * World.FixedDeltaTime;
                if (_known.Count == 0 || time > _known[^1].Time)
                    _known.Add((time, _shooter.Characters.Models[_targetCharacter.ID].Position.Value));
            }
        );
        _shown = _screen.Create("Target");
        SoldierBody.Furnish(_shown);
    }

    /// <summary>Shots that hit the target on the screen.</summary>
    public int Shown { get; private set; }

    /// <summary>Those of them that hit it on the server too.</summary>
    public int Confirmed { get; private set; }

    /// <summary>Shots that went past it on the screen and hurt it all the same.</summary>
    public int Undeserved { get; private set; }

    List<ModelWeapon> Weapons => _battle.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(_shooterCharacter.ID);

    public void Run(int shots, double delay, double loss, double jitter)
    {
        _battle.Network.Delay = delay;
        _battle.Network.Loss = loss;
        _battle.Network.Jitter = jitter;
        _shooter.Lead = _target.Lead = 4 + (int)((2 * delay + jitter) / World.FixedStep);
        Wait(2);
        for (; shots > 0; shots--)
        {
            Weapons[1].Bullets.Value = 5;
            _targetCharacter.Model.Health = 100;
            _serverHits = 0;
            var isShown = Shoot();
            Wait(SecondsBetweenShots + _random.NextDouble() * 0.3);
            Shown += isShown ? 1 : 0;
            Confirmed += isShown && _serverHits > 0 ? 1 : 0;
            Undeserved += !isShown && _serverHits > 0 ? 1 : 0;
        }
    }

    public void Dispose()
    {
        _battle.Dispose();
        _screen.Dispose();
    }

    /// <summary>True if the shot meets the target on the screen.</summary>
    bool Shoot()
    {
        // A screen draws several frames for each step of the server.
        var time = _viewTime + _random.NextSingle() * World.FixedDeltaTime;
        var place = Show(time);
        var eye = _shooterCharacter.Model.Position.Value + _eye;
        var aside = (_random.NextSingle() * 2 - 1) * 0.5f;
        var direction = Vector3.Normalize(place + new Vector3(0, 1, aside) - eye);
        _shown.Transform.Position = place;
        _shooter.Look = direction;
        _shooter.Shoot(eye, direction, time);
        // The late turns of a slow line can lead the target behind a wall.
        if (_battle.World.Physics.CastRayNearest(eye, direction, (place - eye).Length(), Layers.Of(PhysicsLayers.ServerLevel), out _))
            return false;
        return _screen.Physics.CastRay(eye, direction, 100, Layers.Of(PhysicsLayers.ServerHitBoxes), _hits) > 0;
    }

    /// <summary>Between two known places the target is somewhere on the way.</summary>
    Vector3 Show(float time)
    {
        var after = _known.FindIndex(moment => moment.Time >= time);
        if (after <= 0)
            return _known[after < 0 ? ^1 : 0].Place;
        var from = _known[after - 1];
        var to = _known[after];
        return Vector3.Lerp(from.Place, to.Place, (time - from.Time) / (to.Time - from.Time));
    }

    void Wait(double seconds)
    {
        for (var steps = (int)(seconds / World.FixedStep); steps > 0; steps--)
        {
            var place = _targetCharacter.Model.Position.Value.Z;
            if (_target.Move == Vector2.Zero || _random.Next(12) == 0 || place * _target.Move.Y > 1.5f)
                _target.Move = new(0, place > 0 ? -1 : 1);
            _battle.Step();
            if (_known.Count == 0)
                continue;
            var behind = _known[^1].Time - ViewDelay - _viewTime;
            _viewTime =
                MathF.Abs(behind) > 0.5f ? _known[^1].Time - ViewDelay : _viewTime + World.FixedDeltaTime * (behind > 0 ? 1.05f : 0.95f);
        }
    }
}
