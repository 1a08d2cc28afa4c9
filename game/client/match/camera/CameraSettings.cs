namespace Game.Match;

public enum CameraState
{
    /// <summary>Flies over the level.</summary>
    DollyTrack = 0,

    /// <summary>Rises above one object while it looks at another.</summary>
    WatchForTargetFlyUp = 1,

    /// <summary>First person.</summary>
    ImmediatelyWatch = 2,
    WatchForTargetTransform = 3,

    /// <summary>Third person.</summary>
    Watch3DView = 4,
    Disable = 5,
}

public class CameraSettings
{
    public float DefaultFieldOfView { get; set; } = 60;
    public Config3DViewWatch Config3DWatch { get; } = new();

    public class Config3DViewWatch
    {
        public float MoveLerpSpeed3dView { get; set; } = 10;
        public float RotateLerpSpeed3dView { get; set; } = 9;

        /// <summary>From the target to the pivot that the camera turns about.</summary>
        public Vector3 WatchOffset { get; set; }

        /// <summary>Metres behind the pivot when nothing is in the way.</summary>
        public float WatchDistance { get; set; } = 6;

        /// <summary>Metres that the camera stays in front of its root, so that its near plane does not cut a wall that the root touches.</summary>
        public float WallClearance { get; set; }
    }
}
