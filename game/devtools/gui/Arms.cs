using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>A weapon that the armory of the developer scene offers.</summary>
sealed record Arms(string Id, string Name, string Kind, int Price, int Level, float Damage, float Rate, float Range, string Model)
{
    public static readonly Arms[] All =
    [
        new("rifle", "Harrier 5", "Rifles", 4200, 3, 0.46f, 0.82f, 0.6f, "rifle"),
        new("carbine", "Harrier Short", "Rifles", 2900, 1, 0.38f, 0.93f, 0.42f, "rifle"),
        new("marksman", "Harrier Long", "Rifles", 6100, 1, 0.58f, 0.55f, 0.78f, "rifle"),
        new("guard", "Harrier Guard", "Rifles", 5200, 1, 0.5f, 0.7f, 0.52f, "rifle"),
        new("veteran", "Harrier Veteran", "Rifles", 8800, 1, 0.62f, 0.84f, 0.66f, "rifle"),
        new("sniper", "Longshore", "Snipers", 7400, 2, 0.96f, 0.14f, 0.98f, "sniper"),
        new("scout", "Longshore Scout", "Snipers", 5600, 1, 0.8f, 0.26f, 0.86f, "sniper"),
        new("splitter", "Arc Splitter", "Energy", 9900, 1, 0.88f, 0.3f, 0.7f, "splitter"),
    ];
}

/// <summary>Pictures of weapons, taken by a camera far from everything else.</summary>
sealed class ArmsPictures(SceneObject under)
{
    readonly Dictionary<string, Sprite> _taken = [];

    public Sprite Get(string model) => _taken.TryGetValue(model, out var known) ? known : _taken[model] = Take(model);

    Sprite Take(string model)
    {
        var picture = new RenderTexture(480, 220);
        var place = under.AddChild($"Picture of {model}");
        place.Transform.Position = new Vector3(2000 + _taken.Count * 50, 0, 0);
        under.World.Resources.Load<Model>($"models/{model}")?.Furnish(place.AddChild("Weapon"), "ViewHands");
        var camera = place.AddChild("Camera").Add<Camera>(camera => (camera.Target, camera.NeedsTarget, camera.Background, camera.FieldOfView) = (picture, true, Color.Clear, 9));
        camera.Transform.LocalPosition = new Vector3(-2.6f, 0.5f, 0.3f);
        camera.Transform.LookAt(place.Transform.Position + new Vector3(0, 0.02f, 0.13f));
        return new Sprite(model, picture);
    }
}

/// <summary>What they are paid in.</summary>
static class Coin
{
    const int Size = 72;

    public static Sprite Sprite { get; } = new("Coin", new Texture("Coin", Size, Size, Paint()));

    static byte[] Paint()
    {
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            var (x, y) = ((i % Size + 0.5f) / Size * 2 - 1, (i / Size + 0.5f) / Size * 2 - 1);
            var radius = MathF.Sqrt(x * x + y * y);
            var color = radius > 0.84f ? Color.Hex("#7A4300") : radius > 0.62f ? Color.Hex("#FFE08A") : Color.Lerp(Color.Hex("#FFC53D"), Color.Hex("#E08A12"), (x + y) / 2 + 0.5f);
            var bytes = new Vector4(color.R, color.G, color.B, Math.Clamp((0.98f - radius) * Size / 2, 0, 1)) * 255;
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = ((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W);
        }
        return pixels;
    }
}
