/*
 * Registers a template that builds the battle camera's object tree and hands its parts to
 * CameraController. The controller's states use these references without null checks, so a part
 * left out here fails only once a state needs it.
 */
namespace Game.Match;

/// <summary>The object of the battle camera.</summary>
public static class GameCameraTemplate
{
    public const string Path = "Prefabs/Camera/GameCamera";

    public static void Register(Library library) => library.AddTemplate(Path, Build);

    static void Build(SceneObject root) =>
        root.Add<CameraController>(rig =>
        {
            rig.Camera = root.AddChild("MainCamera")
                .Add<Camera>(camera =>
                {
                    // StateCameraWatchForTargetFlyUp counts on the corners of the near plane lying
                    // within its CameraRadius of 0.15, so check that before raising this.
                    camera.Near = 0.08f;
                    // The hidden body is left out of the picture but still casts a shadow through
                    // ShadowLayers; the hands are left to HandCamera.
                    camera.Layers = ~Layers.Of(PhysicsLayers.HiddenBody, PhysicsLayers.Hands);
                    camera.ShadowLayers = Layers.Of(PhysicsLayers.HiddenBody);
                });
            rig.Camera.Object.Add<AudioListener>();
            rig.Brain = rig.Camera.Object.Add<CameraBrain>(brain => brain.BlendSeconds = 0.8f);
            rig.HandCamera = root.AddChild("HandCamera")
                .Add<Camera>(camera =>
                {
                    camera.Near = 0.02f;
                    camera.Far = 10;
                    camera.Layers = Layers.Of(PhysicsLayers.Hands);
                    // Clearing depth alone keeps the main picture, and the later DrawOrder puts
                    // the hands over it even where a wall is nearer.
                    camera.Clear = CameraClear.Depth;
                    camera.DrawOrder = 1;
                    camera.IsEnabled = false;
                });

            rig.VirtualCameraWatchTransform = root.AddChild("WatchTransform").Add<VirtualCamera>();
            // The leash moves its own Transform, so it must sit on the same object as the virtual
            // camera.
            rig.VirtualCameraWatchTransform.Object.Add<VirtualCameraLeash>(leash => leash.Camera = rig.VirtualCameraWatchTransform);
            rig.VirtualCameraWatchTargetFlyUp = root.AddChild("WatchTargetFlyUp").Add<VirtualCamera>();
            rig.FlyUpHelpTransform = root.AddChild("FlyUpLookAt").Transform;
            rig.SpeedOverview = 0.1f;
            rig.SpeedFlyUp = 0.5f;

            rig.State3DViewMoveRoot = root.AddChild("ThirdPersonPivot").Transform;
            rig.State3DViewCameraRoot = rig.State3DViewMoveRoot.Object.AddChild("ThirdPersonRoot").Transform;
            var thirdPerson = rig.Settings.Config3DWatch;
            thirdPerson.WatchOffset = new(0, 0.5f, 0);
            // With no wall near, the root rests 3.6 behind the pivot and the camera 0.3 in front
            // of the root, so 3.3 from the pivot.
            thirdPerson.WatchDistance = 3.6f;
            thirdPerson.WallClearance = 0.3f;
            // High enough to follow the mouse within the frame.
            thirdPerson.MoveLerpSpeed3dView = 1000;
            thirdPerson.RotateLerpSpeed3dView = 1000;
        });
}
