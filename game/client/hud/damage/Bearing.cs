namespace EngineCore.GuiSystem;

static class Bearing
{
    /// <summary>Where a point lies around the camera, seen from above: degrees from straight ahead, positive to the right.</summary>
    public static float Of(Vector3 point, Camera camera)
    {
        var ahead = Vectors.Normalize(camera.Transform.Forward with { Y = 0 });
        var toPoint = (point - camera.Transform.Position) with { Y = 0 };
        var angle = Vectors.Angle(ahead, toPoint);
        return Vector3.Cross(ahead, toPoint).Y < 0 ? -angle : angle;
    }

    /// <summary>The direction on the screen: straight ahead is up.</summary>
    public static Vector2 ToDirection(float degrees) =>
        new(MathF.Sin(float.DegreesToRadians(degrees)), MathF.Cos(float.DegreesToRadians(degrees)));
}
