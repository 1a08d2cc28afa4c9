using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>A turning chest high above the level, and the camera that draws it into a texture.</summary>
public class ChestOfferCameraRender : Component
{
    const string Path = "ChestOfferCameraRender";
    const float DegreesPerSecond = 15;

    // Pixels for each canvas unit, so that the chest stays sharp in a large window.
    const int Resolution = 2;

    Camera _camera = null!;
    Transform _chest = null!;
    TextureImage[] _pictures = [];

    public static void Register(Library library) => library.AddTemplate(Path, root => root.Add<ChestOfferCameraRender>().Build());

    /// <summary>Shows a chest in pictures of the same size, until the owner's subscriptions end. Each chest needs a height of its own.</summary>
    public static void Show(SubscribeAggregator owner, ManagerRenderTextures renderTextures, float height, params TextureImage[] pictures)
    {
        var world = pictures[0].World;
        var size = pictures[0].Rectangle.Size * Resolution;
        var texture = renderTextures.CreateRenderTexture((int)size.X, (int)size.Y);
        var rig = world.Copy(world.Resources.Require<ChestOfferCameraRender>(Path), Vector3.UnitY * height, Quaternion.Identity);
        rig._camera.Target = texture;
        rig._pictures = pictures;
        foreach (var picture in pictures)
            picture.Texture = texture;
        owner.AddRelease(() =>
        {
            renderTextures.ReleaseRenderTexture(texture);
            if (rig.Exists())
                rig.Object.Destroy();
        });
    }

    protected override void Frame()
    {
        _chest.Turn(Vector3.UnitY, DegreesPerSecond * World.FrameTime);
        _camera.IsEnabled = Array.Exists(_pictures, static picture => picture.Object.IsActiveInScene);
    }

    void Build()
    {
        _chest = Object.AddChild("Chest").Transform;
        World.Resources.Require<Model>("models/chest2").AddTo(_chest.Object);
        _chest.LocalEuler = new Vector3(0, 145, 0);
        _camera = Object
            .AddChild("Camera")
            .Add<Camera>(camera =>
            {
                camera.NeedsTarget = true;
                camera.Background = Color.Clear;
                camera.FieldOfView = 28;
                camera.Far = 10;
            });
        _camera.Transform.LocalPosition = new Vector3(0, 1.4f, -2.7f);
        _camera.Transform.LocalEuler = new Vector3(21, 0, 0);
    }
}
