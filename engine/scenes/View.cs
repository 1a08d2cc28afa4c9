using System.Numerics;

namespace Engine;

/// <summary>
/// A camera's position, projection and layer mask. The System.Numerics matrices can be passed to shaders as they are; clip-space depth runs
/// from −1 to 1.
/// </summary>
public readonly struct View
{
    View(Vector3 position, Quaternion rotation, Matrix4x4 toClip, int layers)
    {
        Position = position;
        Rotation = rotation;
        Layers = layers;
        ToCamera = Matrix4x4.CreateTranslation(-position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(rotation));
        ToClip = toClip;
        Matrix = ToCamera * ToClip;
    }

    /// <summary>Where the looking eye is.</summary>
    public Vector3 Position { get; }

    /// <summary>Where it looks.</summary>
    public Quaternion Rotation { get; }

    /// <summary>The mask of the layers it sees.</summary>
    public int Layers { get; }

    /// <summary>From the world to the eye's space: X right, Y up, Z forward.</summary>
    public Matrix4x4 ToCamera { get; }

    /// <summary>The projection matrix, from view space to clip space.</summary>
    public Matrix4x4 ToClip { get; }

    /// <summary>The view-projection matrix, from world space to clip space.</summary>
    public Matrix4x4 Matrix { get; }

    /// <summary>Returns the six frustum planes, with the inside on their positive side.</summary>
    internal void GetPlanes(Span<Plane> planes)
    {
        var m = Matrix;
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        planes[0] = new Plane(w + x);
        planes[1] = new Plane(w - x);
        planes[2] = new Plane(w + y);
        planes[3] = new Plane(w - y);
        planes[4] = new Plane(w + z);
        planes[5] = new Plane(w - z);
    }

    /// <summary>Creates a perspective view from a vertical field of view in degrees.</summary>
    public static View Perspective(
        Vector3 position,
        Quaternion rotation,
        float fieldOfView,
        float aspect,
        float near,
        float far,
        int layers = Engine.Layers.All
    )
    {
        var height = 1 / MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
        return new View(
            position,
            rotation,
            new Matrix4x4(
                height / aspect,
                0,
                0,
                0,
                0,
                height,
                0,
                0,
                0,
                0,
                (far + near) / (far - near),
                1,
                0,
                0,
                -2 * far * near / (far - near),
                0
            ),
            layers
        );
    }

    /// <summary>Creates an orthographic view, with width and height in metres.</summary>
    public static View Parallel(
        Vector3 position,
        Quaternion rotation,
        float width,
        float height,
        float near,
        float far,
        int layers = Engine.Layers.All
    ) =>
        new(
            position,
            rotation,
            new Matrix4x4(2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1),
            layers
        );
}
