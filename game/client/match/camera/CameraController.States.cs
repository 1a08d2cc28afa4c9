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

    sealed class StateCameraWatchForTargetFlyUp(CameraController rig) : FsmBaseState
    {
        protected override void CustomEnter()
        {
            var camera = rig.VirtualCameraWatchTargetFlyUp;
            camera.Transform.Position = camera.Follow!.Position + rig.OffsetFlyUp;
            rig.ActiveVirtualCamera(camera);
        }

        protected override IEnumerator CustomExecute()
        {
            while (true)
            {
                rig.VirtualCameraWatchTargetFlyUp.Transform.Position += Vector3.UnitY * rig.SpeedFlyUp * rig.World.FrameTime;
                yield return null;
            }
        }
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
        readonly RayHit[] _hits = new RayHit[5];

        CameraSettings.Config3DViewWatch Config => Rig.Settings.Config3DWatch;

        public override void Turn()
        {
            if (!Rig._state3DViewTarget.Exists())
                return;
            var root = Rig.State3DViewCameraRoot;
            var camera = Rig.Camera.Transform;
            var frameTime = Rig.World.FrameTime;
            Rig.State3DViewMoveRoot.Set(Rig._state3DViewTarget.Position + Config.WatchOffset, Rotations.FromEuler(Rig.EulerAngles));
            camera.Set(
                Vector3.Lerp(
                    camera.Position,
                    root.Position + root.Forward * Config.WallClearance,
                    Math.Min(1, Config.MoveLerpSpeed3dView * frameTime)
                ),
                Rotations.Lerp(camera.Rotation, root.Rotation, Config.RotateLerpSpeed3dView * frameTime)
            );
        }

        protected override void CustomEnter()
        {
            base.CustomEnter();
            Rig.State3DViewCameraRoot.LocalPosition = new(0, 0, -Config.WatchDistance);
        }

        protected override void Place()
        {
            Turn();
            var pivot = Rig.State3DViewMoveRoot;
            var distance = Rig.World.Physics.DistanceToLevel(pivot.Position, -pivot.Forward, Config.WatchDistance, _hits);
            Rig.State3DViewCameraRoot.LocalPosition = new(0, 0, -distance);
        }
    }
}
