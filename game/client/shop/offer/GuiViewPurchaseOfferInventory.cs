/*
 * Slides a row of equally wide tiles past a window that is one tile wide. The base class creates
 * and removes the tiles, and this class picks each tile's template and moves the row. Register
 * must have added the templates before an item arrives, since GetTemplate requires them by path.
 * Rotate and Rewind share _shownIndex and the row's position, and clearing the list sends both
 * back to the start.
 */
using Client.Views;

namespace Game.Client;

/// <summary>A carousel that shows the items of an offer one after another.</summary>
public class GuiViewPurchaseOfferInventory : GuiViewInventory
{
    /// <summary>
    /// Serves as tile width, window width and slide step at once. The three must stay equal or the
    /// tiles would stop off-centre.
    /// </summary>
    public const float ItemSize = 160;

    const string WeaponTemplate = "GUI/Shop/OfferWeapon";
    const string SkinTemplate = "GUI/Shop/OfferSkin";
    const string ResourceTemplate = "GUI/Shop/OfferResource";
    const float SecondsPerItem = 5;
    /// <summary>
    /// Share of the remaining distance covered per second of frame time: at 60 frames a second, 20
    /// / 60 or a third of it each frame.
    /// </summary>
    const float LerpSpeed = 20;

    [Inject]
    readonly IDefinitionHolder _definitions = null!;

    int _shownIndex;

    /// <summary>
    /// The icons measure 152, 136 and 104 inside tiles of the same 160 by 160, so the slide step
    /// does not depend on the kind of item.
    /// </summary>
    public static void Register(Library library)
    {
        RegisterItem(library, WeaponTemplate, ItemSize - 8, sway: 6);
        RegisterItem(library, SkinTemplate, ItemSize - 24, sway: 0);
        RegisterItem(library, ResourceTemplate, ItemSize - 56, sway: 8);
    }

    public static GuiViewPurchaseOfferInventory AddTo(SceneObject window)
    {
        var row = window.AddRow(ItemSize, 0).At(Alignment.MiddleLeft);
        // The row is both the carousel's own object and the parent of its tiles, so moving Pivot
        // moves them all.
        return row.Add<GuiViewPurchaseOfferInventory>(carousel => carousel.Pivot = row);
    }

    /// <summary>
    /// Weapon is tested first, then skin. An item that is neither, even one with no known
    /// definition, gets the resource template.
    /// </summary>
    protected override GuiViewInventoryItemBase GetTemplate(GuiModelInventoryItem item) =>
        World.Resources.Require<GuiViewOfferInventoryItem>(
            _definitions.TryGetTypedDefinition<DefinitionWeapon>(item.DefinitionId, out _) ? WeaponTemplate
            : _definitions.TryGetTypedDefinition<DefinitionSkin>(item.DefinitionId, out _) ? SkinTemplate
            : ResourceTemplate
        );

    protected override void CustomInit()
    {
        base.CustomInit();

        // Another offer may have fewer items than the carousel has already passed.
        SubscribeAggregator.ListenEvent(ViewModel.Inventory.OnClear, (_, _) => Rewind());
        Rewind();
        ProcessAggregator.RegisterIEnumerateProcessor(Rotate());
    }

    static void RegisterItem(Library library, string path, float size, float sway) =>
        library.AddTemplate(
            path,
            tile =>
                tile.Sized(ItemSize, ItemSize)
                    .Add<GuiViewOfferInventoryItem>(view =>
                    {
                        view.ImageItem = tile.AddPicture(size, size).At(Alignment.MiddleCenter);
                        view.Offset = new(0, 0, sway);
                    })
        );

    void Rewind()
    {
        _shownIndex = 0;
        Pivot.Rectangle.AnchoredPosition = Vector2.Zero;
    }

    IEnumerator Rotate()
    {
        var row = Pivot.Rectangle;
        while (true)
        {
            yield return new CoroutineSystemWaitForSeconds(SecondsPerItem);
            // With no tile or a single one there is nothing to slide to; the count is checked
            // again after the next wait.
            if (TileCount < 2)
                continue;
            // With three tiles the index runs 0, 1, 2, 0.
            _shownIndex = (_shownIndex + 1) % TileCount;
            // After the last tile the row jumps to one step right of the start, so the first tile
            // slides in from the right instead of the whole row running back.
            if (_shownIndex == 0)
                row.AnchoredPosition = new(ItemSize, 0);
            // Lerp approaches the target without quite reaching it, so the loop ends once the gap
            // is about 0.03 units. The target is read anew each frame, so a Rewind during a slide
            // ends it at the start.
            while (Vector2.DistanceSquared(row.AnchoredPosition, GetTarget()) >= 0.001f)
            {
                // The clamp stops a long frame from overshooting: 0.1 seconds would give a factor
                // of 2, which becomes 1 and lands on the target.
                row.AnchoredPosition = Vector2.Lerp(
                    row.AnchoredPosition,
                    GetTarget(),
                    Math.Clamp(LerpSpeed * ProcessAggregator.DeltaTime, 0, 1)
                );
                yield return null;
            }
        }

        // The row moves left as the index grows: index 2 gives x = -320.
        Vector2 GetTarget() => new(-_shownIndex * ItemSize, 0);
    }
}
