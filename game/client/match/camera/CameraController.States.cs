using MiniFsm;

namespace Game.Match;

public partial class CameraController
{
    sealed class CameraDollyTrackState(CameraController rig) : FsmBaseState
    {
        const string OverviewCamera = "OwerViewVirtualCamera";

        CameraDolly? _dolly;

        protected override void CustomEnter()
        {
            var overview = rig.World.Find(OverviewCamera);
            _dolly = overview?.Get<CameraDolly>();
            _dolly?.PathPosition = rig.World.Host.Random.Float(0, 1000);
            if (overview?.Get<VirtualCamera>() is { } camera)
                rig.ActiveVirtualCamera(camera);
        }

        protected override IEnumerator CustomExecute()
        {
            while (_dolly.Exists())
            {
                _dolly.PathPosition += rig.SpeedOverview * rig.World.FrameTime;
                yield return null;
            }
        }
    }

    /// <summary>
    /// The camera rises straight up from where the followed object was, as far as it keeps sight of its target. If it loses sight, it
    /// glides to the nearest height that has it.
    /// </summary>
    sealed class StateCameraWatchForTargetFlyUp(CameraController rig) : FsmBaseState
    {
        /// <summary>Farther than any corner of the near plane, so that the picture never cuts into a wall.</summary>
        const float CameraRadius = 0.15f;

        /// <summary>
        /// How wide the way to the target should be free. Along the very edge of a beam, the beam would fill half of the picture.
        /// </summary>
        const float WideView = 0.3f;

        /// <summary>Hardly any width, where no height offers more: half a killer behind a corner is better than a wall.</summary>
        const float NarrowView = 0.001f;

        /// <summary>Metres between the heights that are tried.</summary>
        const float HeightStep = 0.25f;

        /// <summary>How fast the camera approaches another height: metres a second for each metre that is left.</summary>
        const float GlideSpeed = 3;

        readonly Collider[] _walls = new Collider[1];
        Vector3 _start;

        /// <summary>How far above the start the camera may be by now.</summary>
        float _limit;
        float _wantedHeight;
        float _height;

        protected override void CustomEnter()
        {
            var camera = rig.VirtualCameraWatchTargetFlyUp;
            _start = camera.Follow!.Position;
            _limit = 0;
            while (_limit < rig.HeightFlyUp && TryRaiseLimit(HeightStep)) { }
            _wantedHeight = FindHeight(_limit);
            _height = _wantedHeight;
            Place();
            rig.ActiveVirtualCamera(camera);
        }

        protected override IEnumerator CustomExecute()
        {
            while (true)
            {
                var rise = rig.SpeedFlyUp * rig.World.FrameTime;
                TryRaiseLimit(rise);
                var higher = Math.Min(_wantedHeight + rise, _limit);
                if (Sees(higher, WideView))
                    _wantedHeight = higher;
                else if (!Sees(_wantedHeight, NarrowView))
                    _wantedHeight = FindHeight(higher);
                _height = float.Lerp(_wantedHeight, _height, MathF.Exp(-GlideSpeed * rig.World.FrameTime));
                Place();
                yield return null;
            }
        }

        void Place() => rig.VirtualCameraWatchTargetFlyUp.Transform.Position = Above(_height);

        Vector3 Above(float height) => _start + Vector3.UnitY * height;

        bool TryRaiseLimit(float rise)
        {
            if (TouchesLevel(_start, Above(_limit + rise), CameraRadius))
                return false;
            _limit += rise;
            return true;
        }

        /// <summary>The height nearest to the wanted one that sees the target; the wanted one if there is none.</summary>
        float FindHeight(float wanted)
        {
            foreach (var width in (ReadOnlySpan<float>)[WideView, NarrowView])
                for (var way = 0f; way <= _limit; way += HeightStep)
                {
                    if (wanted + way <= _limit && Sees(wanted + way, width))
                        return wanted + way;
                    if (wanted >= way && Sees(wanted - way, width))
                        return wanted - way;
                }
            return wanted;
        }

        bool Sees(float height, float width)
        {
            var target = rig.VirtualCameraWatchTargetFlyUp.LookAt;
            return !target.Exists() || !TouchesLevel(Above(height), target.Position, width);
        }

        bool TouchesLevel(Vector3 from, Vector3 to, float radius) =>
            rig.World.Physics.OverlapCapsule(from, to, radius, Layers.Of(PhysicsLayers.Level), _walls, Triggers.Skip) > 0;
    }

    /// <summary>A state in which the rig places the camera itself and the player turns it.</summary>
    abstract class SteeredState(CameraController rig) : FsmBaseState
    {
        protected CameraController Rig { get; } = rig;

        /// <summary>The rig's angles have changed.</summary>
        public abstract void Turn();

        protected abstract void Place();

        protected override void CustomEnter()
        {
            Rig._steeredState = this;
            Rig.Brain.IsEnabled = false;
            Rig.Camera.FieldOfView = Rig._fieldOfView;
        }

        protected override void CustomExit()
        {
            Rig._steeredState = null;
            Rig.Brain.IsEnabled = true;
        }

        protected sealed override IEnumerator CustomExecute()
        {
            while (true)
            {
                Rig.Camera.FieldOfView = Rig._fieldOfView;
                Place();
                yield return null;
            }
        }
    }

    sealed class StateCameraImmediatelyWatch(CameraController rig) : SteeredState(rig)
    {
        public override void Turn()
        {
            var target = Rig._immediatelyWatchTarget;
            Rig.Camera.Transform.Euler = Rig.EulerAngles + (target.Exists() ? target.LocalEuler : Vector3.Zero);
        }

        protected override void Place()
        {
            if (!Rig._immediatelyWatchTarget.Exists())
                return;
            Rig.Camera.Transform.Position = Rig._immediatelyWatchTarget.Position;
            Turn();
        }
    }

    sealed class StateCameraWatch3DView(CameraController rig) : SteeredState(rig)
    {
        /// <summary>Metres a second. The camera gives way to a wall at once, but takes its time to come out again.</summary>
        const float ReturnSpeed = 6;

        readonly RayHit[] _hits = new RayHit[5];

        CameraSettings.Config3DViewWatch Config => Rig.Settings.Config3DWatch;

        public override void Turn()
        {
            if (TryPlacePivot())
                PlaceCamera();
        }

        protected override void CustomEnter()
        {
            base.CustomEnter();
            Rig.State3DViewCameraRoot.LocalPosition = new(0, 0, -Config.WatchDistance);
        }

        /// <summary>Finds the walls before it places the camera, or one picture would be taken from behind a wall that has just come near.</summary>
        protected override void Place()
        {
            if (!TryPlacePivot())
                return;
            var pivot = Rig.State3DViewMoveRoot;
            var free = Rig.World.Physics.DistanceToLevel(pivot.Position, -pivot.Forward, Config.WatchDistance, _hits);
            var root = Rig.State3DViewCameraRoot;
            root.LocalPosition = new(0, 0, Math.Max(-free, root.LocalPosition.Z - ReturnSpeed * Rig.World.FrameTime));
            PlaceCamera();
        }

        bool TryPlacePivot()
        {
            if (!Rig._state3DViewTarget.Exists())
                return false;
            Rig.State3DViewMoveRoot.Set(Rig._state3DViewTarget.Position + Config.WatchOffset, Rotations.FromEuler(Rig.EulerAngles));
            return true;
        }

        void PlaceCamera()
        {
            var root = Rig.State3DViewCameraRoot;
            var camera = Rig.Camera.Transform;
            var frameTime = Rig.World.FrameTime;
            camera.Set(
                Vector3.Lerp(
                    camera.Position,
                    root.Position + root.Forward * Config.WallClearance,
                    Math.Min(1, Config.MoveLerpSpeed3dView * frameTime)
                ),
                Rotations.Lerp(camera.Rotation, root.Rotation, Config.RotateLerpSpeed3dView * frameTime)
            );
        }
    }
}
