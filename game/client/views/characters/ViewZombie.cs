namespace Client.Views;

/// <summary>A zombie. Unless it walks backwards, it always lurches forward a little.</summary>
public class ViewZombie : ViewCharacterBase
{
    const float MinForward = 0.01f;

    protected override Vector2 ProcessMoveDirection(Vector2 direction) =>
        // A zombie that stands still must not count as moving, or it would never come to rest.
        direction == Vector2.Zero
        || direction.Y <= -MinForward
            ? direction
            : direction with
            {
                Y = Math.Clamp(direction.Y, MinForward, 1),
            };
}
