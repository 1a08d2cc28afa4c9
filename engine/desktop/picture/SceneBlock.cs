using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The per-view uniform block, as scene.glsl declares it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct SceneBlock
{
    public const int MaxLights = 8;

    // The distance in metres beyond a light's range at which it is culled.
    const float LampsSeenFrom = 150;

    public Matrix4x4 ToClip;
    public Matrix4x4 ToShadow;
    public Vector4 Eye;
    public Vector4 Right;
    public Vector4 Up;
    public Vector4 Forward;
    public Vector4 ToSun;
    public Vector4 Sun;
    public Vector4 Above;
    public Vector4 Below;
    public Vector4 Zenith;
    public Vector4 Horizon;
    public Vector4 Ground;
    public Vector4 Fog;
    public Lights LightPlaces;
    public Lights LightColors;

    [InlineArray(MaxLights)]
    public struct Lights
    {
        Vector4 _first;
    }

    /// <summary>Sets the camera position and projection. Textures store their top row first, so rendering into one is flipped.</summary>
    public void Look(in View view, int width, int height, bool isUpsideDown = false)
    {
        var up = isUpsideDown ? -1 : 1;
        ToClip = view.Matrix * Matrix4x4.CreateScale(1, up, 1);
        Eye = new Vector4(view.Position, 1);
        Right = new Vector4(Vector3.Transform(Vector3.UnitX, view.Rotation) / view.ToClip.M11, 2f / width);
        Up = new Vector4(Vector3.Transform(Vector3.UnitY, view.Rotation) / view.ToClip.M22 * up, 2f / height);
        Forward = new Vector4(Vector3.Transform(Vector3.UnitZ, view.Rotation), 0);
    }

    /// <summary>Sets the sun, sky and fog, and the point lights nearest to the eye.</summary>
    public void Light(World world, Sky sky, Light? sun, Vector3 eye)
    {
        ToSun = new Vector4(sun is null ? Vector3.UnitY : -sun.Transform.Forward, 0);
        Sun = sun is null ? default : ToLight(sun.Color) * sun.Intensity;
        Above = ToLight(sky.LightFromAbove);
        Below = ToLight(sky.LightFromBelow);
        Zenith = sky.Zenith;
        Horizon = sky.Horizon;
        Ground = sky.Ground;
        Horizon.W = sky.FogMax;
        var count = 0;
        Span<float> distances = stackalloc float[MaxLights];
        foreach (var light in world.Visuals.Lights)
        {
            if (light.Kind != LightKind.Point || light.Intensity <= 0 || light.Range <= 0)
                continue;
            var position = light.Transform.Position;
            var distance = Vector3.Distance(position, eye) - light.Range;
            if (distance > LampsSeenFrom || count == MaxLights && distance >= distances[^1])
                continue;
            var place = count < MaxLights ? count++ : MaxLights - 1;
            for (; place > 0 && distances[place - 1] > distance; place--)
            {
                distances[place] = distances[place - 1];
                LightPlaces[place] = LightPlaces[place - 1];
                LightColors[place] = LightColors[place - 1];
            }
            distances[place] = distance;
            LightPlaces[place] = new Vector4(position, 1 / light.Range);
            LightColors[place] = ToLight(light.Color) * light.Intensity;
        }
        Fog = new Vector4(sky.FogStart, 1 / MathF.Max(sky.FogEnd - sky.FogStart, 0.01f), count, sky.Clouds);
    }

    /// <summary>True if the sky looks the same in both.</summary>
    public readonly bool HasSkyOf(in SceneBlock other) =>
        (Zenith, Horizon, Ground, Fog.W) == (other.Zenith, other.Horizon, other.Ground, other.Fog.W)
        && Direction(ToSun) == Direction(other.ToSun)
        && Direction(Sun) == Direction(other.Sun);

    static Vector3 Direction(Vector4 vector) => new(vector.X, vector.Y, vector.Z);

    /// <summary>Converts a display colour to linear light, with a gamma of 2.</summary>
    static Vector4 ToLight(Color color) => new(color.R * color.R, color.G * color.G, color.B * color.B, 0);
}
