/*
 * Draws a sprite as one textured quad at z = 0 of the object's local space. Bounds and Draw each
 * work out the same two corners, so change both together or visibility tests will use a box that
 * doesn't fit the picture.
 */
using System.Numerics;

namespace Engine;

/// <summary>Shows a sprite upright in the object's own plane, from both sides.</summary>
public sealed class SpriteRenderer : Renderer
{
    /// <summary>The sprite, or null to show nothing.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>The colour that the sprite is multiplied with.</summary>
    public Color Color { get; set; } = Color.White;

    /// <inheritdoc/>
    public override Bounds Bounds
    {
        get
        {
            // Calculated on every read, so a new sprite needs no Invalidate; only Matrix is
            // cached.
            if (Sprite is not { } sprite)
                return Bounds.Empty;
            var size = sprite.Size / sprite.PixelsPerMeter;
            return new Bounds(new Vector3(-sprite.Pivot * size, 0), new Vector3((Vector2.One - sprite.Pivot) * size, 0)).Transform(Matrix);
        }
    }

    internal override void Draw(DrawList list, in View view)
    {
        if (Sprite is not { } sprite)
            return;
        // With 200 × 100 pixels at 100 per metre and pivot (0.5, 0), size is (2, 1), low (-1, 0)
        // and high (1, 1).
        var size = sprite.Size / sprite.PixelsPerMeter;
        var low = -sprite.Pivot * size;
        var high = (Vector2.One - sprite.Pivot) * size;
        var place = Matrix;
        list.BeginLoose();
        // The corners go round the edge. V runs against Y: low.Y takes UvMax.Y.
        list.AddQuad(
            new Vertex(Vector3.Transform(new Vector3(low.X, low.Y, 0), place), Color, new Vector2(sprite.UvMin.X, sprite.UvMax.Y)),
            new Vertex(Vector3.Transform(new Vector3(low.X, high.Y, 0), place), Color, sprite.UvMin),
            new Vertex(Vector3.Transform(new Vector3(high.X, high.Y, 0), place), Color, new Vector2(sprite.UvMax.X, sprite.UvMin.Y)),
            new Vertex(Vector3.Transform(new Vector3(high.X, low.Y, 0), place), Color, sprite.UvMax)
        );
        list.EndLoose(Material, sprite.Texture, place.Translation);
    }
}
