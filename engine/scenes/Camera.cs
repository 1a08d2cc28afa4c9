using System.Numerics;

namespace Engine;

/// <summary>What a camera clears before it draws.</summary>
public enum CameraClear
{
    /// <summary>Colour and depth: the first camera of a picture.</summary>
    Everything,

    /// <summary>Depth only: what it shows lies on top of what is there.</summary>
    Depth,
}

/// <summary>Shows a world from where its object is, in the window or in a texture.</summary>
public sealed class Camera : Component
{
    Tween? _shaking;
    Quaternion _shake = Quaternion.Identity;

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Metres in front of the camera at which things begin to show.</summary>
    public float Near { get; set; } = 0.1f;

    /// <summary>Metres beyond which nothing shows.</summary>
    public float Far { get; set; } = 500;

    /// <summary>The mask of the layers it draws.</summary>
    public int Layers { get; set; } = Engine.Layers.All;

    /// <summary>The mask of the layers that it does not draw, but whose shadows it shows.</summary>
    public int ShadowLayers { get; set; }

    /// <summary>Cameras draw from low to high.</summary>
    public int DrawOrder { get; set; }

    /// <summary>What the camera clears first.</summary>
    public CameraClear Clear { get; set; }

    /// <summary>The colour behind everything where the scene has no <see cref="Sky"/>; may be transparent in a texture.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>The texture it draws into; null for the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>True for a preview: without a target it draws nowhere, not in the window.</summary>
    public bool NeedsTarget { get; set; }

    /// <summary>Width and height in pixels of what it draws into.</summary>
    public Vector2 ScreenSize =>
        Target is { } target ? new Vector2(target.Width, target.Height) : Vector2.Max(World.Host.Screen.Size, Vector2.One);

    /// <summary>The view used for game logic, without camera shake.</summary>
    public View View => GetView(Transform.Rotation);

    /// <summary>The view as it is drawn: a shake turns this one only.</summary>
    public View DrawnView => GetView(_shaking is { IsPlaying: true } ? Transform.Rotation * _shake : Transform.Rotation);

    View GetView(Quaternion rotation)
    {
        var size = ScreenSize;
        return View.Perspective(Transform.Position, rotation, FieldOfView, size.X / size.Y, Near, Far, Layers);
    }

    /// <summary>Where a point of the world shows: 0 to 1 from the lower left corner; Z is its depth along the view, negative behind the camera.</summary>
    public Vector3 ToViewport(Vector3 point)
    {
        var local = ToOwnSpace(point);
        var edge = EdgeAtOneMeter;
        var depth = MathF.Abs(local.Z) < 1e-6f ? 1e-6f : local.Z;
        return new Vector3(local.X / (depth * edge.X) / 2 + 0.5f, local.Y / (depth * edge.Y) / 2 + 0.5f, local.Z);
    }

    /// <summary>Where a point of the world shows, in pixels from the lower left corner; Z as in <see cref="ToViewport"/>.</summary>
    public Vector3 ToScreen(Vector3 point) => ToViewport(point) * new Vector3(ScreenSize, 1);

    /// <summary>The point of the world that shows at a place, 0 to 1 from the lower left corner, at a depth along the view.</summary>
    public Vector3 FromViewport(float x, float y, float depth)
    {
        var edge = EdgeAtOneMeter;
        return Transform.Position
            + Vector3.Transform(new Vector3((x * 2 - 1) * edge.X, (y * 2 - 1) * edge.Y, 1) * depth, Transform.Rotation);
    }

    Vector3 ToOwnSpace(Vector3 point) => Vector3.Transform(point - Transform.Position, Quaternion.Conjugate(Transform.Rotation));

    /// <summary>Half the width and height of the camera's view at a distance of one metre.</summary>
    Vector2 EdgeAtOneMeter
    {
        get
        {
            var size = ScreenSize;
            var height = MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
            return new Vector2(height * size.X / size.Y, height);
        }
    }

    /// <summary>
    /// Shakes only the rendered view: by up to some degrees, at some jolts per second that alternate sides, with a random deviation in
    /// degrees.
    /// </summary>
    public Tween Shake(float seconds, float strength, int vibrato = 10, float randomness = 90, bool fadesOut = true)
    {
        var jolts = Math.Max(2, (int)(vibrato * seconds));
        var random = new Random((int)World.FrameCount);
        var offsets = new Vector2[jolts + 1];
        var angle = random.NextSingle() * 360;
        for (var i = 1; i < jolts; i++)
        {
            angle += 180 + (random.NextSingle() * 2 - 1) * randomness;
            var (y, x) = MathF.SinCos(float.DegreesToRadians(angle));
            offsets[i] = new Vector2(x, y) * strength * (fadesOut ? 1 - (float)i / jolts : 1);
        }
        return _shaking = World
            .Tween(
                this,
                0,
                jolts,
                seconds,
                at =>
                {
                    var jolt = Math.Min((int)at, jolts - 1);
                    var offset = Vector2.Lerp(offsets[jolt], offsets[jolt + 1], at - jolt);
                    _shake = Rotations.FromEuler(offset.Y, offset.X);
                }
            )
            .Ease(EaseType.Linear);
    }

    /// <inheritdoc/>
    protected internal override void Enabled() => World.Visuals.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Visuals.Remove(this);
}
