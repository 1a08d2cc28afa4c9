/*
 * Renders each weapon model into a texture once and returns the same sprite for later requests.
 * Get looks into the cache and on a miss calls Take, which builds a little set of weapon and
 * camera below the given object.
 */
using System.Numerics;
using Engine;

namespace Game.DevTools;

/// <summary>Pictures of weapons, taken by a camera far from everything else.</summary>
sealed class ArmsPictures(SceneObject under)
{
    readonly Dictionary<string, Sprite> _taken = [];

    public Sprite Get(string model) => _taken.TryGetValue(model, out var known) ? known : _taken[model] = Take(model);

    Sprite Take(string model)
    {
        var picture = new RenderTexture(480, 220);
        var place = under.AddChild($"Picture of {model}");
        // Take runs before its result is stored, so the count is that of earlier pictures: sets
        // stand at x = 2000, 2050, 2100 and don't overlap.
        place.Transform.Position = new Vector3(2000 + _taken.Count * 50, 0, 0);
        // A model that doesn't load leaves the set empty, and its picture is still cached.
        under.World.Resources.Load<Model>($"models/{model}")?.Furnish(place.AddChild("Weapon"), "ViewHands");
        var camera = place
            .AddChild("Camera")
            .Add<Camera>(camera =>
            {
                camera.Target = picture;
                camera.NeedsTarget = true;
                camera.Background = Color.Clear;
                camera.FieldOfView = 9;
            });
        camera.Transform.LocalPosition = new Vector3(-2.6f, 0.5f, 0.3f);
        camera.Transform.LookAt(place.Transform.Position + new Vector3(0, 0.02f, 0.13f));
        return new Sprite(model, picture);
    }
}
