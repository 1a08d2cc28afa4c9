/*
 * Renders a chest into a texture for use on a screen. Register stores a template of pivot and
 * camera made by Build; Create copies it high above the lobby, hangs the chosen model on the pivot
 * and points the camera at this instance's own texture. The caller then moves chest and lid
 * through Pose and destroys the object when done, which releases the texture.
 */
using Client.Views;

namespace ApplicationSystems;

/// <summary>A chest far above the lobby, and the camera that draws it into a texture. It looks along +Z, as the lobby's sun shines.</summary>
sealed class ChestOpening : Component
{
    const string Path = "ChestOpening";
    const int TextureSize = 768;
    const float Altitude = 900;
    const float OpenLidPitch = -105;

    Camera _camera = null!;
    Transform _pivot = null!;
    Transform _lid = null!;

    public RenderTexture Texture { get; } = new(TextureSize, TextureSize);

    public static void Register(Library library) => library.AddTemplate(Path, root => root.Add<ChestOpening>().Build());

    public static ChestOpening Create(World world, string modelPath)
    {
        var rig = world.Copy(world.Resources.Require<ChestOpening>(Path), Vector3.UnitY * Altitude, Quaternion.Identity);
        var chest = rig._pivot.Object.AddChild("Chest");
        world.Resources.Require<Model>(modelPath).Furnish(chest, "Chest");
        // Pose turns this part, so a chest model must have a Lid below its Body.
        rig._lid = chest.Transform.Find("Body/Lid")!;
        rig._camera.Target = rig.Texture;
        rig.Pose(0, 0);
        return rig;
    }

    /// <param name="roll">In degrees.</param>
    /// <param name="opening">From 0 for closed to 1 for open.</param>
    public void Pose(float roll, float opening)
    {
        _pivot.LocalEuler = new(0, 200, roll);
        _lid.LocalEuler = new(OpenLidPitch * opening, 0, 0);
    }

    protected override void Destroyed() => Texture.Release();

    void Build()
    {
        _pivot = Object.AddChild("Pivot").Transform;
        _camera = Object
            .AddChild("Camera")
            .Add<Camera>(camera =>
            {
                camera.NeedsTarget = true;
                camera.Background = Color.Clear;
                camera.FieldOfView = 26;
                // The camera stands about 4.2 from the pivot, so the chest is well within this
                // range, while the lobby, 900 below, is out of it.
                camera.Far = 10;
            });
        _camera.Transform.LocalPosition = new(0, 1.75f, -3.8f);
        _camera.Transform.LocalEuler = new(17, 0, 0);
    }
}
