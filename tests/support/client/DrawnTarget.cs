using System.Numerics;
using ApplicationSystems;
using Client.Views;
using Engine;
using Game.Core;
using Game.Match;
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

public enum DrawnPart
{
    Nothing,
    Head,
    Torso,
    Arms,
    Legs,
}

/// <summary>How well a picture of an enemy agrees with his hit boxes.</summary>
/// <param name="Head">The share of the drawn head that can be hit, from 0 to 1.</param>
/// <param name="HeadAir">The greatest distance in metres at which a shot past the drawn enemy counts as a hit on the head.</param>
/// <param name="BodyAir">The same for a hit on the body.</param>
public readonly record struct DrawnHits(float Head, float Torso, float Arms, float Legs, float HeadAir, float BodyAir);

/// <summary>
/// An enemy as a player's screen draws him, compared with what shots reach on the server. One ray for each 1.5 cm of the picture goes
/// through the selector of the player's rifle, at the time of the battle that the screen shows.
/// </summary>
public sealed class DrawnTarget : IDisposable
{
    /// <summary>The sides from which he is looked at, as the way from him to the observer in his own frame.</summary>
    public static readonly (string Name, Vector3 Way)[] Sides =
    [
        ("ahead", Vector3.UnitZ),
        ("behind", -Vector3.UnitZ),
        ("right", Vector3.UnitX),
        ("left", -Vector3.UnitX),
    ];

    const float Cell = 0.015f;
    const int Columns = 160;
    const int Rows = 160;
    const float Distance = 2;
    const int Moments = 10;

    /// <summary>Somewhat more than the time of a stride, divided by the moments.</summary>
    const double SecondsBetweenMoments = 0.07;

    /// <summary>Open ground with room along X.</summary>
    static readonly Vector3 _start = new(-6, 0, -27);

    readonly ClientStage _stage = ClientStage.Join();
    readonly ControllerCharacter _character;
    readonly ClientLogicControllerCharacterBattle _view;
    readonly SelectorCharactersRaycast _selector;
    readonly DrawnPart[] _picture = new DrawnPart[Columns * Rows];
    readonly float[] _depth = new float[Columns * Rows];

    public DrawnTarget(bool isZombie = false, string skin = "defSkin1")
    {
        _stage.Play();
        _stage.ServerCharacter.Move(_start + new Vector3(-3, 0, 0));
        _character = _stage
            .GetOfServer<ManagerControllerCharacters>()
            .CreateCharacter(
                new()
                {
                    DefinitionID = isZombie ? Constants.Definitions.DEF_ZOMBIE_UNDEAD : Constants.Definitions.DEF_CHARACTER,
                    SpawnPosition = _start,
                    Rotation = Vector3.UnitX,
                    Team = TeamNumber.Second,
                    Inventory = [ServerBattle.Give(isZombie ? "Def_Weapon_ZombieUndead" : ServerBattle.Weapons[0])],
                    SkinDefinitionID = isZombie ? "defSkin14" : skin,
                }
            );
        _stage.Run(1);
        _view = _stage.Get<ManagerViewCharacters>().GetViewController(_character.ID);
        _selector = _stage.ServerCharacter.CurrentActiveWeapon!.Definition.Selector;
    }

    /// <summary>The means over a stride or a jump, one for each of the <see cref="Sides"/>.</summary>
    public DrawnHits[] Measure(TargetPose pose)
    {
        _character.SetInputMoveDirection(ExactNormalizedVector2.Zero);
        _character.InputJump(false);
        _character.Move(_start);
        // Whichever way he faces, he moves along X.
        var ahead = pose.Move == Vector2.Zero ? Vector3.UnitX : new Vector3(pose.Move.Y, 0, pose.Move.X);
        _character.SetLookDirection(
            ahead * MathF.Cos(float.DegreesToRadians(pose.Pitch)) + Vector3.UnitY * MathF.Sin(float.DegreesToRadians(pose.Pitch))
        );
        _stage.Run(0.5);
        if (pose.Move != Vector2.Zero)
            _character.SetInputMoveDirection(new(Vector2.UnitX));
        if (pose.Jumps)
            _character.InputJump(true);
        _stage.Run(pose.Jumps ? 0.2 : 0.6);
        _character.InputJump(false);

        var sums = new float[Sides.Length, 6];
        for (var moment = 0; moment < Moments; moment++)
        {
            for (var side = 0; side < Sides.Length; side++)
                Add(sums, side, Compare(Vector3.Transform(Sides[side].Way, Rotations.Look(ahead))));
            _stage.Run(SecondsBetweenMoments);
        }
        return
        [
            .. Enumerable
                .Range(0, Sides.Length)
                .Select(side => new DrawnHits(
                    sums[side, 0] / Moments,
                    sums[side, 1] / Moments,
                    sums[side, 2] / Moments,
                    sums[side, 3] / Moments,
                    sums[side, 4] / Moments,
                    sums[side, 5] / Moments
                )),
        ];
    }

    public void Dispose() => _stage.Dispose();

    static void Add(float[,] sums, int side, DrawnHits hits)
    {
        sums[side, 0] += hits.Head;
        sums[side, 1] += hits.Torso;
        sums[side, 2] += hits.Arms;
        sums[side, 3] += hits.Legs;
        sums[side, 4] += hits.HeadAir;
        sums[side, 5] += hits.BodyAir;
    }

    DrawnHits Compare(Vector3 toObserver)
    {
        var right = Vector3.Cross(Vector3.UnitY, -toObserver);
        var corner = _view.Transform.Position - right * (Columns * Cell / 2) - Vector3.UnitY * 0.2f;
        Draw(corner, right, -toObserver);
        var drawn = new int[5];
        var hit = new int[5];
        var headAir = 0f;
        var bodyAir = 0f;
        var history = _stage.GetOfServer<ManagerWorldHistoryStates>();
        var characters = _stage.GetOfServer<ManagerNetworkModelsCharacters>();
        var shooter = _stage.ServerCharacter.ID;
        history.RollbackWorldToTime(_stage.Get<ManagerInterpolation>().WorldTimeVisible);
        for (var cell = 0; cell < _picture.Length; cell++)
        {
            var from = corner + right * ((cell % Columns + 0.5f) * Cell) + Vector3.UnitY * ((cell / Columns + 0.5f) * Cell) + toObserver * Distance;
            var hits = _selector.Select(_stage.Server.World.Physics, characters, new(from, -toObserver, shooter, TeamNumber.First));
            var part = (int)_picture[cell];
            drawn[part]++;
            if (hits.Count == 0)
                continue;
            hit[part]++;
            if (part != 0)
                continue;
            if (hits[0].HitType == CharacterHitType.Head)
                headAir = MathF.Max(headAir, DistanceToDrawn(cell));
            else
                bodyAir = MathF.Max(bodyAir, DistanceToDrawn(cell));
        }
        history.ReturnToCurrentTime();
        return new(Share(DrawnPart.Head), Share(DrawnPart.Torso), Share(DrawnPart.Arms), Share(DrawnPart.Legs), headAir, bodyAir);

        float Share(DrawnPart part) => (float)hit[(int)part] / Math.Max(drawn[(int)part], 1);
    }

    float DistanceToDrawn(int cell)
    {
        var nearest = int.MaxValue;
        for (var other = 0; other < _picture.Length; other++)
        {
            if (_picture[other] == DrawnPart.Nothing)
                continue;
            var x = other % Columns - cell % Columns;
            var y = other / Columns - cell / Columns;
            nearest = Math.Min(nearest, x * x + y * y);
        }
        return MathF.Sqrt(nearest) * Cell;
    }

    /// <summary>Draws the skin, as its bones have it now, without perspective.</summary>
    void Draw(Vector3 corner, Vector3 right, Vector3 ahead)
    {
        Array.Clear(_picture);
        Array.Fill(_depth, float.PositiveInfinity);
        var skin = _view.ViewCharacter.SkinnedMesh;
        var mesh = skin.Mesh!;
        var bones = mesh.Bones.ToArray().Select(bone => skin.Root.GetPart(bone.Name)).ToArray();
        var parts = mesh.Bones.ToArray().Select(bone => GetPart(bone.Name)).ToArray();
        var points = new Vector3[mesh.Positions.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var place = Vector3.Zero;
            for (var joint = 0; joint < 4; joint++)
            {
                var weight = mesh.Weights.Span[i][joint];
                var bone = mesh.Joints.Span[4 * i + joint];
                if (weight > 0)
                    place += weight * bones[bone].ToWorld(Vector3.Transform(mesh.Positions.Span[i], mesh.Bones.Span[bone].ToBone));
            }
            place -= corner;
            points[i] = new(Vector3.Dot(place, right) / Cell, place.Y / Cell, Vector3.Dot(place, ahead));
        }
        var corners = mesh.Triangles.Span;
        for (var i = 0; i < corners.Length; i += 3)
        {
            var heaviest = 0;
            for (var joint = 1; joint < 4; joint++)
                if (mesh.Weights.Span[corners[i]][joint] > mesh.Weights.Span[corners[i]][heaviest])
                    heaviest = joint;
            Fill(points[corners[i]], points[corners[i + 1]], points[corners[i + 2]], parts[mesh.Joints.Span[4 * corners[i] + heaviest]]);
        }
    }

    void Fill(Vector3 a, Vector3 b, Vector3 c, DrawnPart part)
    {
        var area = Cross(a, b, c);
        if (area == 0)
            return;
        var low = Vector3.Min(a, Vector3.Min(b, c));
        var high = Vector3.Max(a, Vector3.Max(b, c));
        for (var row = Math.Max((int)low.Y, 0); row <= Math.Min((int)high.Y, Rows - 1); row++)
        for (var column = Math.Max((int)low.X, 0); column <= Math.Min((int)high.X, Columns - 1); column++)
        {
            var center = new Vector3(column + 0.5f, row + 0.5f, 0);
            var ofA = Cross(center, b, c) / area;
            var ofB = Cross(a, center, c) / area;
            var ofC = 1 - ofA - ofB;
            var depth = ofA * a.Z + ofB * b.Z + ofC * c.Z;
            var cell = row * Columns + column;
            if (ofA < 0 || ofB < 0 || ofC < 0 || depth >= _depth[cell])
                continue;
            _depth[cell] = depth;
            _picture[cell] = part;
        }
    }

    static float Cross(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    static DrawnPart GetPart(string bone) =>
        bone == "Head" ? DrawnPart.Head
        : bone.Contains("Arm") || bone.Contains("Hand") || bone.Contains("Fingers") ? DrawnPart.Arms
        : bone.Contains("Leg") || bone.Contains("Foot") || bone.Contains("Toes") ? DrawnPart.Legs
        : DrawnPart.Torso;
}
