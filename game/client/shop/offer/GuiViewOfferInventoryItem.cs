/*
 * Shows an offer item's icon and swings it around its initial rotation for as long as the view's
 * processor runs.
 */
namespace Game.Client;

/// <summary>An item of an offer: only its icon, which sways.</summary>
public class GuiViewOfferInventoryItem : GuiViewInventoryItemBase
{
    Vector3 _startRotation;

    public float Speed { get; set; } = 1.8f;
    public Vector3 Offset { get; set; }

    protected override void CustomAwake() => _startRotation = ImageItem.Transform.LocalEuler;

    /// <summary>
    /// Leaves out the base call, which needs a button and a selection marker that the offer
    /// templates do not set.
    /// </summary>
    protected override void CustomInit()
    {
        FollowIcon();
        ProcessAggregator.RegisterIEnumerateProcessor(Sway());
    }

    IEnumerator Sway()
    {
        while (true)
        {
            // Computed from the start rotation each frame, so no error builds up. An Offset of (0,
            // 0, 6) swings between -6 and 6 around z, and a zero Offset keeps the icon still.
            ImageItem.Transform.LocalEuler = _startRotation + Offset * (float)Math.Sin(Speed * World.GameTime);
            yield return null;
        }
    }
}
