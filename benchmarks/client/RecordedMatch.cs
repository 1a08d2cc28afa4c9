/*
 * Joins a match with bots, lets a scripted player play it and counts, for each Sight, how often
 * the picture was uneven. Play drives the loop: the player acts, the stage steps, then RecordFrame
 * looks at camera, bodies, feet, nameplates, marks and HUD. Smoothness of places and turns is left
 * to one Motion per thing, whose stumbles are added up at the end; the other checks compare with
 * the last frame and count at once. RecordView has to come first in a frame, because it decides
 * when a life begins and RecordMarks relies on that.
 */
using System.Numerics;
using ApplicationSystems;
using Benchmarks.Balance;
using Client.Views;
using Engine;
using EngineCore.CoroutineSystem;
using EngineCore.GuiSystem;
using Game.Match;
using Game.Views;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>What is recorded of a player's picture.</summary>
enum Sight
{
    OwnSteps,
    OwnView,
    OwnSoldier,
    CameraBehindHim,
    DeathCamera,
    OthersWays,
    OthersTurns,
    RunningFeet,
    StandingFeet,
    TheDead,
    MarksBehindWalls,
    Nameplates,
    Hud,
}

/// <summary>
/// Plays a match against bots with the whole client and compares each frame with those around it. In every other life the player looks at
/// his own soldier.
/// </summary>
sealed class RecordedMatch
{
    /// <summary>
    /// In every other life the view stays in first person this long before the key is pressed, so
    /// that such a life still contributes to OwnView.
    /// </summary>
    const double SecondsInFirstPerson = 1;

    /// <summary>Metres a second, seen from the body. A runner's feet reach 15.</summary>
    const float FastestFoot = 20;

    /// <summary>Metres a second. It allows the steps of somebody who turns on the spot.</summary>
    const float FastestStandingFoot = 5;

    /// <summary>Seconds that the legs may take to come to rest.</summary>
    const double SecondsToStand = 0.4;

    /// <summary>Metres a second. The camera comes out from a wall more slowly.</summary>
    const float FastestReturn = 12;

    /// <summary>Canvas units in a frame. A nameplate that glides stays below it.</summary>
    const float LongestGlide = 30;

    /// <summary>What the HUD shows or hides for less than these seconds flickers.</summary>
    const double ShortestSight = 0.05;

    /// <summary>In pixels. What the edge of the picture cuts off does not count.</summary>
    const float Margin = 40;

    /// <summary>Seconds after which somebody whom the player has seen in this life can have hidden.</summary>
    const double SecondsToHide = 0.2;

    static readonly string[] _feet = ["Foot_L", "Foot_R"];

    readonly ClientStage _stage;
    readonly CameraController _rig;
    /// <summary>
    /// Indexed by the number of the Sight, so the values of the enum must run from zero without
    /// gaps.
    /// </summary>
    readonly int[] _counts = new int[Enum.GetValues<Sight>().Length];
    readonly Dictionary<(Sight, object), Motion> _motions = [];
    /// <summary>
    /// When each character was last seen dead, jumping or with a direction to move in, by the clock
    /// of _now.
    /// </summary>
    readonly Dictionary<ID, double> _lastMoves = [];
    /// <summary>
    /// Relative to the body. A dead character has no entry.
    /// </summary>
    readonly Dictionary<(ID, string), Vector3> _lastFeet = [];
    readonly Dictionary<GuiViewCharacterInfoPanel, float> _lastLifts = [];
    readonly Dictionary<Drawable, double> _lastChanges = [];
    readonly HashSet<ID> _marked = [];
    readonly List<GuiViewCharacterInfoPanel> _panels = [];
    readonly List<Drawable> _elements = [];
    HashSet<Drawable> _shown = [];
    /// <summary>
    /// Null unless the last frame was in third person.
    /// </summary>
    float? _lastDistance;
    ushort _lastTick;
    double _now;
    /// <summary>
    /// The time at which the current life began. Positive infinity means that no life is under way
    /// and the next view of the living starts one; negative infinity, at the start, means a life
    /// whose beginning was not recorded.
    /// </summary>
    double _bornAt = double.NegativeInfinity;
    int _lives;

    RecordedMatch(ClientStage stage)
    {
        _stage = stage;
        _rig = stage.Get<CameraController>();
        _lastTick = Tick;
    }

    /// <summary>The tick that the player's input belongs to.</summary>
    ushort Tick => _stage.Get<ManagerPlayerInput>().InputClient.ToStateID;

    Vector3 Eye => _rig.Camera.Transform.Position;

    IEnumerable<TransientClientControllerCharacter> Others =>
        _stage.Get<ManagerViewCharacters>().ViewControllers.Where(character => character.Model != _stage.Character);

    /// <summary>Returns how often a minute each <see cref="Sight"/> was uneven.</summary>
    public static double[] Play(double framesPerSecond, Line line, double minutes)
    {
        // The match is to outlast the recording.
        var rules = Tests.MatchFlow.Match.TeamFight(seconds: 3600, lives: 10_000).ChangeRules;
        using var stage = ClientStage.Join(changeRules: rules);
        stage.Server.Network.Delay = line.Delay;
        stage.Server.Network.Jitter = line.Jitter;
        stage.Server.Network.Loss = line.Loss;
        stage.FrameSeconds = 1 / framesPerSecond;
        BattleFrames.AddBots(stage);
        stage.Play();
        stage.Run(5);

        // Created after the five seconds of play, because the constructor takes the current tick
        // as the one that the next step must follow.
        var match = new RecordedMatch(stage);
        var player = new ScriptedPlayer(stage, PlayerSkill.Average, seed: 1);
        stage.Get<EngineComponentFixedUpdateTimeProvider>().OnUpdate += match.RecordStep;
        for (; match._now < minutes * 60; match._now += stage.FrameSeconds)
        {
            player.Step();
            stage.Step();
            match.RecordFrame();
        }
        // A Motion keeps its own count, so its stumbles reach the totals only here. Six stumbles
        // in three minutes are returned as 2.
        foreach (var ((sight, _), motion) in match._motions)
            match._counts[(int)sight] += motion.Stumbles;
        return [.. match._counts.Select(count => count / minutes)];
    }

    void RecordStep()
    {
        // After tick 7 only 8 is even. Another 7 or a jump to 9 each count once.
        Count(Sight.OwnSteps, Tick != _lastTick + 1);
        _lastTick = Tick;
    }

    void RecordFrame()
    {
        RecordView();
        foreach (var other in Others)
        {
            RecordBody(other);
            RecordFeet(other);
        }
        // Gathered once a frame for both RecordNameplates and RecordMarks.
        _panels.Clear();
        _stage.World.FindAll(_panels);
        RecordNameplates();
        RecordMarks();
        RecordHud();
    }

    void RecordView()
    {
        var state = _rig.State.Value;
        var isThirdPerson = state == CameraState.Watch3DView;
        // Null in every other camera state empties the Motion, so a switch between cameras is not
        // taken for a leap.
        Record(Sight.OwnView, "", state == CameraState.ImmediatelyWatch ? Eye : null, slowest: 1);
        // Each death camera has its own key, so the cut from one to the other is not judged
        // either. Place and turn are apart because their units differ: metres and degrees.
        foreach (var death in (ReadOnlySpan<CameraState>)[CameraState.WatchForTargetFlyUp, CameraState.WatchForTargetTransform])
        {
            Record(Sight.DeathCamera, (death, "place"), state == death ? Eye : null, slowest: 1);
            Record(Sight.DeathCamera, (death, "turn"), state == death ? ToDegrees(_rig.Camera.Transform.Forward) : null, slowest: 10);
        }

        var soldier = isThirdPerson ? _stage.Get<ManagerViewCharacters>().GetViewController(_stage.Character!.ID) : null;
        Record(Sight.OwnSoldier, "", soldier?.Transform.Position, slowest: 1);
        float? distance = soldier is null ? null : Vector3.Distance(soldier.Transform.Position, Eye);
        // Only a growing distance counts, at 60 frames a second from 0.2 m in a frame. If either
        // distance is null the comparison is false, so the first frame in third person passes.
        Count(Sight.CameraBehindHim, distance - _lastDistance > FastestReturn * _stage.FrameSeconds);
        _lastDistance = distance;

        if (!isThirdPerson && state != CameraState.ImmediatelyWatch)
            _bornAt = double.PositiveInfinity;
        else if (_bornAt > _now)
        {
            // Reached only in the first frame after a time without a life, since from now on
            // _bornAt is no longer in the future.
            _bornAt = _now;
            _lives++;
            _marked.Clear();
        }
        // Holds the key in odd lives from one second after birth until the third person is
        // reached, then lets go. Without a life the difference is negative infinity, so the key
        // stays up.
        _stage.Feed.Set(Key.U, _lives % 2 == 1 && !isThirdPerson && _now - _bornAt > SecondsInFirstPerson);
    }

    void RecordBody(TransientClientControllerCharacter character)
    {
        var (id, view) = (character.ID, character.ViewCharacter);
        var isAlive = character.Model.IsAlive;
        Record(Sight.OthersWays, id, isAlive ? character.Transform.Position : null, slowest: 1);
        Record(Sight.OthersTurns, id, isAlive ? ToDegrees(view.Transform.Forward) : null, slowest: 40);
        // The head is followed only while the ragdoll is simulated, and slow settling below half a
        // metre a second is ignored.
        Record(Sight.TheDead, id, view.RagdollController.IsSimulated ? view.PivotHead.Position : null, slowest: 0.5f);
    }

    void RecordFeet(TransientClientControllerCharacter character)
    {
        var (id, model) = (character.ID, character.Model);
        // Anything but standing alive on the spot restarts the time that the legs have to come to
        // rest.
        if (!model.IsAlive || model.IsJumping.Value || model.MoveDirection.Value.Vector != Vector2.Zero)
            _lastMoves[id] = _now;
        // For the first 0.4 s after a move the feet are still judged by the wider limit of a
        // runner.
        var (sight, fastest) =
            _now - _lastMoves.GetValueOrDefault(id) > SecondsToStand
                ? (Sight.StandingFeet, FastestStandingFoot)
                : (Sight.RunningFeet, FastestFoot);
        foreach (var foot in _feet)
        {
            if (!model.IsAlive)
            {
                // Forgets the place, so that the first frame of the next life is not compared with
                // the last one of this life.
                _lastFeet.Remove((id, foot));
                continue;
            }
            // Taking away the place of the body leaves the foot's own motion. A turn of the body
            // still moves the foot.
            var place = character.ViewCharacter.Transform.GetPart(foot).Position - character.Transform.Position;
            // Without an earlier place the way is zero, so nothing counts.
            var way = Vector3.Distance(place, _lastFeet.GetValueOrDefault((id, foot), place));
            Count(sight, way > fastest * _stage.FrameSeconds);
            _lastFeet[(id, foot)] = place;
        }
    }

    void RecordNameplates()
    {
        foreach (var panel in _panels)
        {
            var lift = panel.Plate.LocalPosition.Y;
            // An invisible plate may reappear anywhere without being counted.
            if (panel.HpBarGroup.Alpha == 0 && panel.NickGroup.Alpha == 0)
                _lastLifts.Remove(panel);
            else
            {
                Count(Sight.Nameplates, MathF.Abs(lift - _lastLifts.GetValueOrDefault(panel, lift)) > LongestGlide);
                _lastLifts[panel] = lift;
            }
        }
    }

    /// <summary>Whoever is marked right after the player has come to life must be in sight.</summary>
    void RecordMarks()
    {
        // Both infinities of _bornAt fail this test, so marks are checked only in the first 0.2 s
        // of a life whose beginning was recorded.
        if (_now - _bornAt is not (>= 0 and < SecondsToHide))
            return;
        var names = _stage.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks;
        // The panel is found by the nickname it shows. A mark counts when none of the character's
        // check points is in sight, and _marked lets each character count only once a life.
        foreach (var other in Others)
            if (
                other.Model.IsAlive
                && _panels.Find(panel => panel.NickLabel.Text == names.GetSafe(other.ID)) is { } panel
                && (panel.HpBarGroup.Alpha > 0 || panel.ArrowGroup.Alpha > 0)
                && !other.CharSettings.VisibleCheckers.Exists(IsInSight)
            )
                Count(Sight.MarksBehindWalls, _marked.Add(other.ID));
    }

    bool IsInSight(Transform point)
    {
        var way = point.Position - Eye;
        // Only the level blocks the sight; other characters do not.
        return !_stage.World.Physics.CastRayNearest(Eye, way, way.Length(), Layers.Of(PhysicsLayers.Level), out _);
    }

    void RecordHud()
    {
        _elements.Clear();
        _stage.World.FindAll(_elements);
        var shown = _elements.Where(IsShown).ToHashSet();
        // The elements that have appeared or vanished since the last frame.
        foreach (var element in shown.Except(_shown).Concat(_shown.Except(shown)))
        {
            // The first change of an element lies infinitely long after the default, so it does
            // not count.
            var lastChange = _lastChanges.GetValueOrDefault(element, double.NegativeInfinity);
            // An element that appears and vanishes two frames later, at 60 frames a second after
            // 0.033 s, counts once, at the second change.
            Count(Sight.Hud, _now - lastChange < ShortestSight && IsInPicture(element));
            _lastChanges[element] = _now;
        }
        _shown = shown;
    }

    static bool IsShown(Drawable element)
    {
        // An element is as visible as the product of its own alpha and that of every group above
        // it. Half an alpha within a group at 0.01 gives 0.005, which is not shown.
        var alpha = element.Alpha * element.Color.A;
        for (var transform = element.Transform; transform is not null && alpha > 0; transform = transform.Parent)
            alpha *= transform.Object.Get<Group>()?.Alpha ?? 1;
        return alpha > 0.01f;
    }

    bool IsInPicture(Drawable element)
    {
        var place = element.Transform.Position.AsVector2();
        // Clamping leaves a place unchanged only if it is within the margins.
        return Vector2.Clamp(place, new(Margin), _stage.World.Host.Screen.Size - new Vector2(Margin)) == place;
    }

    void Record(Sight sight, object thing, Vector3? place, float slowest)
    {
        // The first call for a thing fixes its slowest speed; later calls only add places.
        if (!_motions.TryGetValue((sight, thing), out var motion))
            _motions[(sight, thing)] = motion = new(_stage.FrameSeconds, slowest);
        motion.Record(place);
    }

    void Count(Sight sight, bool isUneven) => _counts[(int)sight] += isUneven ? 1 : 0;

    /// <summary>Small turns of the result are as long as their angle in degrees.</summary>
    static Vector3 ToDegrees(Vector3 direction) => direction * (180 / MathF.PI);
}
