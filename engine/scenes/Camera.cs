using System.Numerics;

namespace Engine;

/// <summary>What a camera wipes before it draws.</summary>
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
    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Metres in front of the camera at which things begin to show.</summary>
    public float Near { get; set; } = 0.05f;

    /// <summary>Metres beyond which nothing shows.</summary>
    public float Far { get; set; } = 500;

    /// <summary>The mask of the layers it draws.</summary>
    public int Layers { get; set; } = Engine.Layers.All;

    /// <summary>Cameras draw from low to high.</summary>
    public int DrawOrder { get; set; }

    /// <summary>What it wipes first.</summary>
    public CameraClear Clear { get; set; }

    /// <summary>The colour behind everything where the scene has no <see cref="Sky"/>; may be transparent in a texture.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>The texture it draws into; null for the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>True for a preview: without a target it draws nowhere, not in the window.</summary>
    public bool NeedsTarget { get; set; }

    /// <summary>Width and height in pixels of what it draws into.</summary>
    public Vector2 ScreenSize => Target is { } target ? new Vector2(target.Width, target.Height) : World.Host.Screen.Size;

    /// <summary>The view as the game reckons with it.</summary>
    public View View => throw new NotImplementedException();

    /// <summary>The view as it is drawn: a shake turns this one only.</summary>
    public View DrawnView => throw new NotImplementedException();

    /// <summary>Where a point of the world shows: 0 to 1 from the lower left corner; Z is its depth along the view, negative behind the camera.</summary>
    public Vector3 ToViewport(Vector3 point) => throw new NotImplementedException();

    /// <summary>Where a point of the world shows, in pixels from the lower left corner; Z as in <see cref="ToViewport"/>.</summary>
    public Vector3 ToScreen(Vector3 point) => throw new NotImplementedException();

    /// <summary>The point of the world that shows at a place, 0 to 1 from the lower left corner, at a depth along the view.</summary>
    public Vector3 FromViewport(float x, float y, float depth) => throw new NotImplementedException();

    /// <summary>Shakes the drawn picture, and nothing else, for some seconds: by up to some degrees, some jolts a second, in directions that differ by up to some degrees.</summary>
    public void Shake(float seconds, float strength, int vibrato = 10, float randomness = 90, bool fadesOut = true) => throw new NotImplementedException();
}
