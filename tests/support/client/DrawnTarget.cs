using Client.Views;
using Game.Views;
using Tests.Simulation;

namespace Tests.ClientMatch;

/// <summary>What an enemy does while he is shot at.</summary>
/// <param name="Move">In his own frame: X to the right, Y ahead.</param>
/// <param name="Pitch">The degrees by which he looks up.</param>
public readonly record struct TargetPose(string Name, Vector2 Move = default, float Pitch = 0, bool Jumps = false)
{
    public static readonly TargetPose[] All =
    [
        new("stands"),
        new("runs forward", new(0, 1)),
        new("runs back", new(0, -1)),
        new("runs right", new(1, 0)),
        new("runs left", new(-1, 0)),
        new("jumps", Jumps: true),
        new("looks up", Pitch: 20),
        new("looks down", Pitch: -20),
    ];
}

/// <summary>
/// An enemy on a player's screen, compared with what shots reach on the server. For each cell of his picture a ray goes through the
/// selector of the player's rifle, at the time of the battle that the screen shows.
/// </summary>
public sealed class DrawnTarget : IDisposable
{
    /// <summary>The directions from which he is looked at, in his own frame.</summary>
    public static readonly (string Name, Vector3 Way)[] Sides =
    [
        ("ahead", Vector3.UnitZ),
        ("behind", -Vector3.UnitZ),
        ("right", Vector3.UnitX),
        ("left", -Vector3.UnitX),
    ];

    const float Distance = 2;

    /// <summary>Together they last as long as a stride, or as a jump after its start.</summary>
    const int Moments = 10;
    const double SecondsBetweenMoments = 0.07;

    /// <summary>Open ground with room along X.</summary>
    static readonly Vector3 _start = new(-6, 0, -27);

    readonly ClientStage _stage = ClientStage.Join();
    readonly DrawnPicture _picture = new();
    readonly ControllerCharacter _character;
    readonly ClientLogicControllerCharacterBattle _view;

    public DrawnTarget(bool isZombie = false)
    {
        _stage.Play();
        _stage.ServerCharacter.Move(_start - 3 * Vector3.UnitX);
        _character = _stage
            .GetOfServer<ManagerControllerCharacters>()
            .CreateCharacter(
                new()
                {
                    DefinitionID = isZombie ? Constants.Definitions.DEF_ZOMBIE_UNDEAD : Constants.Definitions.DEF_CHARACTER,
                    SpawnPosition = _start,
                    Rotation = Vector3.UnitX,
                    Team = TeamNumber.Second,
                    Inventory = [ServerBattle.Give(isZombie ? "Def_Weapon_ZombieUndead" : Skirmish.Rifle)],
                    SkinDefinitionID = isZombie ? "defSkin14" : "defSkin1",
                }
            );
        _stage.Run(1);
        _view = _stage.Get<ManagerViewCharacters>().GetViewController(_character.ID);
    }

    /// <summary>Compares him over a stride or a jump, from each of the <see cref="Sides"/>.</summary>
    public DrawnHits[] Measure(TargetPose pose)
    {
        // Whichever way he faces, he moves along X.
        var ahead = pose.Move == Vector2.Zero ? Vector3.UnitX : new Vector3(pose.Move.Y, 0, pose.Move.X);
        var facing = Rotations.Look(ahead);
        _character.SetInputMoveDirection(ExactNormalizedVector2.Zero);
        _character.SetLookDirection(Vector3.Transform(Vector3.UnitZ, facing * Rotations.FromEuler(-pose.Pitch, 0)));
        _character.Move(_start);
        _stage.Run(0.5);
        if (pose.Move != Vector2.Zero)
            _character.SetInputMoveDirection(new(Vector2.UnitX));
        _character.InputJump(pose.Jumps);
        _stage.Run(pose.Jumps ? 0.2 : 0.6);
        _character.InputJump(false);

        var sides = Sides.Select(_ => new DrawnHits()).ToArray();
        for (var moment = 0; moment < Moments; moment++)
        {
            foreach (var (hits, (_, way)) in sides.Zip(Sides))
                Compare(hits, -Vector3.Transform(way, facing));
            _stage.Run(SecondsBetweenMoments);
        }
        return sides;
    }

    /// <summary>The greatest distance seen between the head that the player's aim assistance knows and the one that his shots hit.</summary>
    public float HeadOffset { get; private set; }

    public void Dispose() => _stage.Dispose();

    void Compare(DrawnHits hits, Vector3 direction)
    {
        var history = _stage.GetOfServer<ManagerWorldHistoryStates>();
        var characters = _stage.GetOfServer<ManagerNetworkModelsCharacters>();
        var shooter = _stage.ServerCharacter;
        var selector = shooter.CurrentActiveWeapon!.Definition.Selector;
        _picture.Draw(_view.ViewCharacter.SkinnedMesh, _view.Transform.Position, direction);
        history.RollbackWorldToTime(_stage.Get<ManagerInterpolation>().WorldTimeVisible);
        HeadOffset = MathF.Max(
            HeadOffset,
            Vector3.Distance(_view.AutoAimHeadPivot.Position, _character.CharacterSceneObjectsSettings.Head.Transform.Position)
        );
        hits.Add(
            _picture,
            cell =>
            {
                var from = _picture.GetPlace(cell) - direction * Distance;
                var found = selector.Select(_stage.Server.World.Physics, characters, new(from, direction, shooter.ID, TeamNumber.First));
                return found.Count > 0 ? found[0].HitType : CharacterHitType.Nothing;
            }
        );
        history.ReturnToCurrentTime();
    }
}
