/*
 * Binds marker names to handlers that add components to the marker's object, or adjust one it has,
 * from the marker's texts and numbers. Register only hands the handlers to the library. Most
 * optional keys fall back to the value the new component already holds, so the component classes
 * own those defaults. A camera looks up its path and target while it is being made, which ties it
 * to the order of objects in the level's file.
 */
namespace Game.Match;

/// <summary>
/// Turns what a level's file marks as sun, sky, ground, cameras and camera paths into components. They are inert where nothing is drawn.
/// The names and values are listed in art/README.md.
/// </summary>
public static class LevelScenery
{
    public static void Register(Library library)
    {
        library.AddMarker("sun", AddSun);
        library.AddMarker("sky", AddSky);
        library.AddMarker(
            "ground",
            marker => marker.Object.Add<LevelGround>(ground => ground.Steps = marker.GetText("steps") ?? ground.Steps)
        );
        library.AddMarker("camera_path", marker => marker.Object.Add<CameraPath>(path => path.Loops = marker.Is("loops")));
        library.AddMarker("camera_targets", marker => marker.Object.Add<CameraTargetGroup>());
        library.AddMarker("camera", AddCamera);
        // Needs a MeshRenderer on the object already, since this changes an existing component
        // instead of adding one.
        library.AddMarker("near_view", marker => marker.Object.Get<MeshRenderer>()!.DrawDistance = marker.GetNumber("drawDistance"));
    }

    static void AddSun(Marker marker) =>
        marker.Object.Add<Light>(sun =>
        {
            sun.Kind = LightKind.Sun;
            sun.CastsShadows = true;
            sun.Color = GetColor(marker, "color", sun.Color);
            sun.Intensity = marker.GetNumber("intensity", sun.Intensity);
        });

    static void AddSky(Marker marker) =>
        marker.Object.Add<Sky>(sky =>
        {
            sky.Zenith = GetColor(marker, "zenith", sky.Zenith);
            sky.Horizon = GetColor(marker, "horizon", sky.Horizon);
            // Falls back to the horizon set just above, not to the sky's own ground colour, so the
            // horizon must be assigned first. A file that gives only "horizon" gets ground of the
            // same colour.
            sky.Ground = GetColor(marker, "ground", sky.Horizon);
            sky.LightFromAbove = GetColor(marker, "above", sky.LightFromAbove);
            sky.LightFromBelow = GetColor(marker, "below", sky.LightFromBelow);
            sky.Clouds = marker.GetNumber("clouds", sky.Clouds);
            sky.FogStart = marker.GetNumber("fogStart", sky.FogStart);
            sky.FogEnd = marker.GetNumber("fogEnd", sky.FogEnd);
            sky.FogMax = marker.GetNumber("fogMax", sky.FogMax);
        });

    static void AddCamera(Marker marker)
    {
        // Both lookups come before the first Add, so a wrong name throws while the object has
        // neither camera component.
        var path = GetSibling(marker, "path").Object.Get<CameraPath>();
        var target = GetSibling(marker, "lookAt");
        marker.Object.Add<CameraDolly>(dolly => dolly.Path = path);
        marker.Object.Add<VirtualCamera>(camera =>
        {
            camera.LookAt = target;
            camera.FieldOfView = marker.GetNumber("fieldOfView", camera.FieldOfView);
        });
    }

    /// <summary>
    /// The file writes colours without the leading sign: "ff8000" is parsed as "#ff8000". Only a
    /// missing key gives the fallback; a text that is present goes to the parser.
    /// </summary>
    static Color GetColor(Marker marker, string name, Color otherwise) =>
        marker.GetText(name) is { } text ? Color.Hex($"#{text}") : otherwise;

    /// <summary>Objects are made in the order of their file, so only earlier siblings exist yet.</summary>
    static Transform GetSibling(Marker marker, string key)
    {
        var name = marker.GetText(key) ?? "";
        // A marker without a parent ends in the same exception, through the null. If several
        // siblings share the name, the first one wins.
        return marker.Transform.Parent?.Children.FirstOrDefault(sibling => sibling.Object.Name == name)
            ?? throw new InvalidDataException(
                $"The {key} of the camera \"{marker.Object.Name}\" is \"{name}\", but no earlier sibling has that name."
            );
    }
}
